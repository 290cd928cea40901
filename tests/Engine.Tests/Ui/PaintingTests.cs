/*
 * Checks what ends up on screen by taking screenshots and reading single pixels, and checks how
 * pictures that cannot be used are reported. Most tests name the object under test "Shape", so
 * that AssertPixel can turn a point in its own units into a pixel. Sprites come from a small PNG
 * made in memory. Other tests mount made-up asset files and read the game's errors, and the last
 * one watches how many nodes are painted and what a frame allocates.
 */
using System.Globalization;
using Engine.Inputs;
using Engine.Loading;
using Engine.Objects;
using Engine.Rendering;
using Engine.Runtime;
using Engine.Testing;
using Engine.Ui;
using Engine.Ui.Painting;
using Engine.Ui.Widgets;
using SkiaSharp;

namespace Engine.Tests.Ui;

public sealed class PaintingTests
{
    // The shape is 600 square on black. Points count from its centre, y up.
    [Theory]
    [InlineData("<Picture face='#FF0000' radius='200'/>", 280, 280, "000000")]
    [InlineData("<Picture face='#FF0000' colour='#808080'/>", 0, 0, "800000")]
    [InlineData("<Picture face='#FF0000' lip='60 #0000FF'/>", 0, -330, "0000FF")]
    [InlineData("<Picture face='#FF0000' lip='60 #0000FF'/><OpacityGroup opacity='0.5'/>", 0, -250, "800000")]
    [InlineData("<Picture face='#FF0000' topLine='60 #00FF00'/>", 0, 270, "00FF00")]
    [InlineData("<Picture face='#FF0000' ring='60 #00FF00'/>", -270, 0, "00FF00")]
    [InlineData("<Picture face='clear' shadow='0 0 80 #FF0000'/>", 340, 0, "280000")]
    [InlineData("<Picture face='clear' radius='90 0 0 0' shadow='60 0 80 #FF0000'/>", 360, -100, "800000")]
    [InlineData("<Picture notches='horizontal 0.5 90'/>", 260, 0, "000000")]
    [InlineData("<Picture gradient='right #000000 #FF0000'/>", 150, 0, "BF0000")]
    [InlineData("<Picture fillAmount='0.25'/>", -100, 0, "000000")]
    [InlineData("<Picture fillAmount='7'/>", 290, 0, "FFFFFF")]
    [InlineData("<Picture fill='FromBottom' fillAmount='0.25'/>", 0, -200, "FFFFFF")]
    [InlineData("<Picture fill='Clockwise' fillAmount='0.25'/>", 100, 100, "FFFFFF")]
    [InlineData("<Picture fill='Clockwise' fillAmount='0.7'/>", -100, 100, "000000")]
    [InlineData("<ClipArea radius='200'/><object><UiRect size='900'/><Picture/></object>", 280, 280, "000000")]
    [InlineData("<ClipArea fadeTop='200'/><object><Picture/></object>", 0, 250, "404040")]
    [InlineData("<ClipArea fadeBottom='200'/><object><Picture/></object>", 0, -150, "BFBFBF")]
    [InlineData("<OpacityGroup opacity='0.5'/><object><Canvas overrideSorting='true' sortOrder='1'/><OpacityGroup opacity='0.5'/><Picture/></object>", 0, 0, "404040")]
    public void Shapes_are_drawn_as_written(string components, float x, float y, string colour)
    {
        // The edges lie at 300. A lip hangs below the shape, so -330 is inside it; at half opacity
        // no blue shows through the face, so the shape must be blended as one. A gradient at 150
        // is (150 + 300) / 600 = 0.75 of the way, BF. A fade of 200 is at a quarter 50 units from
        // the edge, 40. A clockwise fill of 0.7 ends at 252 degrees from the top, short of the
        // upper left at 315. Nested opacities multiply to 0.25, even through a canvas with its own
        // sorting.
        using var game = UiScene.Start($"<Picture colour='black'/><object name='Shape'><UiRect size='600'/>{components}</object>");

        AssertPixel(game, x, y, colour);
    }

