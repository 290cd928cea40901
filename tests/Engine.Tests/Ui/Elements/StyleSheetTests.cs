/*
 * Checks which rule of a sheet sets a value, how own values and sheet values give way to each
 * other, and how the reader copes with broken text. The tests share one small tree in which a
 * plain element stands between the outer element and the button. Results are read from the
 * button's style or from its layout.
 */
using Engine.Inputs;
using Engine.Ui.Elements;

namespace Engine.Tests.Ui;

public sealed class StyleSheetTests
{
    private const string Tree = """<Element class="outer"><Element><Button name="it" class="one two" text="It"/></Element></Element>""";

    /// <summary>
    /// An id outweighs three classes, and a class outweighs a type even when the type's rule comes
    /// later. The child selector ".outer &gt; .one" misses the button because of the element
    /// between them, while ".outer &gt; * &gt; .one" reaches it. The rule in the comment and the
    /// one for disabled elements do not apply.
    /// </summary>
    [Theory]
    [InlineData(".one { height: 1 } .two { height: 2 }", 2)]
    [InlineData("#it { height: 1 } .outer .one.two { height: 2 }", 1)]
    [InlineData(".one { height: 1 } Button { height: 2 }", 1)]
    [InlineData("* { height: 1 } .outer > .one { height: 2 }", 1)]
    [InlineData("* { height: 1 } .other, .outer > * > .one { height: 2 }", 2)]
    [InlineData(".one { height: 1 } /* .one { height: 2 } */ .one:disabled { height: 3 }", 1)]
    public void The_most_specific_rule_wins_and_of_equals_the_last(string sheet, float height)
    {
        using var run = new DocumentRun(Tree, sheet);

        Assert.Equal(height, run["it"].Style.Height);
    }

    [Fact]
    public void An_own_value_wins_until_it_is_given_back_and_classes_and_states_act_at_once()
    {
        using var run = new DocumentRun(Tree, ".one { height: 40 } .big .one { height: 80 } .outer:hover .one { width: 90 }");
        var it = run["it"];

        // The own 20 must hold against both 40 and, once the class is added, 80.
        it.Style.Height = 20;
        run.Root.AddClass("big");
        run.Game.Step();
        Assert.Equal(new(400, 20), it.Layout.Size);

        it.Style.Height = null;
        // Window points have y up, so 795 is 5 pixels below the top, over the button. Hovering the
        // outer element around it sets the width of 90.
        run.Game.Send(InputEvent.PointerMove(new(10, 795)));
        Assert.Equal(new(90, 80), it.Layout.Size);

        run.Root.RemoveClass("big");
        // Near the bottom of the window the pointer is outside the tree, so the hover width goes
        // too.
        run.Game.Send(InputEvent.PointerMove(new(10, 10)));
        Assert.Equal(new(400, 40), it.Layout.Size);
    }

    [Fact]
    public void A_damaged_sheet_never_throws_and_keeps_what_can_be_read()
    {
        const string Sound = ".one:hover > #it, Label { margin: 1 2%; color: #abc; border: 1 solid white/50 } /* so */ .two { height: 7 }";
        using var run = new DocumentRun(Tree);
        // A fixed seed makes the same 500 damages in each run.
        var dice = new Random(1);
        for (var round = 0; round < 500; round++)
        {
            // Stopping 3 short of the end keeps the removal of up to two characters inside the
            // text.
            var at = dice.Next(Sound.Length - 3);
            _ = new StyleSheet(Sound.Remove(at, dice.Next(3)).Insert(at, "{}:;,>#/*%@ "[dice.Next(12)].ToString())).Problems;
        }

        // The unknown block, the selector that cannot be read and the unknown property are
        // skipped, each without taking the readable rest along.
        run.Document.AddStyleSheet(new StyleSheet("@media print { a { b: c } } .one, a[b] { float: left; height: 7 }"));
        Assert.Equal(7f, run["it"].Style.Height);
    }
}
