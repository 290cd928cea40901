using Engine.Hosting;

namespace Engine.Ui;

/// <summary>
/// Says that this object's picture is opaque. While it fills the screen and is not faded, what is behind it is only rehearsed: meshes are
/// uploaded and shaders compiled, but hardly a pixel is drawn. So a loading screen stays smooth, and nothing hitches when it lifts.
/// </summary>
public sealed class ScreenCover : UiComponent
{
    private const double BusyFrameSeconds = 0.008;
    private const double RehearsalSeconds = 1.5;

    /// <summary>The player is waiting for a load: nothing behind is drawn or rehearsed yet, and frames don't wait for the monitor.</summary>
    public bool Hurries { get; set; }

    /// <summary>It shows little more than the window's splash did, so at the start that may stand in for it while it hurries.</summary>
    public bool LooksLikeSplash { get; set; }

    /// <summary>The cover that is up and hurries, if any.</summary>
    internal static ScreenCover? Hurrying => Session.State<Live>().Covers.Find(static cover => cover.Hurries && cover.HidesAll());

    /// <summary>Also before a new cover's first layout.</summary>
    internal static bool IsSplashEnough => Session.State<Live>().Covers.Exists(static cover => cover is { Hurries: true, LooksLikeSplash: true });

    internal static ScreenCover? Up => Hurrying ?? Session.State<Live>().Covers.Find(static cover => cover.HidesAll());

    internal static bool IsUp => Up != null;

    /// <summary>While the player waits for a load, and for a moment after the stage behind a cover has changed.</summary>
    internal static bool IsRehearsing => Up is { } cover && (cover.Hurries || GameClock.RealNow < Session.State<Live>().RehearsesUntil);

    /// <summary>
    /// Not while the player waits for a load; and a frame that has taken long already, as when a day wakes, leaves its rehearsal to the next.
    /// </summary>
    internal static bool HasTimeToRehearse => Hurrying == null && IsRehearsing && Tempo.Current.FrameSpent <= BusyFrameSeconds;

    internal static void RehearseAnew() => Session.State<Live>().RehearsesUntil = GameClock.RealNow + RehearsalSeconds;

    protected internal override void OnEnabled() => Session.State<Live>().Covers.Add(this);

    protected internal override void OnDisabled() => Session.State<Live>().Covers.Remove(this);

    private bool HidesAll()
    {
        for (var above = Rect; above != null; above = above.Parent)
        {
            if (above.Node.Opacity < 1f || above.Owner.Get<Canvas>() is { On: false })
            {
                return false;
            }
        }

        // Rounding may leave it a fraction of a pixel short.
        var hidden = Rect.ScreenRect.Intersect(new Rect(0, 0, Screen.Width, Screen.Height));
        return hidden.Width > Screen.Width - 1 && hidden.Height > Screen.Height - 1;
    }

    private sealed class Live
    {
        public double RehearsesUntil { get; set; }

        public List<ScreenCover> Covers { get; } = [];
    }
}
