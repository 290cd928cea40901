using Engine.Ui;
using SkiaSharp;

namespace Engine.Hosting;

/// <summary>
/// Loading leaves a third of the game's memory behind: garbage, pictures that were shown meanwhile, holes in the C library's heap. It is
/// given back once after each load, when the game has come to rest. Then a frame has 40 ms, and each step fits into one.
/// </summary>
internal sealed class Housekeeping
{
    /// <summary>Longer than <see cref="GraphicsDevice"/> keeps pictures that are no longer shown.</summary>
    private const double RestSeconds = 3.5;

    private const int Steps = 3;

    private double _restsSince;
    private int _stepsLeft = Steps;

    /// <summary>Between two frames.</summary>
    public void Turn(GraphicsDevice device)
    {
        if (ScreenCover.Hurrying != null)
        {
            _stepsLeft = Steps;
        }

        if (_stepsLeft == 0 || !Tempo.Current.IsResting)
        {
            _restsSince = GameClock.RealNow;
        }
        else if (GameClock.RealNow - _restsSince > RestSeconds)
        {
            Run(_stepsLeft--, device);
        }
    }

    private static void Run(int step, GraphicsDevice device)
    {
        switch (step)
        {
            case Steps:
                // Only a whole frame tells which pictures the screen still needs.
                device.ForgetPicture();
                break;
            case 2:
                SKGraphics.PurgeResourceCache();
                GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
                break;
            default:
                NativeHeap.Trim();
                break;
        }
    }
}
