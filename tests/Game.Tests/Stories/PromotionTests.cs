/*
 * Tests how CrossPromotion picks the next game to advertise, either at random by weight or in a
 * fixed rotation whose place is kept in the tracked preferences.
 */
using Engine.Testing;
using Game.Base.Saves;
using Game.Content.Promotion;

namespace Game.Tests.Stories;

public sealed class PromotionTests
{
    [Theory]
    [InlineData(3, 1, 0.75)]
    [InlineData(0, 0, 0.5)]
    [InlineData(0, 2, 0)]
    public void Games_are_drawn_by_weight(int first, int second, double shareOfFirst)
    {
        using var game = GameHarness.StartScene("<scene/>");
        // The null entry and the one that is not enabled, though heaviest, must not be drawn;
        // either would show as a null id. If the weights are all 0, the games share evenly.
        var list = new CrossPromotion { games = [Game("a", first), null, new() { weight = 50 }, Game("b", second)] };

        var drawn = Enumerable.Range(0, 2000).Select(_ => list.GetNextGame(useRandom: true)?.id).ToList();

        Assert.DoesNotContain(null, drawn);
        // For 2000 independent draws the share strays by about 0.011, so 0.04 leaves more than
        // three times that.
        Assert.Equal(shareOfFirst, drawn.Count(id => id == "a") / 2000.0, 0.04);
    }

    [Fact]
    public void The_rotation_goes_round_and_notes_its_place()
    {
        using var game = GameHarness.StartScene("<scene/>");
        var list = new CrossPromotion { games = [Game("a"), Game("b"), Game("c")] };

        var turns = Enumerable.Range(0, 4)
            .Select(_ => list.GetNextGame(useRandom: false)?.id + PlayerPrefsTracked.GetInt(CrossPromotion.SequenceIndexKey));

        Assert.Equal(["a1", "b2", "c3", "a1"], turns.ToList());
    }

    private static GamePromotion Game(string id, int weight = 1) => new() { id = id, weight = weight, enabled = true };
}
