namespace Kestrum.Advertisements;

/// <summary>
/// The waits of ad mediation. They run in real time, because side screens and the ads themselves stop the game's. A cancelled one ends
/// like any other, and its caller looks at the token: banners are cancelled at every change of screen, which is no exception.
/// </summary>
internal static class AdWaits
{
    public static Task Until(Func<bool> isOver, long limitMs, CancellationToken token)
    {
        var end = GameClock.RealNow + (limitMs / 1000.0);
        return Frames.Until(
            () => isOver() || token.IsCancellationRequested || GameClock.HasReached(ClockKind.Real, end), CancellationToken.None);
    }

    /// <summary>A frame at least, so that a loop around it can't spin.</summary>
    public static Task Delay(long milliseconds, CancellationToken token) => Until(static () => false, Math.Max(1, milliseconds), token);
}
