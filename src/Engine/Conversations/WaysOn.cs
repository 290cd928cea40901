namespace Engine.Conversations;

/// <summary>Follows the links of an entry.</summary>
internal static class WaysOn
{
    /// <summary>Far more than any author writes; it keeps a hostile file from spending the frame on conditions.</summary>
    private const int MostLinks = 128;

    /// <summary>
    /// The first valid entry of a non-player, or else all valid entries of players. Roots and groups stand for their links.
    /// </summary>
    public static (DialogueEntry? Next, Response[] Responses) From(DialogueEntry origin)
    {
        var responses = new List<Response>();
        var seen = new HashSet<DialogueEntry>();
        var waiting = new Stack<Link>();
        PushLinks(origin);
        for (var tried = 0; waiting.TryPop(out var link); tried++)
        {
            if (tried == MostLinks)
            {
                EngineLog.Error($"[Dialogue] More than {MostLinks} links lead on from {origin}; the rest is left out.");
                break;
            }

            if (Dialogue.Master.GetEntry(link) is not { } entry)
            {
                var missing = $"{link.DestinationConversationId}:{link.DestinationEntryId}";
                EngineLog.Warning($"[Dialogue] A link of {origin} leads to {missing}, which is missing.");
            }
            else if (seen.Add(entry) && Lua.IsTrue(entry.Conditions))
            {
                if (!entry.IsShown)
                {
                    PushLinks(entry);
                }
                else if (Dialogue.Master.GetActor(entry.ActorId) is { IsPlayer: true })
                {
                    responses.Add(new Response(entry));
                }
                else
                {
                    return (entry, []);
                }
            }
        }

        return (null, [.. responses]);

        void PushLinks(DialogueEntry entry)
        {
            for (var i = entry.Links.Count - 1; i >= 0; i--)
            {
                waiting.Push(entry.Links[i]);
            }
        }
    }
}
