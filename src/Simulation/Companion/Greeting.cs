namespace Simulation.Companion;

/// <param name="Chapter">The player's day.</param>
/// <param name="Returning">She has greeted this device before.</param>
/// <param name="GreetSeen">By band, the greetings that the device has shown, oldest first.</param>
public sealed record GreetingRequest(int Chapter, bool Returning, Dictionary<string, int[]>? GreetSeen);

/// <param name="Reply">What she says.</param>
/// <param name="Band">The pool that it is from.</param>
/// <param name="Index">Its place in the pool.</param>
/// <param name="Keep">How many of the pool the device should remember.</param>
public sealed record Greeting(Reply Reply, int Band, int Index, int Keep)
{
    /// <summary>The first of the day's greetings that the device hasn't seen, else the one that it saw longest ago.</summary>
    public static Greeting? For(GreetingRequest request, ReplyBook book)
    {
        var band = request.Returning ? 1 : 0;
        var pool = book.Find(ReplyBook.GreetingTopics[band])?.Replies ?? [];
        var seen = request.GreetSeen?.GetValueOrDefault($"{band}") ?? [];
        return pool
            .Select((reply, index) => new Greeting(reply, band, index, pool.Count))
            .Where(greeting => greeting.Reply.FitsDay(request.Chapter))
            .MinBy(greeting => Array.LastIndexOf(seen, greeting.Index));
    }
}
