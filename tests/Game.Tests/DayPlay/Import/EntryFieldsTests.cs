/*
 * Pins down how a price and a voice address are read from an entry's text fields, including odd
 * spellings and broken values.
 */
using Engine.Conversations;
using Game.DayPlay.Import;

namespace Game.Tests.DayPlay.Import;

public sealed class EntryFieldsTests
{
    /// <summary>
    /// A fraction is no whole number and gives 0. The smallest int has no positive counterpart, so
    /// its price stops at int.MaxValue.
    /// </summary>
    [Theory]
    [InlineData("True", "-40", true, 40)]
    [InlineData("true", null, true, 0)]
    [InlineData("true", "-2.5", true, 0)]
    [InlineData("true", "-2147483648", true, int.MaxValue)]
    [InlineData("yes", "-40", false, 40)]
    [InlineData("1", "40", false, 40)]
    public void A_price_is_the_size_of_the_stat_change_and_only_the_word_true_asks_for_it(
        string flag, string? change, bool isPaid, int price)
    {
        // Without a change, a field titled Cash stands in; its 7 must not be found, since titles
        // are case-sensitive.
        var entry = new DialogueEntry { Fields = [new("PAID_BY_CASH", flag), new(change is null ? "Cash" : "CASH", change ?? "-7")] };

        Assert.Equal((isPaid, price), (entry.IsPaidBy("CASH"), entry.PriceIn("CASH")));
    }

    /// <summary>
    /// The key wins over the sequence, and AudioWait over an earlier Audio. Just an upper-case VO
    /// prefix is lowered.
    /// </summary>
    [Theory]
    [InlineData("VO/Day2/x", "Audio(other)", "vo/Day2/x")]
    [InlineData("Vo/Day2/x", "", "Vo/Day2/x")]
    [InlineData("", "Audio(first); audiowait( VO/Day3/line7 , Speaker)", "vo/Day3/line7")]
    [InlineData("", "Delay(1); Audio(to the end", "to the end")]
    [InlineData("", "Delay(1)", "")]
    public void The_voice_comes_from_the_key_or_else_the_sequence(string key, string sequence, string address) =>
        Assert.Equal(address, new DialogueEntry { Fields = [new("VOKey", key), new("Sequence", sequence)] }.VoiceAddress());
}
