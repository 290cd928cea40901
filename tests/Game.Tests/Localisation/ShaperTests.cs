/*
 * Text is rearranged for scripts that are not drawn in the order they are stored, and these tests
 * pin the exact output of that work. Hindi goes through DevanagariShaper, Arabic through
 * RtlTextFixer in one way for plain labels and another for rich ones. The reordered string stays
 * tied to its logical source, which TextOrigin.Of gives back. The last tests cover how a language
 * code decides the direction and which kerning offsets are taken out of a font.
 */
using System.Globalization;
using Engine.Languages;
using Engine.Testing;
using Engine.Text;
using Game.Localisation;

namespace Game.Tests.Localisation;

public sealed class ShaperTests
{
    /// <summary>
    /// The vowel sign 093F is drawn before its syllable, and a leading 0930 094D after the
    /// consonant: 0930 094D 0915 093F 0902 becomes 093F 0915 0930 094D 0902. A joiner 200D behind
    /// 0930 094D keeps that pair in place, and of a doubled 093F just one is left.
    /// </summary>
    [Theory]
    [InlineData("0915 093F", "093F 0915")]
    [InlineData("0930 094D 0915", "0915 0930 094D")]
    [InlineData("0930 094D 0915 093F 0902", "093F 0915 0930 094D 0902")]
    [InlineData("0938 094D 0924 094D 0930 093F", "093F 0938 094D 0924 094D 0930")]
    [InlineData("0915 093C 093F", "093F 0915 093C")]
    [InlineData("0915 094D 200D 0937 093F", "093F 0915 094D 200D 0937")]
    [InlineData("0915 093F 093F 0020 0915 094D", "093F 0915 0020 0915 094D")]
    [InlineData("0930 094D 200D 092F 093F", "093F 0930 094D 200D 092F")]
    [InlineData("0915 094D 0930 093E", "0915 094D 0930 093E")]
    public void Hindi_syllables_come_in_visual_order_and_remember_the_logical_one(string logical, string visual)
    {
        using var game = GameHarness.Start();
        var text = Units(logical);

        var ordered = DevanagariShaper.Reorder(text, null);

        Assert.Equal(Units(visual), ordered);
        // The very same string object has to come back, also for the last row, where the order
        // does not change.
        Assert.Same(text, TextOrigin.Of(ordered));
    }

    /// <summary>
    /// Joined forms are written out in reverse for a label that draws from left to right. The four
    /// letters of the second row become three, since lam and alef merge into FEFC; Latin words,
    /// digits, tags and spaces stay where they are.
    /// </summary>
    [Theory]
    [InlineData("باب", "\uFE8F\uFE8E\uFE91")]
    [InlineData("سلام", "\uFEE1\uFEFC\uFEB3")]
    [InlineData("Bo <b>يد</b> 12", "Bo <b>\uFEAA\uFEF3</b> 12")]
    [InlineData("يد ١٢ يد  Bo", "\uFEAA\uFEF3 ١٢ \uFEAA\uFEF3  Bo")]
    public void A_plain_label_gets_only_its_Arabic_words_joined_and_turned(string text, string shaped)
    {
        using var game = GameHarness.Start();
        // With no right-to-left language selected the text comes back untouched, as the same
        // object.
        Assert.Same(text, RtlTextFixer.ForLegacyText(text));

        Locales.Selected = Locale.Parse("ar-EG");

        Assert.Equal(shaped, RtlTextFixer.ForLegacyText(text));
        Assert.Same(text, TextOrigin.Of(RtlTextFixer.ForLegacyText(text)));
    }

    /// <summary>The first letter is drawn at the right.</summary>
    [Theory]
    [InlineData("<b>يد</b>\\n12", "<b>\uFEF3\uFEAA</b>\n21")]
    [InlineData("ي<b>د</b>", "\uFEF3<b>\uFEAA</b>")]
    [InlineData("يد Wren & Juno 2", "\uFEF3\uFEAA 2 onuJ & nerW")]
    [InlineData("Wren <b>Juno يد</b>", "<b>onuJ</b> nerW<b> \uFEF3\uFEAA</b>")]
    [InlineData("12:30 & 5kg", "03:21 & gk5")]
    [InlineData("يد \uFFFC", "\uFEF3\uFEAA \uFFFC")]
    [InlineData("Bo <color=red><sprite=3>يد</color>", "oB <color=red><sprite=3>\uFEF3\uFEAA</color>")]
    public void A_rich_label_gets_words_in_reading_order_with_their_own_tags(string text, string shaped)
    {
        using var game = GameHarness.Start();

        // The output is for a label that runs from right to left, so Arabic keeps its order and
        // Latin is reversed: "Wren & Juno 2" turns into "2 onuJ & nerW" and reads normally once
        // drawn. Tags are not reversed, but still enclose the same letters.
        var made = new RtlTextFixer.RtlPreprocessor().PreprocessText(text);

        Assert.Equal(shaped, made);
        // The first row holds a backslash and an n, which become a real line break; the remembered
        // source has that break too, so equality is asked for and not the same object.
        Assert.Equal(text.Replace("\\n", "\n", StringComparison.Ordinal), TextOrigin.Of(made));
    }

    /// <summary>
    /// Case does not matter, and the whole part before the hyphen counts: "arn" merely begins like
    /// Arabic, and "-ar" has nothing before its hyphen.
    /// </summary>
    [Theory]
    [InlineData("AR", true)]
    [InlineData("fa-IR", true)]
    [InlineData("arn", false)]
    [InlineData("-ar", false)]
    public void The_language_before_the_hyphen_decides_the_direction(string code, bool isRtl) =>
        Assert.Equal(isRtl, RtlTextFixer.IsRtl(Locale.Parse(code)));

    [Theory]
    [InlineData(-5f, -5f, 0f)]
    [InlineData(4.9995f, 5f, 0f)]
    [InlineData(3f, -5f, 3f)]
    [InlineData(2f, 5f, 2f)]
    public void A_kerning_offset_goes_only_where_it_doubles_the_advance(float placement, float advance, float left)
    {
        using var game = GameHarness.Start();
        var font = new Font(new("none.ttf", () => Stream.Null));
        // The first glyph's offset is cleared when it equals the advance within a small tolerance,
        // so 4.9995 against 5 becomes 0, while 3 against -5 stays. The second glyph has 7 and 7
        // and must still keep its offset.
        font.PairAdjustments.Add(new PairAdjustment(new GlyphAdjustment(1, placement, 0, advance, 0), new GlyphAdjustment(2, 7, 0, 7, 0)));
        // The pair was added by hand, so the font has to read its pairs again before the
        // correction and the lookup can see it.
        font.RereadPairAdjustments();

        LanguageFontMap.SetDefault(font);

        Assert.Equal((left, 7f), (font.FindPairAdjustment(1, 2)?.First.XPlacement, font.FindPairAdjustment(1, 2)?.Second.XPlacement));
    }

    /// <summary>
    /// Turns "0915 093F" into a string of two characters, one UTF-16 unit for each hexadecimal
    /// number, so that the rows can be read without the script.
    /// </summary>
    private static string Units(string hex) =>
        string.Concat(hex.Split(' ').Select(unit => (char)int.Parse(unit, NumberStyles.HexNumber, CultureInfo.InvariantCulture)));
}
