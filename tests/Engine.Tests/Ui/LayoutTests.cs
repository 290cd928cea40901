/*
 * Checks how rectangles are placed by anchors, by groups and fitters, and by what their content
 * measures. Scenes are written as markup on a canvas 1125 units wide, and Place gives "x y width
 * height" from the parent's top left corner with y down, while anchors and positions count y up.
 * Some tests call for layout directly, others step a frame. The nested Probe component counts how
 * often layout measures and resizes it.
 */
using Engine.Objects;
using Engine.Text;
using Engine.Ui;
using Engine.Ui.Arranging;

namespace Engine.Tests.Ui;

public sealed class LayoutTests
{
    /// <summary>
    /// Margins go top, right, bottom, left. With anchors at 1 1, margins of 10 and 20 put a square
    /// of 50 at 1000 - 20 - 50 = 930 and 10 from the top. Anchored to the bottom at position 146, a
    /// box 150 high has its top at 600 - 146 - 150 = 304, so its pivot lies on its bottom edge.
    /// </summary>
    [Theory]
    [InlineData("", "0 0 1000 600")]
    [InlineData("size='200 100'", "400 250 200 100")]
    [InlineData("height='100' margin='0 50'", "50 250 900 100")]
    [InlineData("anchors='0.5 0' position='0 146' size='520 150'", "240 304 520 150")]
    [InlineData("anchors='top' height='80' margin='10 20 0 30'", "30 10 950 80")]
    [InlineData("anchors='1 1' size='50' margin='10 20'", "930 10 50 50")]
    [InlineData("anchors='0.25 0 0.75 0.5'", "250 300 500 300")]
    [InlineData("margin='10 20 30 40'", "40 10 940 560")]
    public void Anchors_place_a_rectangle_and_its_clone(string attributes, string place)
    {
        // The parent's pivot is off centre on purpose: a child's place must not depend on it.
        using var game = UiScene.Start(
            $"<object name='Box'><UiRect size='1000 600' pivot='0.2 0.9'/><object name='A'><UiRect {attributes}/></object></object>");
        Things.Clone(game.Find("A"), game.Find("Box").Placement);

        Assert.Equal(place, game.Place("A"));
        Assert.Equal(place, game.Place("A(Clone)"));
    }

    /// <summary>
    /// Shares 1 and 3 split 1000 into 250 and 750, and what a maximum of 100 refuses goes to the
    /// neighbour. Preferred widths of 1000 and 400 do not fit, so after the minimum of 600 the
    /// other 400 is split in proportion to what each still wants, 400 and 400, giving 800 and 200.
    /// Two cells of 600 do not fit side by side, so the grid wraps, and a cell width of 0 with
    /// three columns means (1000 - 2 * 50) / 3 = 300.
    /// </summary>
    [Theory]
    [InlineData("<RowGroup padding='10' spacing='20'/>", "<UiRect size='100 50'/>", "<UiRect size='200 80'/>", "10 275 100 50", "130 260 200 80")]
    [InlineData("<RowGroup align='BottomRight' reverse='true'/>", "<UiRect size='100'/>", "<UiRect size='200'/>", "900 500 100 100", "700 400 200 200")]
    [InlineData("<RowGroup stretchHeight='true'/>", "<LayoutHint share='1'/>", "<LayoutHint share='3'/>", "0 0 250 600", "250 0 750 600")]
    [InlineData("<RowGroup align='TopLeft'/>", "<LayoutHint share='1' maxWidth='100'/>", "<LayoutHint share='1'/>", "0 0 100 0", "100 0 900 0")]
    [InlineData("<RowGroup align='TopLeft'/>", "<LayoutHint minWidth='600' preferredWidth='1000'/>", "<LayoutHint preferredWidth='400'/>", "0 0 800 0", "800 0 200 0")]
    [InlineData("<ColumnGroup spacing='10'/>", "<UiRect height='100'/>", "<LayoutHint flexibleHeight='1'/>", "0 0 1000 100", "0 110 1000 490")]
    [InlineData("<ColumnGroup controlWidth='false' align='Top'/>", "<UiRect size='100'/>", "<UiRect size='50'/><LayoutHint ignoreLayout='true'/>", "450 0 100 100", "475 275 50 50")]
    [InlineData("<ColumnGroup/>", "<AspectFitter ratio='4'/>", "<UiRect height='10'/>", "0 0 1000 250", "0 250 1000 10")]
    [InlineData("<GridGroup cellSize='600 100' spacing='20'/>", "<UiRect/>", "<UiRect/>", "0 0 600 100", "0 120 600 100")]
    [InlineData("<GridGroup columns='3' cellSize='0 100' spacing='50'/>", "<UiRect/>", "<UiRect/>", "0 0 300 100", "350 0 300 100")]
    [InlineData("", "<AspectFitter mode='FitInParent'/>", "<AspectFitter mode='CoverParent'/>", "200 0 600 600", "0 -200 1000 1000")]
    public void Groups_and_fitters_share_out_the_room(string group, string a, string b, string placeOfA, string placeOfB)
    {
        using var game =
            UiScene.Start($"<object><UiRect size='1000 600'/>{group}<object name='A'>{a}</object><object name='B'>{b}</object></object>");

        Assert.Equal((placeOfA, placeOfB), (game.Place("A"), game.Place("B")));
    }

