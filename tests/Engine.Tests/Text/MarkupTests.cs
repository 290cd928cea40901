using Engine.Numerics;
using Engine.Text;

namespace Engine.Tests.Text;

public sealed class MarkupTests : TextFixture
{
    [Theory]
    [InlineData("<b>a</b><I>b</I><size=+4>c</size><color=#11223344>d</color><style=\"actor\">e</style>", "abcde")]
    [InlineData("Get 5 <sprite=0>", "Get 5 \uFFFC")]
    [InlineData("<b>never closed </i>", "never closed ")]
    [InlineData("1 < 2 <b>and</b> 3 > 2 <3", "1 < 2 and 3 > 2 <3")]
    [InlineData("<PLAYER> <> <b=1> <color=beige> <size=big> <size=> <size=NaN> <sprite=99> <style=x> <b", null)]
    public void Known_tags_vanish_and_the_rest_shows(string text, string? shown) => Assert.Equal(shown ?? text, RichText.Strip(text));

    [Fact]
    public void Tags_nest_and_end_in_any_order()
    {
        var layout = Lay("<color=yellow>a<b>b<color=blue><size=200%>c</color>d</color></b>e</size><i>f");

        Colour? yellow = Colour.FromHex("#FFD257"), blue = Colour.FromHex("#1C5FA8");
        Assert.Equal([yellow, yellow, blue, yellow, null, null], Enumerable.Range(0, 6).Select(layout.ColourAt));
        Assert.Equal(
            [("barlow-500", 50f), ("barlow-700", 50f), ("barlow-700", 100f), ("barlow-500", 100f), ("barlow-500-italic", 50f)],
            layout.Runs.ToArray().Select(run => (run.Font!.Name, run.Size)));
        Assert.Equal(120, layout.Extent.Y, 0.01);
    }

    [Theory]
    [InlineData("<size=900><b>Ann</b>")]
    [InlineData("<<b>b>\\n<sprite=0>")]
    public void What_a_player_typed_shows_as_typed(string typed)
    {
        var escaped = RichText.Escape(typed);

        Assert.Equal($"Hi {typed}!", RichText.Strip($"Hi <b>{escaped}</b>!"));
        Assert.Equal(escaped, RichText.Escape(escaped));
        Assert.Equal(typed, LinesOf(Lay(typed, Body with { Markup = false })));
    }

    [Theory]
    [InlineData("#FFD257", "#FFF4E3", "#0C171B")]
    [InlineData("#1C5FA8", "#12232A", "#FFF4E3")]
    [InlineData("#FFD257", "#12232A", null)]
    [InlineData("#1C5FA8", "#FFDCC4", null)]
    public void A_word_that_is_hard_to_read_gets_the_plate_that_shows_it(string word, string backdrop, string? plate) =>
        Assert.Equal(plate is null ? null : Colour.FromHex(plate), Contrast.PlateFor(Colour.FromHex(word), Colour.FromHex(backdrop)));

    [Theory]
    [InlineData("(<color=yellow>Jack</color>)", 1, 5)]
    [InlineData("،<color=yellow>جاك</color>،", 1, 4)]
    public void Neighbours_step_aside_for_a_plate(string text, int wordStart, int wordEnd)
    {
        var onPaper = Body with { Align = TextAlign.Left, Backdrop = Colour.FromHex("#FFF4E3") };
        var (bare, plated) = (Lay(text, onPaper with { Backdrop = Colour.Black }), Lay(text, onPaper));

        var shifts = plated.Glyphs
            .ToArray()
            .Zip(bare.Glyphs.ToArray(), (moved, first) => (moved.Character, By: MathF.Round(moved.Position.X - first.Position.X)));

        Assert.Equal([0, 16], shifts.Where(glyph => glyph.Character < wordStart || glyph.Character >= wordEnd).Select(glyph => glyph.By));
        Assert.All(shifts.Where(glyph => glyph.Character >= wordStart && glyph.Character < wordEnd), glyph => Assert.Equal(8, glyph.By));
    }
}
