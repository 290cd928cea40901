/*
 * Keeps the auto-play choices for the session and tells listeners when they change. The switch and
 * the speed index are read from the save on first use, then held in memory and written back on
 * each change. Pause and cover are held in memory only, and all three together decide whether the
 * conversation advances by itself.
 */
using Game.Base.Saves;

namespace Game.DayPlay.AutoPlay;

/// <summary>Whether the conversation runs by itself, and how fast. Both follow the player's save; pause and cover do not.</summary>
public static class AutoPlaySettings
{
    public const string EnabledKey = "auto_advance_dialogue";
    public const string SpeedKey = "auto_play_speed";

    public static event Action? Changed
    {
        add => State.Changed += value;
        remove => State.Changed -= value;
    }

    /// <summary>
    /// The save holds the index, not the speed, so reordering this list changes what players have
    /// chosen.
    /// </summary>
    public static IReadOnlyList<float> Speeds { get; } = [1f, 1.5f, 2f];

    public static bool IsEnabled => Stored.Enabled;

    public static bool IsActive => IsEnabled;

    public static bool IsPaused => State.Paused;

    /// <summary>Another panel lies over the bar.</summary>
    public static bool IsCovered => State.Covered;

    /// <summary>The continue button presses itself.</summary>
    public static bool IsAutoAdvancing => IsActive && !IsPaused && !IsCovered;

    public static int SpeedIndex => Stored.SpeedIndex;

    public static float Speed => Speeds[SpeedIndex];

    private static AutoPlayState State => Session.State<AutoPlayState>();

    /// <summary>
    /// Only a stored 1 means on, and an index outside the list is clamped: 7 becomes 2.
    /// </summary>
    private static Choices Stored =>
        State.Loaded ??= new(PlayerPrefsTracked.GetInt(EnabledKey) == 1, InRange(PlayerPrefsTracked.GetInt(SpeedKey)));

    public static void SetEnabled(bool on)
    {
        State.Loaded = Stored with { Enabled = on };
        // Switching off also ends a pause; switching on leaves it as it is. Done before Store,
        // whose listeners read it.
        State.Paused &= on;
        Store(EnabledKey, on ? 1 : 0);
    }

    public static void ChangeSpeed(int delta)
    {
        // At the end of the list the clamped index stays the same, so nothing is saved or
        // announced.
        if (InRange(SpeedIndex + delta) is var index && index != SpeedIndex)
        {
            State.Loaded = Stored with { SpeedIndex = index };
            Store(SpeedKey, index);
        }
    }

    public static void SetPaused(bool paused) => Change(ref State.Paused, paused);

    public static void SetCovered(bool covered) => Change(ref State.Covered, covered);

    /// <summary>For when the save has been replaced.</summary>
    public static void Reload()
    {
        // Must come first: IsEnabled on the next line then reads the new save.
        State.Loaded = null;
        State.Paused &= IsEnabled;
        State.Changed?.Invoke();
    }

    private static int InRange(int speedIndex) => Math.Clamp(speedIndex, 0, Speeds.Count - 1);

    private static void Store(string key, int value)
    {
        PlayerPrefsTracked.SetInt(key, value);
        PlayerPrefsTracked.Save();
        State.Changed?.Invoke();
    }

    private static void Change(ref bool flag, bool value)
    {
        // The bar sets these flags from its frame loop, so only a real change may raise the event.
        if (flag != value)
        {
            flag = value;
            State.Changed?.Invoke();
        }
    }

    private readonly record struct Choices(bool Enabled, int SpeedIndex);

    private sealed class AutoPlayState
    {
        /// <summary>
        /// Null until the save has been read.
        /// </summary>
        public Choices? Loaded;
        public bool Paused;
        public bool Covered;
        public Action? Changed;
    }
}
