using System.Text.Json;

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

    /// <summary>What both together must have in favour of distress. Tried on 200 messages with and 2,100 without it.</summary>
    private const float Agreement = 1f;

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

        return whole.Grave < Doubtful ? whole : whole with { Grave = Likelihood.Of(((Likelihood.SignsOf(whole.Grave) + Taste.OfConcern(earlier, herLast, text)) / 2f) - Agreement) };
    }

    /// <summary>Piece by piece: read whole, such files would leave 60 MB of buffers in the runtime's pool.</summary>
    private static T Read<T>(string path) where T : new()
    {
        using var file = File.OpenRead(path);
        return (T?)JsonSerializer.Deserialize(file, typeof(T), MindJson.Default) ?? new();
    }
}
