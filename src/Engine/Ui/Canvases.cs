using Engine.Hosting;
using Engine.Ui.Arranging;
using Engine.Ui.Interaction;
using Engine.Ui.Painting;
using SkiaSharp;

namespace Engine.Ui;

/// <summary>The session's live canvases: lays them out twice a frame and draws them in their order.</summary>
internal sealed class Canvases
{
    // Sizes that answer sizes settle in two or three rounds; more means that they chase each other.
    private const int MostRounds = 8;

    private readonly List<Canvas> _live = [];
    private readonly List<Canvas> _layers = [];
    private readonly Queue<UiRect> _resized = [];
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
            if (!canvas.IsMarked && (canvas.IsRoot || (canvas.OverrideSorting && canvas.Root is { IsLive: true, IsRoot: true })))
            {
                var place = _layers.Count;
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
                didWork = LayRoots() | TellResized();
            }
        }
        finally
        {
            _isLayingOut = false;
        }
    }

    private static (int Mode, int Order, int Age) OrderOf(Canvas canvas) => ((int)canvas.Root.Mode, canvas.SortOrder, canvas.InstanceId);

    private static int FirstSeen(List<Canvas> layers) =>
        ScreenCover.Hurrying?.Owner.Get<Canvas>() is { } covering ? Math.Max(0, layers.IndexOf(covering)) : 0;

    private void Draw()
    {
        if (GraphicsDevice.Current is not { } device)
        {
            return;
        }

        var flip = SKMatrix.CreateScaleTranslation(1f, -1f, 0f, Screen.Height);
        var layers = Layers();
        Session.State<NodePainter>().BeginFrame();
        for (var i = FirstSeen(layers); i < layers.Count; i++)
        {
            var layer = layers[i];
            var root = layer.Root;
            var (window, toScreen) = (root.Window, root.ToScreen);
            if (!toScreen.IsInvertible)
            {
                continue;
            }

            var opacity = 1f;
            for (var above = layer.Node.Parent; above is not null; above = above.Parent)
            {
                opacity *= above.Opacity;
            }

            var saved = device.Canvas.Save();
            device.Canvas.ClipRect(flip.MapRect(SKRect.Create(window.X, window.Y, window.Width, window.Height)));
            try
            {
                Session.State<NodePainter>().Paint(
                    device.Canvas, layer.Node, layer.Rect.ToCanvas, flip.PreConcat(toScreen), root.VisibleBox, opacity);
            }
            finally
            {
                device.Canvas.RestoreToCount(saved);
            }
        }
    }

    private bool LayRoots()
    {
        var didWork = false;
        for (var i = 0; i < _live.Count; i++)
        {
            var canvas = _live[i];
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
        var count = _resized.Count;
        for (var told = 0; told < count; told++)
        {
            var rect = _resized.Dequeue();
            rect.OwesSizeNotice = false;
            var components = rect.Owner.Components;
            for (var i = 0; i < components.Count; i++)
            {
                if (components[i] is { IsAwake: true, IsMarked: false } component)
                {
                    component.Run(static resized => resized.OnSizeChanged());
                }
            }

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
