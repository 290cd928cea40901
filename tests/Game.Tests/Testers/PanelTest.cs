/*
 * Starts the framework once per test and gives derived tests the helpers to fill a panel and find
 * its controls. A test usually calls Fill, unfolds sections by title, then works on the returned
 * element with Slider, Press and Texts. The searches use Single, so a missing or doubled title or
 * label fails the test at once.
 */
using Engine.Testing;
using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;
using Kestrum;
using Kestrum.TesterGui;
using Simulation;

namespace Game.Tests.Testers;

/// <summary>The started framework without a scene, for filling one of the overlay's panels by itself.</summary>
public abstract class PanelTest : IDisposable
{
    /// <summary>
    /// Property initialisers run before this body, so Game has already started when it is stepped
    /// here.
    /// </summary>
    protected PanelTest() => Game.StepUntil(() => Core.IsInitialized);

    protected GameHarness Game { get; } = GameHarness.Start(WholeGame.Setup with { Scene = null });

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected internal static Element Fill(ITesterGUIFoldout panel)
    {
        var factory = new FoldoutFactory(panel);
        panel.FillContent(factory);
        return factory.Content;
    }

    /// <summary>
    /// Each title is looked for inside the section opened before it, so the titles form a path from
    /// the outside in; the innermost section is returned.
    /// </summary>
    protected internal static Element Unfold(Element within, params string[] titles) => titles.Aggregate(within, (outer, title) =>
    {
        var section = outer.FindAll<FoldoutElement>().Single(each => each.Text == title);
        section.Value = true;
        return section;
    });

    protected internal static SliderElement Slider(Element within, string label) =>
        within.FindAll<SliderElement>().Single(each => each.Label == label);

    protected internal static void Press(Element within, string text) => within.FindAll<ButtonElement>().Single(each => each.Text == text).Click();

    /// <summary>
    /// Leaves out labels whose own style hides them, so a text that is built but not displayed does
    /// not count as shown.
    /// </summary>
    protected internal static List<string> Texts(Element within) =>
        [.. within.FindAll<LabelElement>().Where(label => label.Style.Displayed).Select(label => label.Text)];
}
