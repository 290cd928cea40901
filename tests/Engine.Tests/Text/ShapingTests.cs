/*
 * Compares the layout's glyphs with those of a plain HarfBuzz call and checks order, direction,
 * fallbacks and font features across scripts. ShapeDirectly gives the expected glyphs and their
 * places from the same font file; Lay gives the actual ones. Where places matter, both are brought
 * to a common origin on the baseline. Other tests compare two layouts with each other, so that one
 * difference in the format stands out.
 */
using Engine.Languages;
using Engine.Loading;
using Engine.Text;
using Hb = HarfBuzzSharp;

namespace Engine.Tests.Text;

public sealed class ShapingTests : TextFixture
{
    /// <summary>
    /// The named font must hold every character of its sentence, or the check for glyph 0 fails.
    /// The Vietnamese row ends in separate combining marks, which have to be placed on their
    /// letter.
    /// </summary>
    public static TheoryData<string, string> Sentences => new()
    {
        { "barlow-500", "Größere Überraschung für die Fahrt: AVATAR, offiziell" },
        { "barlow-500", "Zażółć gęślą jaźń" },
        { "barlow-500", "Tiếng Việt được viết tổ hợp: Vie\u0323\u0302t" },
        { "rubik-400", "Съешь ещё этих булок" },
        { "arabic-500", "استُعيدت الصحة، لا إله في السَّلام" },
        { "rubik-400", "שָׁלוֹם, מה (באמת) שלומך?" },
        { "devanagari-500", "किताब कर्म क्षत्रिय श्री हिन्दी" },
        { "thai-500", "น้ำที่ป่าใหญ่กำลังไหล" },
        { "emoji", "👩🏽‍🚀👨‍👩‍👧🇵🇹❤️1️⃣" },
    };

    [Theory]
    [MemberData(nameof(Sentences))]
    public void Glyphs_and_their_places_equal_a_direct_shaper_call(string font, string text)
    {
        var layout = Lay(text, Body with { Font = FontNamed(font), Align = TextAlign.Left });

        // The size is read from the run and not from the format, so the comparison holds at
        // whatever size the layout has set the font.
        var expected = ShapeDirectly(font, text, layout.Runs[0].Size);
        Assert.DoesNotContain(expected, glyph => glyph.Id == 0);
        Assert.Equal(expected.Select(glyph => glyph.Id), GlyphsOf(layout));
        Assert.All(expected.Index(), item =>
            Assert.True(
                Vector2.Distance(item.Item.Place, layout.Glyphs[item.Index].Position - new Vector2(0, layout.Lines[0].Baseline)) < 0.05f));
    }

    [Theory]
    [MemberData(nameof(Sentences))]
    public void Words_reached_through_fallbacks_are_shaped_whole(string font, string text)
    {
        // Punctuation is cut off because the body font may supply it, which would part a word
        // between two fonts. Size 1 is enough for the direct call, as only ids are compared.
        var words = text.Split([' ', ',', '(', ')', '?', ':'], StringSplitOptions.RemoveEmptyEntries);

        Assert.All(words, word => Assert.Equal(ShapeDirectly(font, word, 1).Select(glyph => glyph.Id), GlyphsOf(Lay(word))));
    }

    [Theory]
    [InlineData("Ask אבג דהו today", false, "Ask |דהו| |אבג| today")]
    [InlineData("אבג דהו Bo 25!", false, "!|Bo 25| |דהו| |אבג")]
    [InlineData("مرحبا 120 نقطة", false, "نقطة| |120| |مرحبا")]
    [InlineData("Okay!", true, "!|Okay")]
    public void Mixed_lines_stand_in_reading_order(string text, bool forced, string runsFromTheLeft)
    {
        var layout = Lay(text, Body with { RightToLeft = forced });

        var runs = layout.Runs.ToArray().Select(run => text[run.Start..run.End]);
        // Bars only mark the runs for the reader and are removed. Each run yields its text in
        // logical order, so Hebrew words swap places while their letters stay as typed.
        Assert.Equal(runsFromTheLeft.Replace("|", "", StringComparison.Ordinal), string.Concat(runs));
    }

