using Engine.Hosting;
using Engine.Text;
using Engine.Ui.Arranging;
using Engine.Ui.Elements.Routing;
using Engine.Ui.Elements.Styling;

namespace Engine.Ui.Elements;

/// <summary>
/// Shows a tree of <see cref="Element"/>s. On a canvas it stands in place of a layout group, behind the object's children, and asks
/// the group above for the room that the tree needs. Anywhere else it fills the picture, over all of the scene's UI.
/// </summary>
public sealed class UiDocument : UiComponent, IArranger
{
    private const int OverSceneUi = 100_000;

    private Canvas? _ownCanvas;
    private float _scale = 1f;
    private int _fontsRevision;

    /// <summary>What the root is filled from when the document is enabled.</summary>
    public ElementLayout? Layout { get; set; }

    public PanelSettings Settings { get; set; } = new();

    /// <summary>That of the <see cref="Settings"/>.</summary>
    public float ReferenceDpi { get => Settings.ReferenceDpi; set => Settings.ReferenceDpi = value; }

    /// <summary>Fills the rectangle. It is new each time the document is enabled, and none while it is disabled.</summary>
    public Element? Root { get; private set; }

    /// <summary>The pixels that a document unit takes.</summary>
    public float PixelsPerUnit => Settings.InPixels ? 1f : Screen.Dpi / ReferenceDpi;

    internal Cascade Cascade { get => field ??= new(); private set; }

    internal ElementScheduler Scheduler { get; } = new();

    internal Matrix3x2 RootToRect => Matrix3x2.CreateScale(_scale) * Matrix3x2.CreateTranslation(Rect.Box.X, Rect.Box.Max.Y);

    /// <summary>Reads the controls' own sheet on a worker, which otherwise holds up the frame of a run's first document.</summary>
    public static Task PrepareAsync() => BackgroundWork.Run(static () => new Cascade());

    /// <summary>Lays a sheet over those of the layout, until the document is disabled.</summary>
    public void AddStyleSheet(StyleSheet sheet)
    {
        Cascade.Add(sheet);
        Root?.Restyle();
    }

    LayoutSize ILayoutSize.Measure(Axis axis) =>
        Root?.Node.Ask(axis, room: null) is { } asked ? new LayoutSize(asked.Min * _scale, asked.Preferred * _scale) : LayoutSize.Nothing;

    void IArranger.Arrange(Axis axis) => Root?.Node.Assign(axis, 0f, Rect.Size[(int)axis] / _scale);

    protected internal override void OnEnabled()
    {
        if (Rect.RootCanvas == null)
        {
            _ownCanvas = Owner.Add<Canvas>();
        }

        _ownCanvas.Alive()?.On = true;
        Cascade = new Cascade();
        Root = new Element { Class = "ui-root" };
        Layout.Alive()?.Build(Root, TakeSheet, Report);
        Root.Enter(this);
        Root.Restyle();
        Node.Arranger = this;
        Node.Guest = Root.Node;
        Session.State<ElementKeys>().Documents.Add(this);
        FollowScreen();
    }

    protected internal override void OnLateFrame()
    {
        FollowScreen();
        Scheduler.Run();
    }

    protected internal override void OnDisabled()
    {
        Session.State<ElementKeys>().Documents.Remove(this);
        Root?.Enter(null);
        Root = null;
        Node.Arranger = null;
        Node.Guest = null;
        _ownCanvas.Alive()?.On = false;
    }

    private static void Report(DocumentProblem problem) => EngineLog.Error(problem.ToString());

    private void TakeSheet(StyleSheet sheet)
    {
        Cascade.Add(sheet);
        foreach (var problem in sheet.Problems)
        {
            Report(problem);
        }
    }

    private void FollowScreen()
    {
        _ownCanvas.Alive()?.SortOrder = OverSceneUi + (int)Settings.SortingOrder;
        var scale = PixelsPerUnit / (Rect.RootCanvas.Alive()?.ScaleFactor ?? 1f);
        if (scale != _scale)
        {
            _scale = scale;
            Root?.Node.Invalidate();
        }

        if (_fontsRevision != Fonts.Revision)
        {
            _fontsRevision = Fonts.Revision;
            Root?.Restyle();
        }
    }
}
