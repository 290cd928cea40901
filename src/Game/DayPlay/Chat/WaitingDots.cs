namespace Game.DayPlay.Chat;

/// <summary>Lets a wave run through a row of dots, in real time.</summary>
public sealed class WaitingDots : Component
{
    private const double Period = 1.2;
    private const double Lag = 0.16;
    private const float Swell = 0.45f;

    public required Placement[] dots;

    protected override void OnFrame()
    {
        for (var i = 0; i < dots.Length; i++)
        {
            var wave = (float)Math.Sin(((GameClock.RealNow / Period) - (i * Lag)) * Math.Tau);
            dots[i].LocalScale = new Vector3(1f + (Swell * MathF.Max(0f, wave)));
        }
    }
}