    [Fact]
    public void Each_paragraph_starts_at_its_own_side()
    {
        var lines = Lay("Hello\nשלום", width: 600).Lines;

        Assert.Equal(0, lines[0].Box.X);
        Assert.Equal(600, lines[1].Box.Max.X, 0.01);
    }

    [Fact]
    public void Colour_and_letter_spacing_leave_Arabic_joined()
    {
        var plain = Lay("متابعة");

        // Neither a colour change inside the word nor the spacing may alter a glyph, as either
        // would tear the joined letters. Latin does get the spacing: 9 after each of two letters
        // makes 18.
        Assert.Equal(plain.Glyphs.ToArray(), Lay("مت<color=red>اب</color>عة", Body with { LetterSpacing = 9 }).Glyphs.ToArray());
        Assert.Equal(Lay("Go").Extent.Y * 1.15f, plain.Extent.Y, 0.01);
        Assert.Equal(Lay("Go").Extent.X + 18, Lay("Go", Body with { LetterSpacing = 9 }).Extent.X, 0.01);
    }

    [Fact]
    public void Features_come_besides_the_scripts_own()
    {
        var tabular = Body with { Features = "tnum" };

        Assert.NotEqual(Lay("111").Extent.X, Lay("000").Extent.X);
        Assert.Equal(Lay("111", tabular).Extent.X, Lay("000", tabular).Extent.X, 0.01);
        // Naming features must add to those the script needs; replacing them would lose the Hindi
        // conjuncts.
        Assert.Equal(GlyphsOf(Lay("क्षत्रिय")), GlyphsOf(Lay("क्षत्रिय", Body with { Features = "liga mark mkmk" })));
    }

    [Fact]
    public void What_no_font_holds_is_a_box_until_a_fallback_is_added()
    {
        // The fixture's fallbacks would supply the Thai letter, so they are removed before the
        // first layout.
        Fonts.ProjectFallbacks = null;
        var (font, layout) = (FontNamed("barlow-500"), Lay("aก"));
        Assert.False(font.HasAll("aก"));
        Assert.Equal(0, layout.Glyphs[1].Id);

        font.Fallbacks.Add(FontNamed("thai-700"));
        Fonts.ProjectFallbacks = [FontNamed("thai-500")];
        // Set and Arrange run again on the same layout so that it picks up the new fallbacks. The
        // font's own list wins over the project's, hence thai-700.
        layout.Set("aก", Body);
        layout.Arrange(new Vector2(5000));

        Assert.True(font.HasAll("aก"));
        Assert.False(font.HasAll("aก", withFallbacks: false));
        Assert.Equal(["barlow-500", "thai-700"], layout.Runs.ToArray().Select(run => run.Font?.Name));
    }

    /// <summary>
    /// Capitals can lengthen a text: ß becomes SS, turning 15 characters into 16. Turkish keeps
    /// dotted and dotless i apart.
    /// </summary>
    [Theory]
    [InlineData("de", "Straße für dich", "STRASSE FÜR DICH")]
    [InlineData("tr", "ileri ılık", "İLERİ ILIK")]
    public void Capitals_follow_the_language(string code, string text, string shown) =>
        Assert.Equal(shown, LinesOf(Lay(text, Body with { FontStyle = FontStyle.Capitals, Culture = Locale.Parse(code).Culture })));

    private static List<(ushort Id, Vector2 Place)> ShapeDirectly(string name, string text, float size)
    {
        using var blob = Hb.Blob.FromStream(new MemoryStream(Assets.Find($"fonts/{name}")!.ReadAllBytes()));
        using var face = new Hb.Face(blob, 0);
        using var font = new Hb.Font(face);
        using var buffer = new Hb.Buffer();
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        font.Shape(buffer);

        var (glyphs, pen) = (new List<(ushort, Vector2)>(), 0);
        foreach (var (glyph, place) in buffer.GlyphInfos.Zip(buffer.GlyphPositions))
        {
            // HarfBuzz counts in font units with y upwards, so the place is scaled by size /
            // UnitsPerEm and y is negated. Offsets move one glyph only; the pen goes on by the
            // advance.
            glyphs.Add(((ushort)glyph.Codepoint, new Vector2(pen + place.XOffset, -place.YOffset) * size / face.UnitsPerEm));
            pen += place.XAdvance;
        }

        return glyphs;
    }
}
