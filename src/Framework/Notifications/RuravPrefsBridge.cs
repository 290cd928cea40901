namespace Kestrum.Notifications;

public interface IRuravPrefs;

/// <summary>Where the game leaves its view of the current story's preferences at start.</summary>
public static class RuravPrefsBridge
{
    public static IRuravPrefs? Provider { get => Session.State<Slot>().Provider; set => Session.State<Slot>().Provider = value; }

    private sealed class Slot
    {
        public IRuravPrefs? Provider { get; set; }
    }
}
