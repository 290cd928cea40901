namespace Engine.Hosting;

/// <summary>
/// Whether frames are needed at the full rate. They are for a moment after any input, and after anything on the screen has moved fast.
/// Otherwise the game rests at <see cref="RestingRate"/>, which is enough for people who breathe.
/// </summary>
public sealed class Tempo
{
    public const int RestingRate = 25;

    /// <summary>In screen heights a second. At rest, anything slower advances by no more than three pixels a frame.</summary>
    private const float CalmSpeed = 0.07f;

    private const double BusySeconds = 0.3;
    private const double EntranceGrace = 0.08;

    private double _busyUntil = BusySeconds;
    private double _drawnAt;
    private double _entranceUntil;
    private double _frameBegan;

    public static Tempo Current => Session.State<Tempo>();

    public bool IsResting => !IsHeldUp && GameClock.RealNow >= _busyUntil;

    /// <summary>A screen is fading in or out.</summary>
    internal bool IsInEntrance => GameClock.RealNow < _entranceUntil;

    /// <summary>
    /// The seconds that this frame has taken so far. When a page is built or a day wakes, whatever can wait should leave it alone.
    /// </summary>
    internal double FrameSpent => Clock() - _frameBegan;

    /// <summary>The machine's seconds. A test has its own, and so is as fast on every machine.</summary>
    internal Func<double> Clock { get; set; } = static () => FramePacer.Now;

    /// <summary>This frame began after a rest, so its length says nothing about the machine.</summary>
    public bool HasRested { get; set; }

    /// <summary>No rest, however calm the picture: for measuring what a frame costs.</summary>
    public bool IsHeldUp { get; set; }

    /// <summary>The seconds between the last two drawn frames.</summary>
    public double Stride { get; private set; }

    public void BeginFrame() => _frameBegan = Clock();

    public void BeginDrawing()
    {
        Stride = GameClock.RealNow - _drawnAt;
        _drawnAt = GameClock.RealNow;
    }

    /// <summary>Also for motion that is too fine to be noticed, such as lips that speak.</summary>
    public void Stir() => _busyUntil = GameClock.RealNow + BusySeconds;

    /// <summary>Told how many pixels something has moved since the last drawn frame.</summary>
    public void NoteMove(float pixels)
    {
        if (pixels > CalmSpeed * Screen.Height * Stride)
        {
            Stir();
        }
    }

    /// <summary>Told in each frame in which a screen fades in or out.</summary>
    internal void NoteEntrance() => _entranceUntil = GameClock.RealNow + EntranceGrace;
}
