/*
 * Checks scrolling in a plain scroll view and in a list that makes rows on demand. Input points
 * are window pixels with y up, so in a window 800 high a view 200 high at the top spans y 600 to
 * 800. Offsets grow downwards through the content and end where its last edge meets the view's.
 */
using Engine.Inputs;
using Engine.Runtime;
using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;

namespace Engine.Tests.Ui;

public sealed class ScrollingTests
{
    [Fact]
    public void A_view_scrolls_by_wheel_drag_and_bar_while_time_stands_and_a_drag_clicks_nothing()
    {
        using var run = new DocumentRun("""<ScrollView style="height: 200"><Button style="height: 1000"/></ScrollView>""");
        var (view, clicks) = (run.Get<ScrollViewElement>(), 0);
        run.Get<ButtonElement>().Clicked += () => clicks++;
        // Stops game time, so scrolling that ran on scaled time would stand still.
        GameClock.Scale = 0;

        run.Game.Send(InputEvent.Scroll(new(200, 700), new(0, -2)));
        run.Game.Step(60);
        // Two wheel steps of 64 units, reached gradually, hence the 60 frames and the tolerance.
        Assert.Equal(128, view.Offset, tolerance: 0.1);

        run.Game.Drag(new(200, 620), new(200, 780), rest: true);
        // The drag covers 160 pixels; up to 20 may be lost before it takes hold.
        Assert.InRange(view.Offset, 128 + 140, 128 + 160);

        run.Game.Drag(new(396, 700), new(396, 300));
        // The bar is pulled far below the view, and the offset stops at 1000 - 200 = 800.
        Assert.Equal((800, 0), (view.Offset, clicks));

        run.Get<ButtonElement>().Style.Height = 250;
        run.Game.Step();
        // Content that shrinks to 250 pulls the offset back to 250 - 200.
        Assert.Equal(50, view.Offset);
    }

    [Fact]
    public void A_long_list_makes_and_fills_only_the_rows_in_view_and_leaves_no_gaps()
    {
        using var run = new DocumentRun("""<ListView style="height: 300"/>""");
        var list = run.Get<ListViewElement>();
        // Heights repeat 20, 30, 40, 50, so no single row height can predict where an item lies.
        var heights = Enumerable.Range(0, 3100).Select(index => 20 + (index % 4 * 10)).ToList();
        var bound = 0;
        list.Bind(heights, () => new Element(), (row, index) =>
        {
            bound++;
            row.Name = $"{index}";
            row.Style.Height = heights[index];
        });

        list.ScrollToItem(3099);
        ExpectFilled(last: "3099");
        // The last four rows are 140 high together, so 145 cuts 5 into row 3095. The two positions
        // show rows 3087 to 3099, 13 in all, which fits the range below only if rows seen in both
        // are not bound again.
        list.ScrollBy(-145);
        ExpectFilled(last: "3095");
        Assert.InRange(bound, 10, 16);
        Assert.InRange(list.Children.Count, 10, 16);
        Assert.Equal(0, run.Game.AllocatedPerFrame(draw: true));

        heights.RemoveRange(50, 3050);
        list.Refresh();
        ExpectFilled(last: "49");

        heights.Clear();
        // No Refresh here: the step alone must notice that the list is empty.
        run.Game.Step();
        Assert.DoesNotContain(list.Children, row => row.IsDisplayedInTree);

        void ExpectFilled(string last)
        {
            run.Game.Step();
            var seen = list.Children.Where(row => !row.SeenRect.IsEmpty).OrderBy(row => row.SeenRect.Y).ToList();
            // Visible heights that add up to the whole view prove that there is no gap.
            Assert.Equal(300, seen.Sum(row => row.SeenRect.Height), tolerance: 0.1);
            // The lowest y is the bottom row; slivers left by rounding are passed over.
            Assert.Equal(last, seen.First(row => row.SeenRect.Height > 0.1f).Name);
        }
    }
}
