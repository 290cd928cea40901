namespace Engine.Hosting;

/// <summary>
/// The simulated phone's screen: the portrait picture inside the window, in pixels from its bottom left.
/// It is there without any window too.
/// </summary>
public static class Screen
{
    public const int DefaultWidth = 450;
    public const int DefaultHeight = 975;

    /// <summary>The <see cref="PageColour"/> until the game sets another.</summary>
    internal static readonly Colour FirstPageColour = Colour.FromBytes(0x12, 0x23, 0x2A);

    private const float NarrowestAspect = 9f / 21f;
    private const float WidestAspect = 3f / 4f;

    /// <summary>The size or the safe area is no longer what it was.</summary>
    public static event Action? Changed
    {
        add => Facts.Changed += value;
        remove => Facts.Changed -= value;
    }

    public static int Width => Facts.Width;

    public static int Height => Facts.Height;

    public static Vector2 Size => new(Width, Height);

    /// <summary>That of a phone with this picture, whatever the monitor, so that points and millimetres fit the picture.</summary>
    public static float Dpi => 420f * Width / 1080f;

    /// <summary>The whole picture, until a tester cuts it with <see cref="CutSafeArea"/>.</summary>
    public static Rect SafeArea => Rect.Between(Facts.Safe.Min * Size, Facts.Safe.Max * Size);

    /// <summary>0 is the low preset, 1 the high one.</summary>
    public static int QualityLevel
    {
        get => Facts.QualityLevel;
        set => Facts.QualityLevel = Math.Clamp(value, 0, 1);
    }

    /// <summary>Frames a second, rounded up to an even share of the monitor's refreshes; 0 or less leaves the pace to the monitor.</summary>
    public static int FrameCap
    {
        get => Facts.FrameCap;
        set => Facts.FrameCap = value;
    }

    /// <summary>What every frame starts from, and what surrounds the picture in a window of another shape.</summary>
    public static Colour PageColour
    {
        get => Facts.PageColour;
        set => Facts.PageColour = value;
    }

    /// <summary>Where the picture's bottom left lies in the window.</summary>
    internal static (int X, int Y) Origin => Facts.Origin;

    private static State Facts => Session.State<State>();

    /// <summary>Takes a notch and a home bar out of the safe area, each as a share of the height.</summary>
    public static void CutSafeArea(float top, float bottom)
    {
        Facts.Safe = new Rect(0f, bottom, 1f, 1f - top - bottom);
        EngineLog.GuardEach(Facts.Changed);
    }

    /// <summary>The place that the picture would have in such a window. Any thread.</summary>
    internal static (int X, int Y, int Width, int Height) PlaceIn(int windowWidth, int windowHeight)
    {
        var width = Math.Max(1, Math.Min(windowWidth, (int)MathF.Round(windowHeight * WidestAspect)));
        var height = Math.Max(1, Math.Min(windowHeight, (int)MathF.Round(windowWidth / NarrowestAspect)));
        return ((windowWidth - width) / 2, (windowHeight - height) / 2, width, height);
    }

    internal static void FitInto(int windowWidth, int windowHeight)
    {
        var (x, y, width, height) = PlaceIn(windowWidth, windowHeight);
        Facts.Origin = (x, y);
        if ((width, height) != (Width, Height))
        {
            Facts.Width = width;
            Facts.Height = height;
            EngineLog.GuardEach(Facts.Changed);
        }
    }

    private sealed class State
    {
        public Action? Changed;
        public int Width = DefaultWidth;
        public int Height = DefaultHeight;
        public (int X, int Y) Origin;
        public Rect Safe = new(0f, 0f, 1f, 1f);
        public int QualityLevel = 1;
        public int FrameCap = 60;
        public Colour PageColour = FirstPageColour;
    }
}
