using System.Text.Json;

namespace Simulation.Companion;

/// <summary>All that she needs for an answer. It takes some 25 MB, so it is read when she is first spoken to.</summary>
/// <param name="Book">What she can say.</param>
/// <param name="Learned">What she has learned from examples.</param>
/// <param name="Model">Tells what a message means.</param>
public sealed record Mind(ReplyBook Book, Understanding Learned, GistModel Model)
{
    /// <param name="find">Gives the place on disk of a file that the content build serves, or null.</param>
    public static Mind? Load(Func<string, string?> find)
    {
        if (find(ReplyBook.ServedAt) is not { } book || find(Understanding.ServedAt) is not { } learned || find(GistModel.ServedAt) is not { } model)
        {
            return null;
        }

        using var weights = File.OpenRead(model);
        return new Mind(Read<ReplyBook>(book), Read<Understanding>(learned), new GistModel(weights));
    }

    /// <summary>What was said, and what it means.</summary>
    public Utterance Hear(string message)
    {
        var heard = new Utterance(message, Book);
        heard.Gist = new(heard, Book, Model);
        return heard;
    }

    /// <summary>Takes out the sayings that only sound grave.</summary>
    public void SeeThroughSayings(Utterance message)
    {
        if (message.CrossOut(Book.Harmless))
        {
            message.Gist = new(message, Book, Model);
        }
    }

    /// <summary>Piece by piece: read whole, such files would leave 60 MB of buffers in the runtime's pool.</summary>
    private static T Read<T>(string path) where T : new()
    {
        using var file = File.OpenRead(path);
        return (T?)JsonSerializer.Deserialize(file, typeof(T), MindJson.Default) ?? new();
    }
}
