using Game.Base.Saves;

namespace Game.Community;

/// <summary>The remote value "octopus_config".</summary>
public static class Octopus
{
    /// <summary>It holds keys: never log it.</summary>
    public sealed class RemoteConfigData
    {
        public bool octopus_enabled;

        /// <summary>The community's own events are reported to analytics.</summary>
        public bool is_event_enabled;

        /// <summary>The player has access: the home screen shows the button.</summary>
        public bool is_ab_test;

        public string? api_key;

        /// <summary>The key that signs the token.</summary>
        public string? ulyrlrjdz_dbnqpn;

        public List<RuravEntitle?>? stories;
    }

    public sealed class RuravEntitle
    {
        public Rurav rurav;
        public List<DayRange?>? day_ranges;
    }

    /// <summary>Both days belong to it.</summary>
    public sealed class DayRange
    {
        public int min_day;
        public int max_day;
        public string? entitle;
    }
}
