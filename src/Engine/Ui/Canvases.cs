/*
 * Turns the enabled canvases into a settled layout and then into pixels. Canvases join and leave
 * through Add and Remove, and rectangles whose size changed queue up through NoteResized. Layout
 * alternates between laying out the roots and telling the resized rectangles, until neither finds
 * work or the rounds run out. Draw sorts the layers, has the survey walk them to collect the
 * damaged areas, and repaints each area through every remaining layer, back to front.
 */
using Engine.Hosting;
using Engine.Ui.Arranging;
using Engine.Ui.Interaction;
using Engine.Ui.Painting;
using SkiaSharp;

namespace Engine.Ui;

/// <summary>The session's live canvases: lays them out twice a frame and paints, in their order, what has changed.</summary>
internal sealed class Canvases
{
    // Sizes that answer sizes settle in two or three rounds; more means that they chase each other.
    private const int MostRounds = 8;

    private readonly List<Canvas> _live = [];
    /// <summary>
    /// Reused by each call of Layers, which hands out this very list. Draw also removes entries
    /// from it, so a result holds only until the next call.
    /// </summary>
    private readonly List<Canvas> _layers = [];
    /// <summary>
    /// A rectangle's OwesSizeNotice is true while it waits here, which keeps it from being queued
    /// twice.
    /// </summary>
    private readonly Queue<UiRect> _resized = [];
    private readonly NodeSurvey _survey = new();
    /// <summary>
    /// Code told of a new size may call Canvas.LayoutNow, which must not start a second run inside
    /// the first.
    /// </summary>
    private bool _isLayingOut;

    public Canvases()
    {
        FrameLoop.Register(FrameStep.Layout, Layout);
        FrameLoop.Register(FrameStep.Draw, Draw, DrawOrder.Ui);
        Session.State<PointerRouting>();
    }

    public void Add(Canvas canvas) => _live.Add(canvas);

    public void Remove(Canvas canvas) => _live.Remove(canvas);

    public void NoteResized(UiRect rect)
    {
        if (!rect.OwesSizeNotice)
        {
            rect.OwesSizeNotice = true;
            _resized.Enqueue(rect);
        }
    }

    /// <summary>The canvases that are sorted by themselves, back to front.</summary>
    public List<Canvas> Layers()
    {
        _layers.Clear();
        foreach (var canvas in _live)
        {
            // A nested canvas whose root is gone returns itself as Root without being a root, so
            // the last test leaves it out.
            if (!canvas.IsMarked && (canvas.IsRoot || (canvas.OverrideSorting && canvas.Root is { IsLive: true, IsRoot: true })))
            {
                var place = _layers.Count;
                // An insertion sort: with orders 0 and 5 in place, 3 steps back past 5 and goes in
                // at index 1.
                while (place > 0 && OrderOf(_layers[place - 1]).CompareTo(OrderOf(canvas)) > 0)
                {
                    place--;
                }

                _layers.Insert(place, canvas);
            }
        }

        return _layers;
    }

    public void Layout()
    {
        if (_isLayingOut)
        {
            return;
        }

        _isLayingOut = true;
        try
        {
            for (var (round, didWork) = (0, true); didWork && round < MostRounds; round++)
            {
                // The single bar runs both halves in every round; a double one would hold back the
                // size notices while any root still had work.
                didWork = LayRoots() | TellResized();
            }
        }
        finally
        {
            // Reset even when a handler throws, or every later layout would return at once.
            _isLayingOut = false;
        }
    }

    /// <summary>
    /// The root's mode comes first, so SortOrder never lifts a canvas above one of a later mode.
    /// InstanceId settles ties, which keeps the order the same from frame to frame.
    /// </summary>
    private static (int Mode, int Order, int Age) OrderOf(Canvas canvas) => ((int)canvas.Root.Mode, canvas.SortOrder, canvas.InstanceId);

    /// <summary>
    /// Layers behind the covering canvas are skipped. If it is not among the layers, IndexOf gives
    /// -1 and Max keeps them all.
    /// </summary>
    private static int FirstSeen(List<Canvas> layers) =>
        ScreenCover.Hurrying?.Owner.Get<Canvas>() is { } covering ? Math.Max(0, layers.IndexOf(covering)) : 0;

