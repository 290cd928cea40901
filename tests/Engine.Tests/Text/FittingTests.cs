/*
 * Checks how a text layout fits text into a box: where lines break, when the size shrinks, and
 * where the caret stands. Expected widths come from laying out a sample first and taking its
 * extent, so few cases depend on the measures of a font. Lay and LinesOf from TextFixture do the
 * layout and turn its lines into one string with bars between them. The last test feeds random
 * mixtures through the same path and asks only for finite, in-range results.
 */
using Engine.Text;

namespace Engine.Tests.Text;

public sealed class FittingTests : TextFixture
{
    /// <summary>
    /// The second text sets the width: the paragraph gets the room that sample takes, plus 1
    /// against rounding. A line feed, a carriage return with line feed and a written backslash-n
    /// each break once, and a break at the end leaves an empty last line.
    /// </summary>
    [Theory]
    [InlineData("one two three four", "three four", "one two|three four")]
    [InlineData("a well-known face", "known face", "a well-|known face")]
    [InlineData("pay 20\u00A0gems now", "20 gems n", "pay|20\u00A0gems|now")]
    [InlineData("oh (really)? yes", "oh (really)", "oh|(really)?|yes")]
    [InlineData("one\n\ntwo\r\nsix\\nten\n", "wide enough", "one||two|six|ten|")]
    [InlineData("สวัสดีครับยินดีต้อนรับ", "สวัสดีครับยิน", "สวัสดีครับ|ยินดีต้อนรับ")]
    [InlineData("واحد اثنان ثلاثة", "واحد اثنان ثل", "واحد اثنان|ثلاثة")]
    [InlineData("mmmmmmmmmm", "mmmm", "mmmm|mmmm|mm")]
    [InlineData("👨‍👩‍👧👨‍👩‍👧", "", "👨‍👩‍👧|👨‍👩‍👧")]
    public void Lines_break_where_a_reader_expects(string text, string asWideAs, string lines) =>
        Assert.Equal(lines, LinesOf(Lay(text, width: Lay(asWideAs).Extent.X + 1)));

    [Fact]
    public void A_centred_paragraph_leaves_no_word_alone_on_its_last_line()
    {
        const string Hint = "Each one you bump costs a parcel";
        // One unit too narrow for the whole hint, so exactly the last word has to move when lines
        // are filled greedily.
        var width = Lay(Hint).Extent.X - 1;

        Assert.Equal("Each one you bump costs a|parcel", LinesOf(Lay(Hint, width: width)));
        Assert.Equal("Each one you bump|costs a parcel", LinesOf(Lay(Hint, Body with { Align = TextAlign.Centre }, width)));
    }

    [Fact]
    public void A_long_word_shrinks_a_paragraph_only_when_that_keeps_it_whole()
    {
        var word = Lay("Donaudampfschiff").Extent.X;

        // At 0.8 of the word's width, size 50 becomes 40 and the word stays whole. At 0.6 it would
        // need 30, so the size stays 50 and the word is split, giving "Das" and two pieces.
        var shrunk = Lay("Das Donaudampfschiff", width: word * 0.8f);
        var parted = Lay("Das Donaudampfschiff", width: word * 0.6f);

        Assert.Equal("Das|Donaudampfschiff", LinesOf(shrunk));
        Assert.Equal(40, shrunk.FontSize, 0.01);
        Assert.Equal((50, 3), (parted.FontSize, parted.Lines.Length));
    }

    /// <summary>
    /// The size follows the share down to 35: 0.8 gives 40 on one line, but 0.65 would need 32.5,
    /// so the caption stays at 35 and takes a second line.
    /// </summary>
    [Theory]
    [InlineData(1.0f, 50, "Collect the reward for day five")]
    [InlineData(0.8f, 40, "Collect the reward for day five")]
    [InlineData(0.65f, 35, "Collect the reward|for day five")]
    [InlineData(0.3f, 35, "Collect the|reward for|day five")]
    public void A_caption_shrinks_then_takes_even_lines_then_asks_for_room(float share, float size, string lines)
    {
        const string Caption = "Collect the reward for day five";
        var width = Lay(Caption).Extent.X * share;

        var layout = Lay(Caption, Body with { Fit = TextFit.Line }, width, height: 60);

        Assert.Equal(lines, LinesOf(layout));
        Assert.Equal(size, layout.FontSize, 0.01);
        // The height asked for may exceed the 60 that was given: three lines at 35 need 3 * 35 *
        // 1.2 = 126.
        Assert.Equal(layout.Lines.Length * size * 1.2f, layout.Measure(width).Y, 0.01);
    }

