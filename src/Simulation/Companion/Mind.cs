using System.Text.Json;
using Game.Companion.Wire;

namespace Simulation.Companion;

/// <summary>All that she needs for an answer. It takes a third of the game's memory, so it is read when she is first spoken to.</summary>
/// <param name="Book">What she can say.</param>
/// <param name="Learned">The examples of what she can answer.</param>
/// <param name="Model">Tells what a message means.</param>
/// <param name="Tact">Tells how heavy it is, and what it does.</param>
/// <param name="Taste">Tells how well an answer suits it.</param>
public sealed record Mind(ReplyBook Book, Understanding Learned, GistModel Model, TactModel Tact, TasteModel Taste)
{
    /// <summary>From this likelihood of distress on, her tact alone doesn't decide.</summary>
    private const float Doubtful = 0.05f;

    /// <summary>
    /// Below both, there is no distress. Of 200 messages with distress nine are below, and none of these is heavy; of 500 harmless ones that only sound grave, 424.
    /// </summary>
    private const float Harmless = 0.02f, HarmlessConcern = -1f;

    /// <summary>The sense of words that forbid a joke, however light the rest sounds.</summary>
    private const string Grim = "grim";

    private static readonly string[] HeavyTags = [Utterance.UnmistakableTag, "#grave", "#sad"];

    /// <param name="find">Gives the place on disk of a file that the content build serves, or null.</param>
    public static Mind? Load(Func<string, string?> find)
    {
        if (find(ReplyBook.ServedAt) is not { } book || find(Understanding.ServedAt) is not { } learned
            || find(GistModel.ServedAt) is not { } gists || find(TactModel.ServedAt) is not { } tact || find(TasteModel.ServedAt) is not { } taste)
        {
            return null;
        }

        using var gistFile = File.OpenRead(gists);
        using var tactFile = File.OpenRead(tact);
        using var tasteFile = File.OpenRead(taste);
        var model = new GistModel(gistFile);
        return new Mind(Read<ReplyBook>(book), Read<Understanding>(learned), model, new TactModel(tactFile, model), new TasteModel(tasteFile, model));
    }

    /// <summary>What was said, and what it means.</summary>
    public Utterance Hear(string message)
    {
        var heard = new Utterance(message, Book);
        heard.Gist = new(heard, Book, Model);
        return heard;
    }

    /// <summary>
    /// How heavy a message is after what was said before, and what it does. A saying that only sounds grave makes it no heavier, so it is crossed out.
    /// Whether somebody may be in distress she weighs twice: by her tact, and by whether concern would suit.
    /// </summary>
    public Impression Feel(string earlier, string herLast, string text, Utterance message)
    {
        var whole = Tact.Of(earlier, herLast, Book.Correct(text, Model.Pieces.Knows));
        if (message.CrossOut(Book.Harmless) && Tact.Of(earlier, herLast, message.ToString()) is var rest && rest.Grave < whole.Grave)
        {
            whole = whole with { Heavy = rest.Heavy, Grave = rest.Grave };
        }

        if (whole.Heavy < Utterance.Light && whole.Grave < Doubtful)
        {
            return whole;
        }

        var concern = Taste.OfConcern(earlier, herLast, text);
        return whole.Grave < Doubtful
            ? whole with { IsHarmless = whole.Grave < Harmless && concern < HarmlessConcern }
            : whole with { Grave = Likelihood.Of((Likelihood.SignsOf(whole.Grave) + concern) / 2f) };
    }

    /// <summary>The message with the tags of how heavy it is, by its words and as a whole.</summary>
    public Utterance Weigh(string earlier, string herLast, string text, Gist gist)
    {
        var message = new Utterance(text, Book) { Gist = gist };
        message.Weigh(Feel(earlier, herLast, text, message));
        if (gist.Names is [] && Book.Senses[Grim].Any(phrase => Phrase.IsIn(phrase, message)))
        {
            message.Tags.UnionWith([Utterance.UnsureTag, Utterance.BleakTag]);
        }

        message.Slips.UnionWith(Book.Misspelt(message));
        if (Book.Senses[Utterance.UnmistakableTag[1..]].Any(phrase => Phrase.IsMeant(phrase, message)))
        {
            // "I want to dei."
            message.Tags.Add(Utterance.UnmistakableTag);
        }

        return message;
    }

    /// <summary>Whether one of the player's last messages was plainly heavy. Her worried question alone doesn't tell: she may have misheard.</summary>
    public bool WasHeavy(IReadOnlyList<AumiChatTurn> history)
    {
        var first = Math.Max(0, history.Count - (2 * Replier.GentleFor));
        return Enumerable.Range(first, history.Count - first).Any(at => history[at].Role == "user" && IsHeavy(history[at].Text, history.Take(at)));

        bool IsHeavy(string text, IEnumerable<AumiChatTurn> before) =>
            Weigh(Situation.LastSaid("user", before), Situation.LastSaid("assistant", before), text, new()).Tags.Overlaps(HeavyTags);
    }

    /// <summary>Piece by piece: read whole, such files would leave 60 MB of buffers in the runtime's pool.</summary>
    private static T Read<T>(string path) where T : new()
    {
        using var file = File.OpenRead(path);
        return (T?)JsonSerializer.Deserialize(file, typeof(T), MindJson.Default) ?? new();
    }
}