    /// <summary>
    /// The product over the ancestors, without the node's own opacity: parents at 0.5 and 0.8 give
    /// 0.4. A layer is walked from its own node, so this has to be handed in.
    /// </summary>
    private static float OpacityAbove(UiNode node) => node.Parent is { } above ? above.Opacity * OpacityAbove(above) : 1f;

    /// <summary>
    /// Flips y between bottom-left and top-left origins: at a height of 100, 0 becomes 100 and 100
    /// becomes 0.
    /// </summary>
    private static SKMatrix FromTheTop => SKMatrix.CreateScaleTranslation(1f, -1f, 0f, Screen.Height);

    private void Draw()
    {
        if (GraphicsDevice.Current is not { } device)
        {
            return;
        }

        var layers = Layers();
        layers.RemoveRange(0, FirstSeen(layers));
        // A world canvas out of its camera's sight has an all-zero matrix, which cannot be
        // inverted.
        layers.RemoveAll(static layer => !layer.Root.ToScreen.IsInvertible);
        var damage = Survey(layers);
        if (device.IsWholeFrame || ScreenCover.IsRehearsing)
        {
            damage.Add(SKRect.Create(device.Width, device.Height));
        }

        Session.State<NodePainter>().BeginFrame();
        foreach (var area in damage.Areas)
        {
            Repaint(device.BeginInterface(area), layers, area);
        }

        device.Canvas.RestoreToCount(1);
    }

    private Damage Survey(List<Canvas> layers)
    {
        _survey.Begin(ScreenCover.Up?.Rect.Node);
        foreach (var layer in layers)
        {
            var root = layer.Root;
            // Takes the same matrices, box and opacity as Paint in Repaint. Change them together,
            // or the damage will not match what is drawn.
            _survey.Walk(layer.Node, layer.Rect.ToCanvas, FromTheTop.PreConcat(root.ToScreen), root.VisibleBox, OpacityAbove(layer.Node));
        }

        _survey.End();
        return _survey.Damage;
    }

    private static void Repaint(SKCanvas canvas, List<Canvas> layers, SKRect area)
    {
        var painter = Session.State<NodePainter>();
        painter.BeginArea(area);
        foreach (var layer in layers)
        {
            var root = layer.Root;
            var window = root.Window;
            var saved = canvas.Save();
            canvas.ClipRect(FromTheTop.MapRect(SKRect.Create(window.X, window.Y, window.Width, window.Height)));
            painter.Paint(
                canvas, layer.Node, layer.Rect.ToCanvas, FromTheTop.PreConcat(root.ToScreen), root.VisibleBox, OpacityAbove(layer.Node));
            canvas.RestoreToCount(saved);
        }
    }

    private bool LayRoots()
    {
        var didWork = false;
        // By index, so that a change to the list on the way does not throw as it would under
        // foreach.
        for (var i = 0; i < _live.Count; i++)
        {
            var canvas = _live[i];
            // Comes before the NeedsLayout test because it may change the root's size.
            canvas.FitToScreen();
            if (canvas.IsRoot && canvas.Node.NeedsLayout)
            {
                canvas.Node.Lay(Axis.Horizontal);
                canvas.Node.Lay(Axis.Vertical);
                didWork = true;
            }
        }

        return didWork;
    }

    private bool TellResized()
    {
        // Taken once, so rectangles that handlers resize wait for the next round instead of
        // keeping this loop going.
        var count = _resized.Count;
        for (var told = 0; told < count; told++)
        {
            var rect = _resized.Dequeue();
            // Cleared before the handlers run, so that one which resizes this rectangle again can
            // queue it anew.
            rect.OwesSizeNotice = false;
            var components = rect.Owner.Components;
            for (var i = 0; i < components.Count; i++)
            {
                if (components[i] is { IsAwake: true, IsMarked: false } component)
                {
                    component.Run(static resized => resized.OnSizeChanged());
                }
            }

            // The children are refitted too, since their parent's size has just changed.
            Refit(rect.Node);
            rect.Node.Children.ForEach(Refit);
        }

        return count > 0;
    }

    private static void Refit(UiNode node)
    {
        if (node is RectNode { Sizer: AspectFitter fitter })
        {
            fitter.Refit();
        }
    }
}