    [Fact]
    public void Auto_size_takes_the_largest_size_that_fits_whatever_came_before()
    {
        const string Text = "Rent is due on Friday and the scooter needs petrol";
        var format = Body with { Size = 90, MinSize = 20, Fit = TextFit.Box };
        var layout = Lay(Text, format, 60, 20);
        Assert.Equal(20, layout.FontSize);

        // The same layout is arranged again after it had shrunk to 20, so a size kept from the
        // first box would show here.
        layout.Arrange(new Vector2(400, 200));

        Assert.InRange(layout.FontSize, 21, 89);
        Assert.True(layout.Extent is { X: <= 400, Y: <= 200 });
        // One size larger overflows the height at the same width, which proves the chosen size is
        // the largest in steps of 1.
        Assert.True(Lay(Text, Body with { Size = layout.FontSize + 1 }, 400).Extent.Y > 200);
        Assert.Equal(90, Lay("Go", format, 400, 200).FontSize);
    }

    [Theory]
    [InlineData("Written to be read for an hour on a late bus, and still be kind.")]
    [InlineData("أنت متأخر مرة أخرى، والطلب ما زال ينتظر عند الباب")]
    public void A_box_of_the_measured_size_keeps_the_measured_lines(string text)
    {
        // Tries 36 widths, from 200 to 1495. The measured width is handed back as the limit, and
        // rounding it down would push a word onto another line.
        for (var limit = 200f; limit < 1500; limit += 37)
        {
            var loose = Lay(text, width: limit);

            Assert.Equal(LinesOf(loose), LinesOf(Lay(text, width: loose.Measure(limit).X)));
        }
    }

    [Fact]
    public void The_caret_is_found_again_by_its_place()
    {
        const string Text = "fie\u0301👩🏽‍🚀 x\nשלום";
        var layout = Lay(Text, Body with { Markup = false }, 600);
        // Index 3 lies before the accent of é and 5 to 10 lie inside the astronaut, so no caret is
        // asked for there. The Hebrew line begins at 14, at the right edge, and its carets move
        // left.
        int[] betweenCharacters = [0, 1, 2, 4, 11, 12, 13, 14, 15, 16, 17, 18];

        Assert.Equal(betweenCharacters, betweenCharacters.Select(index => layout.IndexAt(layout.CaretAt(index).Centre)));
        Assert.Equal(600, layout.CaretAt(14).X, 0.01);
        Assert.True(layout.CaretAt(18).X < layout.CaretAt(17).X);
    }

    [Fact]
    public void The_caret_has_a_place_in_an_empty_text_and_behind_a_blank()
    {
        // A caret has no width; its height is one line, 1.2 * 50 = 60.
        Assert.Equal(new Numerics.Rect(300, 0, 0, 1.2f * 50), Lay("", Body with { Align = TextAlign.Centre }, 600).CaretAt(0));
        Assert.True(Lay("a ").CaretAt(2).X > Lay("a ").CaretAt(1).X);
        Assert.True(Lay("אב ").CaretAt(3).X < Lay("אב ").CaretAt(2).X);
    }

    [Fact]
    public void No_jumble_of_scripts_tags_and_broken_pairs_upsets_the_layout()
    {
        string[] parts =
        [
            "a", "fi", " ", "\n", "ß", "لا", "ّ", "א", "कि", "्", "ำ", "👩", "\u200D", "\uFE0F", "\uD83D", "\u0301", "\u202E", "\0",
            "<b>", "</b>", "<size=9>", "<sprite=0>", "<color=blue>", "</color>", "<", "\\",
        ];
        // The fixed seed makes a failing round repeatable. The backdrop brings the colour tags
        // into the contrast adjustment as well.
        var (dice, onDark) = (new Random(5), Body with { Backdrop = Numerics.Colour.Black });
        for (var round = 0; round < 2000; round++)
        {
            var text = string.Concat(dice.GetItems(parts, dice.Next(10)));
            var format = onDark with { Fit = (TextFit)dice.Next(4), FontStyle = (FontStyle)dice.Next(8), RightToLeft = dice.Next(4) == 0 };

            var layout = Lay(text, format, dice.Next(200), dice.Next(200));

            // Indices inside a character are tried too, so the index found need not be the one
            // asked for; it must only lie within the text.
            Assert.All(Enumerable.Range(0, text.Length + 1), index =>
            {
                Assert.True(float.IsFinite(layout.CaretAt(index).X));
                Assert.InRange(layout.IndexAt(layout.CaretAt(index).Centre), 0, text.Length);
            });
        }
    }
}