    // The sprite is 30 by 10 pixels: a red, a green and a blue third.
    [Theory]
    [InlineData(PictureFit.Stretch, false, 0, 1, -250, 250, "FF0000")]
    [InlineData(PictureFit.Stretch, true, 0, 1, -250, 250, "0000FF")]
    [InlineData(PictureFit.KeepAspect, false, 0, 1, -250, 250, "000000")]
    [InlineData(PictureFit.Cover, false, 0, 1, -200, 250, "00FF00")]
    [InlineData(PictureFit.Stretch, false, 10, 1, -250, 0, "00FF00")]
    [InlineData(PictureFit.Stretch, false, 10, 0.1f, -250, 0, "FF0000")]
    [InlineData(PictureFit.Stretch, true, 10, 0.1f, -250, 0, "0000FF")]
    public void Sprites_are_fitted_flipped_and_sliced(
        PictureFit fit, bool flip, float slice, float density, float x, float y, string colour)
    {
        // Kept in proportion, the sprite is a band 600 by 200, so y 250 misses it; covering makes
        // it 1800 wide, and only the green third fits. A slice of 10 pixels is 10 units wide at
        // density 1, which leaves x -250 in the stretched middle, but 100 units at density 0.1,
        // which reaches it.
        using var game = UiScene.Start("<Picture colour='black'/><object name='Shape'><UiRect size='600'/><Picture/></object>");
        var picture = game.Find<Picture>("Shape");
        (picture.Sprite, picture.Fit, picture.FlipX, picture.Slice) =
            (Sprite.Decode(Tricolour()), fit, flip, new Edges(0f, slice, 0f, slice));
        picture.SlicePixelsPerUnit = density;

        AssertPixel(game, x, y, colour);
    }

    [Fact]
    public void A_world_canvas_is_drawn_in_perspective()
    {
        using var game = UiScene.Start("", """
            <object name="Eye" tag="MainCamera"><Camera/></object>
            <object position="0.2 0 4" rotation="0 50 0" scale="0.002"><UiRect size="600"/><Canvas mode="World"/><Picture colour="#0000FF"/>
              <object name="Shape"><UiRect anchors="1 1" size="100"/><Picture colour="#FF0000"/></object>
            </object>
            """);

        // Anchors at 1 1 put the pivot of the red square in its top right corner, so -50 -50 is
        // its middle and -150 lies 50 units beyond its left edge. A flat or wrongly turned
        // projection would miss these points.
        AssertPixel(game, -50f, -50f, "FF0000");
        AssertPixel(game, -150f, -50f, "0000FF");
    }

    [Fact]
    public void A_raw_picture_shows_a_render_target_the_right_way_up()
    {
        using var game = UiScene.Start(
            "<Picture colour='black'/><object name='Shape'><UiRect size='600'/><RawPicture/></object>",
            "<object name='Eye'><Camera viewport='0 0.5 1 0.5' background='Colour' clearColour='#FF0000'/></object>");
        // The camera fills only the upper half of its target with red, so an image upside down
        // would swap the two colours checked below.
        game.Find<RawPicture>("Shape").Source = game.Find<Camera>("Eye").Target = new RenderTarget(64, 64);

        AssertPixel(game, 0f, 150f, "FF0000");
        AssertPixel(game, 0f, -150f, "000000");
    }

    [Fact]
    public void A_small_file_that_would_be_a_huge_picture_is_refused()
    {
        using var game = UiScene.Start("");
        // One column more than allowed. A single flat colour packs into a small file, so the size
        // of the file gives no warning and the dimensions have to be checked.
        using var blank = new SKBitmap(new SKImageInfo(4097, 4096, SKColorType.Gray8));
        blank.Erase(SKColors.Black);
        using var file = blank.Encode(SKEncodedImageFormat.Png, 100);
        Assets.Mount(new AssetSource([new AssetFile("art/huge.png", () => file.AsStream())]));

        // Refusal means null and one error, not an exception.
        Assert.Null(Assets.Load<Sprite>("art/huge"));

        Assert.Equal("art/huge.png has 4097 x 4096 pixels; a picture may have as many as 4096 x 4096.", Assert.Single(game.Errors).Text);
    }