    [Fact]
    public void Hidden_and_destroyed_children_give_up_their_room_at_once()
    {
        using var game = UiScene.Start("""
            <object name="List"><ColumnGroup spacing="10"/><SizeToContent height="true"/>
              <object name="A"><UiRect height="100"/></object><object name="B"><UiRect height="200"/></object><object name="C"><UiRect height="300"/></object>
            </object>
            """);
        var list = game.Find<UiRect>("List");
        // 100 + 200 + 300 and two gaps of 10. Below, C stands alone, so both gaps must go as well.
        Assert.Equal(620f, list.Size.Y);

        game.Find("A").SetActive(false);
        Things.Destroy(game.Find("B"));
        // Lays out without a frame, so the destroyed child has to be left out before any step
        // runs.
        Canvas.LayoutNow();

        Assert.Equal(300f, list.Size.Y);
        Assert.Equal("0 0 1125 300", game.Place("C"));
    }

    [Fact]
    public void A_longer_text_grows_every_box_around_it_within_the_frame()
    {
        using var game = UiScene.Start("""
            <object name="List"><UiRect anchors="0.5 1" width="700"/><ColumnGroup/><SizeToContent height="true"/>
              <object from="ui/kit/bubble" text="Hi"/><object name="Below"><UiRect height="10"/></object>
            </object>
            """);
        var (line, list) = (game.Find<Label>("Line"), game.Find<UiRect>("List"));
        var (lineBefore, listBefore) = (line.Rect.Size.Y, list.Size.Y);

        line.Text = "A line that is far too long for one row of a bubble in so narrow a list.";
        game.Step();

        Assert.True(line.LineCount >= 3);
        // The list must grow by just as much as the line did, through every box between them.
        Assert.Equal(line.Rect.Size.Y - lineBefore, list.Size.Y - listBefore, 0.1f);
        // The list is 700 wide with its pivot in the middle, so its right edge lies at 350.
        Assert.InRange(game.Find<UiRect>("Body").BoundsIn(list).Max.X, 0f, 350.1f);
    }

    [Fact]
    public void Only_what_changed_is_measured_again()
    {
        using var game =
            UiScene.Start("<object><ColumnGroup/><object name='A'><UiRect/></object><object name='B'><UiRect/></object></object>");
        var (a, b) = (game.Find("A").Add<Probe>(), game.Find("B").Add<Probe>());
        a.Rect.InvalidateLayout();
        b.Rect.InvalidateLayout();
        game.Step();
        // Drops the counts of the first layout, so that only the change below is counted.
        a.Measured = 0;
        b.Measured = 0;
        a.Resized = 0;
        b.Resized = 0;

        a.Height = 80f;
        a.Rect.InvalidateLayout();
        game.Step(3);

        // Two measures of A fit one for each axis, and one resize covers the new height. B moves
        // down by 30 but keeps its size, so it is neither measured nor resized, even over three
        // frames.
        Assert.Equal((2, 1, 0, 0), (a.Measured, a.Resized, b.Measured, b.Resized));
        Assert.Equal("0 80 1125 50", game.Place("B"));
    }

    [Fact]
    public void Moving_the_placement_moves_the_anchored_position_and_survives_a_resize()
    {
        using var game = UiScene.Start("<object name='A'><UiRect anchors='1 1' size='100'/></object>");
        var rect = game.Find<UiRect>("A");

        // Writing the placement directly must be read back into the anchored position, or the next
        // layout would undo the move.
        rect.Placement.LocalPosition -= new Vector3(30f, 40f, 0f);
        game.Resize(600, 800);
        game.Step();

        Assert.Equal(new Vector2(-30f, -40f), Vector2.Round(rect.AnchoredPosition));
        // The scale is the geometric mean of the two ratios to a canvas of 1125 by 2436, here
        // about 0.419, so 30 units are about 12.6 pixels.
        var scale = MathF.Sqrt(600f / 1125f * (800f / 2436f));
        Assert.Equal(600f - (30f * scale), rect.ScreenRect.Max.X, 0.1f);
        // The pivot follows the anchors to the top right corner, so the placement's own position
        // lies on the top edge.
        Assert.Equal(rect.ScreenRect.Max.Y, rect.Placement.Position.Y, 0.1f);
    }

    [Fact]
    public void A_height_that_layout_decides_reaches_the_width_that_follows_it()
    {
        using var game = UiScene.Start("""
            <object name="Row"><UiRect size="1000 100"/><RowGroup stretchHeight="true"/>
              <object name="A"><AspectFitter mode="HeightControlsWidth" ratio="2"/></object><object name="B"><UiRect width="10"/></object>
            </object>
            """);

        game.Find<UiRect>("Row").SizeDelta = new Vector2(1000f, 150f);
        game.Step();

        // A takes the row's new height of 150, and ratio 2 makes it 300 wide. B starts at 300 only
        // if that width gets back to the row within the same step.
        Assert.Equal("300 0 10 150", game.Place("B"));
    }

    /// <summary>
    /// Answers the same size for both axes and counts the calls that layout makes to it. A change
    /// of Height is seen only after InvalidateLayout.
    /// </summary>
    private sealed class Probe : UiComponent, ILayoutSize
    {
        public float Height = 50f;
        public int Measured;
        public int Resized;

        public LayoutSize Measure(Axis axis)
        {
            Measured++;
            return LayoutSize.Exactly(Height);
        }

        protected internal override void OnSizeChanged() => Resized++;
    }
}
