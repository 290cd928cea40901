/*
 * Checks flex layout through documents written as markup with inline styles. Each case lays out
 * two children in a parent 400 units wide and compares their places, written as "x y width height"
 * from the parent's top left corner. A further test changes a style from inside a layout event.
 */
using Engine.Ui.Elements;

namespace Engine.Tests.Ui;

public sealed class FlexTests
{
    private const string Row = "flex-direction: row; height: 100;";

    /// <summary>
    /// Some cases traced. Centred with a gap, 90 + 10 + 100 leaves 200, so the first child starts
    /// at 100. A child 300 wide that may shrink stops at its minimum of 250, though the row still
    /// overflows. With padding 10, a right margin of 25% is 95 of the inner 380, leaving 285; the
    /// negative margins pull the second child to 8 and 25 and widen it to 382. Inside a border of
    /// 2, half of 396 is 198, and right 8 puts it at 192.
    /// </summary>
    [Theory]
    [InlineData(Row, "width: 25%", "width: 50", "0 0 100 100", "100 0 50 100")]
    [InlineData(Row + "gap: 10; justify-content: center", "width: 90", "width: 100", "100 0 90 100", "200 0 100 100")]
    [InlineData(Row + "justify-content: space-between; align-items: center", "width: 40; height: 20", "width: 40; align-self: flex-end", "0 40 40 20", "360 100 40 0")]
    [InlineData(Row, "flex-grow: 1; max-width: 120", "flex-grow: 1", "0 0 120 100", "120 0 280 100")]
    [InlineData(Row, "width: 100%", "width: 60", "0 0 340 100", "340 0 60 100")]
    [InlineData(Row, "width: 300; flex-shrink: 1; min-width: 250", "width: 200", "0 0 250 100", "250 0 200 100")]
    [InlineData("flex-direction: row; flex-wrap: wrap; gap: 5", "width: 300; height: 30", "width: 96; height: 10", "0 0 300 30", "0 35 96 10")]
    [InlineData("padding: 10", "height: 20; margin-right: 25%", "height: 20; margin: -5 0 0 -2", "10 10 285 20", "8 25 382 20")]
    [InlineData("height: 100; border-width: 2", "position: absolute; right: 8; bottom: 0; width: 50%; height: 6", "height: 9", "192 92 198 6", "2 2 396 9")]
    [InlineData("height: 100", "position: absolute; left: 5; right: 5; top: 10%; bottom: 1", "display: none", "5 10 390 89", "0 0 0 0")]
    public void Two_children_are_placed_as_their_styles_say(string parent, string first, string second, string firstAt, string secondAt)
    {
        using var run = new DocumentRun(
            $"""<Element style="{parent}"><Element name="a" style="{first}"/><Element name="b" style="{second}"/></Element>""");

        Assert.Equal((firstAt, secondAt), (PlaceOf(run["a"]), PlaceOf(run["b"])));
    }

    [Fact]
    public void A_new_place_is_told_in_time_for_the_listener_to_restyle_within_the_frame()
    {
        using var run = new DocumentRun("""<Element name="a"/><Element name="b"/>""");
        // The listener writes a style while a frame's layout is being told, and the single step
        // below must still end with 30 * 2 = 60.
        run["a"].LayoutChanged += () => run["b"].Style.Height = run["a"].Layout.Height * 2;

        run["a"].Style.Height = 30;
        run.Game.Step();

        Assert.Equal("0 30 400 60", PlaceOf(run["b"]));
    }

    private static string PlaceOf(Element element) => FormattableString.Invariant(
        $"{element.Layout.X:0} {element.Layout.Y:0} {element.Layout.Width:0} {element.Layout.Height:0}");
}
