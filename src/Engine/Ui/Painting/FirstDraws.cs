using Engine.Hosting;

namespace Engine.Ui.Painting;

/// <summary>Keeps the time that a frame spends on nodes under a <see cref="PacedEntrance"/> that have never been drawn.</summary>
internal sealed class FirstDraws
{
    private const double SecondsPerFrame = 0.008;

    private double _spent;
    private double? _began;

    public void BeginFrame() => (_spent, _began) = (0, null);

    /// <summary>False if the node must wait for another frame. After true, paint it and call <see cref="End"/>.</summary>
    public bool TryBegin(UiNode node)
    {
        // A frame in which no time passes is a still picture, which has to be whole.
        if (!node.HasBeenDrawn && GameClock.RealDelta > 0 && node.IsPaced)
        {
            if (_spent > SecondsPerFrame)
            {
                return false;
            }

            Flush();
            _began = FramePacer.Now;
        }

        node.HasBeenDrawn = true;
        return true;
    }

    public void End()
    {
        if (_began is { } began)
        {
            Flush();
            (_spent, _began) = (_spent + FramePacer.Now - began, null);
        }
    }

    // Skia only records a draw. It compiles and uploads when it flushes.
    private static void Flush() => GraphicsDevice.Current?.Skia.Flush(submit: false);
}
