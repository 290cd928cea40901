namespace Engine.Sound;

public enum HapticKind
{
    Light,
    MediumImpact,

    /// <summary>The plain vibration of a device that has no presets.</summary>
    Vibration,
}

/// <summary>The simulated phone's vibration motor. A desktop has none, so each tap is only written down.</summary>
public static class Haptics
{
    public static event Action<HapticKind>? Tapped
    {
        add => Session.State<Motor>().Tapped += value;
        remove => Session.State<Motor>().Tapped -= value;
    }

    /// <summary>True unless a tester plays a simpler device.</summary>
    public static bool SupportsPresets
    {
        get => Session.State<Motor>().SupportsPresets;
        set => Session.State<Motor>().SupportsPresets = value;
    }

    public static void Tap(HapticKind kind)
    {
        Plugins.Journal.Write($"Haptics.tap({kind})");
        Session.State<Motor>().Tapped?.Invoke(kind);
    }

    private sealed class Motor
    {
        public Action<HapticKind>? Tapped { get; set; }

        public bool SupportsPresets { get; set; } = true;
    }
}
