/*
 * Keeps one layer per registered listener and runs them late in each frame in the order of
 * registration. Run turns the document on before it needs the root, puts each layer under that
 * root, and sets Current while the listener draws, which is how the calls of GuiPass find their
 * layer.
 */
using Engine.Ui.Elements;

namespace Engine.Ui.Immediate;

/// <summary>Runs the listeners of the <see cref="GuiPass"/>, each on its own layer of a document that is on while it has any.</summary>
internal sealed class GuiPassRunner
{
    /// <summary>
    /// UiDocument adds this to its own 100,000, which makes a sort order of 1,100,000.
    /// </summary>
    private const float OverAllDocuments = 1_000_000f;

    private readonly List<GuiLayer> _layers = [];
    /// <summary>
    /// A copy for the loop, since listeners may change the other list meanwhile. One added during a
    /// pass first runs in the next.
    /// </summary>
    private readonly List<GuiLayer> _inThisPass = [];
    private UiDocument? _document;

    public GuiPassRunner() => FrameLoop.Register(FrameStep.LateFrame, Run, order: 100);

    /// <summary>The layer of the listener that is running.</summary>
    public GuiLayer? Current { get; private set; }

    public void Add(Action? draw)
    {
        if (draw is not null)
        {
            _layers.Add(new GuiLayer(draw) { Style = { IsAbsolute = true, Left = 0, Top = 0, Right = 0, Bottom = 0 } });
        }
    }

    public void Remove(Action? draw)
    {
        // Takes the latest of equal listeners, as events do; one that was added twice keeps its
        // other layer.
        if (_layers.FindLast(layer => layer.Draw == draw) is { } layer)
        {
            _layers.Remove(layer);
            layer.RemoveFromParent();
        }
    }

    private static UiDocument NewDocument()
    {
        var host = new SceneObject(nameof(GuiPass));
        Scenes.KeepAcrossScenes(host);
        var document = host.Add<UiDocument>();
        document.On = false;
        document.Settings = new PanelSettings { InPixels = true, SortingOrder = OverAllDocuments };
        return document;
    }

    private void Run()
    {
        if (_layers.Count == 0)
        {
            _document.Alive()?.On = false;
            return;
        }

        _document = _document.Alive() ?? NewDocument();
        _document.On = true;
        _inThisPass.AddRange(_layers);
        foreach (var layer in _inThisPass)
        {
            // A listener may remove itself and others.
            if (_document.Root is { } root && _layers.Contains(layer))
            {
                // The document makes a new root whenever it is enabled, so a layer may still hang
                // under a former one.
                Current = layer.Parent == root ? layer : root.Add(layer);
                layer.Run();
            }
        }

        // From here on, calls of GuiPass throw again.
        Current = null;
        _inThisPass.Clear();
    }
}
