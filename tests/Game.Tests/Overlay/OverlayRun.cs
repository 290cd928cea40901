/*
 * Starts the whole game in its gallery scene for overlay tests and waits until its core is
 * initialized. The discovered panel types are thinned out during preparation, so that the overlay
 * holds the console and the panels a test names. Open makes the overlay visible, and NewPanel
 * builds on it to hang a free panel into the toolbar.
 */
using Engine.Runtime;
using Engine.Testing;
using Engine.Ui.Elements;
using Kestrum;
using Kestrum.TesterGui;
using Kestrum.Utility;
using Simulation;

namespace Game.Tests.Overlay;

/// <summary>The whole game in its gallery, with no panels but the console's and those named.</summary>
internal sealed class OverlayRun : IDisposable
{
    public OverlayRun(Action? prepare = null, params Type[] panels)
    {
        Game = GameHarness.Start(WholeGame.Setup with
        {
            Scene = "gallery",
            Prepare = () =>
            {
                // Replacing Prepare would drop the setup's own step, so it is called here first.
                WholeGame.Setup.Prepare?.Invoke();
                var types = Session.State<DiscoveredTypes>();
                // Removal has to precede the adding, or the named panels would be removed too.
                types.Remove(type => type.IsAssignableTo(typeof(ITesterGUIFoldout)) && type != typeof(ConsoleFoldout));
                Array.ForEach(panels, types.Add);
                prepare?.Invoke();
            },
        });
        Game.StepUntil(() => Core.IsInitialized);
    }

    public GameHarness Game { get; }

    public TesterGUIService Service => Core.GetService<TesterGUIService>()!;

    public Element Root => TesterGUIDocumentHandler.Instance.Doc!.Root!;

    public void Open()
    {
        Service.Show();
        Game.StepUntil(() => Service.IsVisible);
        Game.Step();
    }

    /// <summary>Opens the overlay, and gives the factory of a further, open panel.</summary>
    public ElementFactory NewPanel()
    {
        // Comes first because Root needs the document.
        Open();
        var factory = new FoldoutFactory(new EmptyPanel()) { IsExpanded = true };
        Root.Find<Element>(UIObjectNames.ToolbarPanelName)!.Add(factory.Content);
        Root.AddClass("stacked");
        return factory;
    }

    public void Dispose() => Game.Dispose();

    private sealed class EmptyPanel : ITesterGUIFoldout
    {
        public string Name => "Kit";

        public void FillContent(IElementFactory factory)
        {
        }
    }
}
