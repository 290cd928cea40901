using Engine.Rendering.Drawing;
using Engine.Rendering.Import;
using Engine.Sound;
using Engine.Ui;
using SkiaSharp;

namespace Engine.Hosting;

/// <summary>
/// Loading leaves a third of the game's memory behind: garbage, pictures that were shown meanwhile, holes in the C library's heap. It is
/// given back when the game has come to rest. Then a frame has 40 ms, and each step fits into one.
/// </summary>
internal sealed class Housekeeping
{
    private const double RestSeconds = 1;

    private const double SecondsBetween = 4;

    /// <summary>Of new objects, since the last time.</summary>
    private const long BytesWorthIt = 32 << 20;

    /// <summary>The runtime collects them after 8 MB, and a screen that opens allocates up to 4.</summary>
    private const long YoungBytesWorthIt = 2 << 20;

    /// <summary>Given back in one turn. As much again may hang on it, which only the next ones find.</summary>
    private const long BytesLeadingOn = 8 << 20;

    private const int TurnsMore = 2;

    private static readonly Action<GraphicsDevice>[] Steps =
    [
        // Only a whole frame tells which pictures the screen still needs.
        static device => device.ForgetPicture(),
        static device =>
        {
            device.DropHiddenPictures();
            Session.Find<WorldRenderer>()?.Tidy(device);
            SKGraphics.PurgeResourceCache();
            Mixer.StockUp();
        },
        static _ => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true),

        // What the collection has found was deleted with the last frame.
        static device => device.LetGoOfDeleted(),
        static _ => NativeHeap.Trim(),
    ];

    private int _step;
    private Task _packing = Task.CompletedTask;
    private long _heldBefore;
    private int _turnsLeft;
    private double _restsSince;
    private double _tidiedAt;
    private long _allocatedBefore;
    private long _allocatedAtCollection;

    /// <summary>Between two frames.</summary>
    public void Turn(GraphicsDevice device)
    {
        if (!Tempo.Current.IsResting || ScreenCover.Hurrying != null)
        {
            _restsSince = GameClock.RealNow;
        }
        else if (!_packing.IsCompleted)
        {
            // The collection takes what it leaves.
        }
        else if (_step > 0 || (GameClock.RealNow - _restsSince > RestSeconds && IsWorthIt(device)))
        {
            if (_step == 0)
            {
                _heldBefore = Environment.WorkingSet;
                _packing = MeshPacking.Current.RunAsync();
            }

            Steps[_step](device);
            _step = (_step + 1) % Steps.Length;
            if (_step == 0)
            {
                var hasLedOn = _heldBefore - Environment.WorkingSet > BytesLeadingOn;
                _turnsLeft = _turnsLeft > 0 ? _turnsLeft - 1 : hasLedOn ? TurnsMore : 0;
            }

            _tidiedAt = FramePacer.Now;
            _allocatedBefore = GC.GetTotalAllocatedBytes();
        }
        else
        {
            CollectYoung();
        }
    }

    /// <summary>
    /// Young objects are collected while nobody waits, in a few milliseconds, so that the next screen to open need not stop for it.
    /// </summary>
    private void CollectYoung()
    {
        var allocated = GC.GetTotalAllocatedBytes();
        if (allocated - _allocatedAtCollection > YoungBytesWorthIt)
        {
            _allocatedAtCollection = allocated;
            GC.Collect(0);
        }
    }

    /// <summary>Screens that come and go leave pictures behind, which nobody counts as garbage.</summary>
    private bool IsWorthIt(GraphicsDevice device)
    {
        var hasNews = _turnsLeft > 0 || device.RepaintedAllAt > _tidiedAt || MeshPacking.Current.IsDue;
        return (hasNews && FramePacer.Now - _tidiedAt > SecondsBetween) || GC.GetTotalAllocatedBytes() - _allocatedBefore >= BytesWorthIt;
    }
}