    [Fact]
    public void A_missing_or_cut_off_picture_gives_a_sentence_and_the_scene_goes_on()
    {
        // The first 60 bytes still hold the PNG signature and the header with the size, so the
        // file looks right until its pixels are read.
        var cut = Tricolour()[..60];
        using var game = UiScene.Start("");
        Assets.Mount(new AssetSource([new AssetFile("art/cut.png", () => new MemoryStream(cut))]));
        Assets.Mount(
            AssetSource.FromTexts(("ui/card.xml", "<template><object>\n<Picture sprite='art/gone' radius='9'/></object></template>")));

        Assert.Null(Assets.Load<Sprite>("art/cut"));
        // The radius is read although the sprite on the same element is missing, so one bad
        // attribute does not cost the rest.
        Assert.Equal(new Corners(9f), Assets.Require<Picture>("ui/card").Radius);

        Assert.Collection(
            game.Errors,
            error => Assert.Equal("art/cut.png is not a whole PNG, JPEG or WebP picture.", error.Text),
            error => Assert.Matches(@"ui/card\.xml.*2.*""art/gone""", error.Text));
    }

    [Fact]
    public void A_long_chat_draws_only_what_shows_and_allocates_nothing_while_it_glides()
    {
        using var game = UiScene.Start("""
            <object name="List" from="ui/kit/scroll-list" fadeTop="50"><UiRect size="1100 1200"/>
              <part name="Content"><object name="Bubble" from="ui/kit/bubble" speaker="Wren" text="Again." portrait="emoji/crown"/></part>
            </object>
            <object from="ui/kit/button" label="Continue" after="icons/caret-right"/><object from="ui/kit/bar" amount="0.5"/>
            <object from="ui/kit/toggle"/><object from="ui/kit/slider"/><object from="ui/kit/panel"/>
            """);
        var (bubble, list) = (game.Find("Bubble"), game.Find<ScrollView>("List"));
        // With the first bubble this makes 401, of which only a few fit into a height of 1200.
        for (var i = 0; i < 400; i++)
        {
            Things.Clone(bubble, bubble.Placement.Parent);
        }

        list.VerticalPosition = 0.5f;
        game.Screenshot().Dispose();
        // Counts the nodes painted for the screenshot. Painting the rows out of view too would run
        // into the hundreds.
        Assert.InRange(Session.State<NodePainter>().Painted, 30, 80);
        game.AllocatedPerFrame(5, draw: true); // Warms up.
        Assert.Equal(0, game.AllocatedPerFrame(draw: true));

        // The wheel sets the list gliding, and the next call measures 20 frames of that motion.
        // The final check makes sure that it really moved, as a list at rest would allocate
        // nothing anyway.
        game.Send(InputEvent.Scroll(game.Centre("List") + new Vector2(0f, 150f), new Vector2(0f, 20f)));
        Assert.Equal(0, game.AllocatedPerFrame(20));
        Assert.True(list.VerticalPosition > 0.53f);
    }

    private static void AssertPixel(GameHarness game, float x, float y, string colour)
    {
        using var picture = game.Screenshot();
        var point = game.Find<UiRect>("Shape").PointToScreen(new Vector2(x, y));
        // Screen points have y up and bitmap rows run down, hence the flip; the 1 keeps y 0 on the
        // last row.
        var seen = picture.GetPixel((int)point.X, picture.Height - 1 - (int)point.Y);
        // Six digits leave alpha at 0, which does no harm because only red, green and blue are
        // compared.
        var wanted = new SKColor(uint.Parse(colour, NumberStyles.HexNumber, CultureInfo.InvariantCulture));
        var distance = Math.Abs(seen.Red - wanted.Red) + Math.Abs(seen.Green - wanted.Green) + Math.Abs(seen.Blue - wanted.Blue);
        // The summed difference of up to 15 leaves room for rounding and blending, yet is far too
        // small to confuse the colours used here.
        Assert.True(distance <= 15, $"Saw {seen} instead of #{colour}.");
    }

    private static byte[] Tricolour()
    {
        using var bitmap = new SKBitmap(30, 10);
        // Green goes over everything first, then red and blue cover the outer columns, 0 to 9 and
        // 20 to 29, as the right edge of a rectangle is not included.
        bitmap.Erase(SKColors.Lime);
        bitmap.Erase(SKColors.Red, new SKRectI(0, 0, 10, 10));
        bitmap.Erase(SKColors.Blue, new SKRectI(20, 0, 30, 10));
        // PNG loses nothing, so the pure colours survive decoding.
        using var file = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return file.ToArray();
    }
}
