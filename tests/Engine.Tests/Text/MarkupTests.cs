/*
 * Checks the markup of rich texts: which tags are taken out, how they nest, how typed text is
 * escaped, and how a marked colour is adapted to its backdrop. RichText is tested on bare strings,
 * while colours, fonts and sizes are read from a finished layout made by Lay.
 */
using Engine.Numerics;
using Engine.Text;

namespace Engine.Tests.Text;

public sealed class MarkupTests : TextFixture
{
    /// <summary>
    /// A null stands for "unchanged": unknown names and known tags with unusable values stay
    /// visible as text. A sprite leaves one U+FFFC in its place.
    /// </summary>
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
        // Runs part where font or size changes, not at a colour, so c and d share the third run.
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
    [InlineData("#FFD257", "#FFF4E3", false)]
    [InlineData("#330D2F", "#12232A", false)]
    [InlineData("#FFD257", "#12232A", true)]
    [InlineData("#1C5FA8", "#FFDCC4", true)]
    public void A_word_that_is_hard_to_read_keeps_its_hue_in_a_tone_that_shows(string word, string backdrop, bool stays)
    {
        var (written, page) = (Colour.FromHex(word), Colour.FromHex(backdrop));

        var drawn = Lay($"<color={word}>Jack</color>", Body with { Backdrop = page }).Shaped.Marked.LookAt(0).Colour.GetValueOrDefault();

        Assert.Equal(stays, drawn == written);
        // 21 is the highest ratio there is. A changed colour must reach 4.5 but stay below 6, so
        // it moves no further than needed.
        Assert.InRange(Contrast.Ratio(drawn, page), 4.5f, stays ? 21f : 6f);
        Assert.Equal(HueOf(written), HueOf(drawn), 1f);

        static float HueOf(Colour colour) => new SkiaSharp.SKColorF(colour.R, colour.G, colour.B).Hue;
    }
}
