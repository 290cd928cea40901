using Engine.Hosting;

namespace Engine.Ui.Painting;

/// <summary>Keeps the time that a frame spends on nodes under a <see cref="PacedEntrance"/> that have never been drawn.</summary>
internal sealed class FirstDraws
{
    private const double SecondsPerFrame = 0.008;
    private const double LateSeconds = 0.008;

    /// <summary>
    /// A screen has faded in by then. Whatever is still missing, or comes later, is drawn at once: nobody sees a picture that stands a
    /// little longer, but everybody sees a gap in it.
    /// </summary>
    private const double EntranceSeconds = 0.5;

    /// <summary>
    /// Those of this frame. Where a list fades out, a node is painted several times in a frame, and any of them may be the slow one.
    /// </summary>
    private readonly HashSet<UiNode> _new = [];

    private double _left;
    private double? _began;
    private bool _wasLate;

    /// <summary>After a late start, as when a page has just been built, only the first node is drawn, which is the page's ground.</summary>
    public void BeginFrame()
    {
        // Never twice in a row, or a slow machine would take forever.
        _wasLate = !_wasLate && Tempo.Current.FrameSpent > LateSeconds;
        _left = _wasLate ? double.Epsilon : SecondsPerFrame;
        _began = null;
        _new.Clear();
    }

    /// <summary>False if the node must wait for another frame. After true, paint it and call <see cref="End"/>.</summary>
    public bool TryBegin(UiNode node)
    {
        // A frame in which no time passes is a still picture, which has to be whole.
        var isPaced = (!node.HasBeenDrawn || _new.Contains(node)) && GameClock.RealDelta > 0
            && node.Pacer is { } pacer && GameClock.RealNow - pacer.EntranceBegan < EntranceSeconds;
        node.HasBeenDrawn = !isPaced || _left > 0;
        if (isPaced && node.HasBeenDrawn)
        {
            _new.Add(node);
            Flush();
            _began = Tempo.Current.FrameSpent;
        }

        return node.HasBeenDrawn;
    }

    public void End()
    {
        if (_began is { } began)
        {
            Flush();
            _left -= Tempo.Current.FrameSpent - began;
            _began = null;
        }
    }

    // Skia only records a draw. It compiles and uploads when it flushes.
    private static void Flush() => GraphicsDevice.Current?.Skia.Flush(submit: false);
}
