/*
 * Builds the overlay's scene inspectors over small hand-made objects and reads back the labels,
 * sliders and buttons they produce. Each test adds its objects first, fills a panel through
 * PanelTest's helpers, then moves sliders or presses buttons and checks the object behind them.
 * The private Dial component supplies the cases: a ranged field, a plain field, a custom parameter
 * and a method that throws.
 */
using System.ComponentModel.DataAnnotations;
using Engine.Documents;
using Engine.Objects;
using Engine.Rendering;
using Engine.Runtime;
using Kestrum.TesterGui;

namespace Game.Tests.Testers;

public sealed class InspectorTests : PanelTest
{
    [Fact]
    public void Fields_and_methods_are_reached_by_reflection_and_a_section_is_built_once()
    {
        var dial = new SceneObject("Box").Add<Dial>();
        dial.Owner.Add<MissingComponent>();
        _ = new SceneObject("Lid", dial.Placement);
        var box = Unfold(Fill(new BasicInspectorFoldout()), "Box (1)");
        var texts = Texts(box);

        ((Engine.Ui.Elements.Controls.FoldoutElement)box).Value = false;
        // Unfolding a second time must give the same labels, so the section's content is not
        // appended again.
        Unfold(box, "Box (1)");
        Assert.Equal(texts, Texts(box));
        // Subset takes the larger set first: the panel may show more than these four texts, but
        // none of them may be missing.
        Assert.Subset(texts.ToHashSet(), new HashSet<string> { "[Script missing]", "[Children (1)]", "Lid ", "motto: Go" });
        // Dial's own methods get a button, while those inherited from Component are not listed.
        Assert.DoesNotContain(nameof(Component.StopRoutines), texts);

        var turns = Slider(box, nameof(Dial.turns));
        // The bounds come from the attribute on the field. The slider is expected at 0 although
        // Dial declares turns as 4.
        Assert.Equal((0f, 10f, 0f), (turns.Low, turns.High, turns.Value));
        turns.Value = 7.9f;
        Press(box, nameof(Dial.Break));
        // The slider's 7.9 is cut to 7 for an int field. Break has thrown by now, and the press
        // must neither pass that on nor log an error.
        Assert.Equal(7, dial.turns);
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void Declared_panels_show_their_exact_type_and_write_one_coordinate()
    {
        var item = new SceneObject("Box");
        item.Add<Dial>();
        // Zero and a negative number are the awkward scales: the slider for X gets the empty range
        // 0 to 0, and Y has to accept values below zero.
        item.Placement.LocalScale = new Vector3(0f, -2f, 1f);
        var box = Unfold(Fill(new InspectorFoldout()), "Box ");

        Slider(box, "Scale Y").Value = -3f;

        Assert.Equal(new Vector3(0f, -3f, 1f), item.Placement.LocalScale);
        Assert.Equal((0f, 0f), (Slider(box, "Scale X").Low, Slider(box, "Scale X").High));
        Assert.Contains("[Dial] Component foldout not declared", Texts(box));
    }

    [Theory]
    [InlineData(typeof(CameraFoldout), typeof(Firm), typeof(Firm))]
    [InlineData(typeof(Firm), typeof(CameraFoldout), typeof(Firm))]
    public void An_overridable_panel_gives_way_in_either_order(Type first, Type second, Type winner)
    {
        // Both orders are tried because the winner must depend on which panel may be overridden,
        // not on which is met first. The clash is logged as a warning either way.
        Assert.Equal(winner, ComponentPanels.Among([first, second])[typeof(Camera)]);
        Assert.Contains(Game.Log, line => line.Kind == LogKind.Warning && line.Text.Contains("duplicate foldout for component Camera"));
    }

    [Fact]
    public void A_custom_parameter_is_written_only_when_its_slider_moves()
    {
        // With no custom parameter in the scene the whole panel is hidden.
        Assert.False(Fill(new CustomParameters()).Style.Displayed);
        var dial = new SceneObject("Box").Add<Dial>();

        var panel = Fill(new CustomParameters());

        Assert.Contains("[Box] Heat", Texts(panel));
        // The parameter starts at 7, above its range of 0 to 5. The slider stops at 5, but the
        // component must keep 7 until someone moves the slider.
        Assert.Equal((5f, 7f), (Slider(panel, "").Value, dial.Value));
        Slider(panel, "").Value = 2f;
        Assert.Equal(2f, dial.Value);
    }

    [ComponentFoldout(typeof(Camera))]
    private sealed class Firm;

    private sealed class Dial : Component, ICustomParameter
    {
        [Range(0, 10)]
        public int turns = 4;

        public string motto = "Go";

        public string ParameterName => "Heat";

        public float Value { get; set; } = 7f;

        public Vector2 Range => new(0f, 5f);

        public void Break() => throw new InvalidOperationException("Broken.");
    }
}
