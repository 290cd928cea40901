/*
 * Counts the parts of a day file and throws InvalidDataException at the first count above its
 * limit. DialogueHelper.ExecuteImport calls CheckLength before parsing and Check on the parsed
 * file before anything is merged, so a refused file leaves the database as it was. Both go through
 * Expect, whose argument completes the message.
 */
namespace Game.DayPlay.Import;

/// <summary>
/// Sizes far beyond any real day. A file above one of them is refused whole, since importing or showing it would hold up the frame.
/// </summary>
internal static class DayFileLimits
{
    /// <summary>
    /// 4 &lt;&lt; 20 is 4,194,304; a text of exactly that length passes. DownloadAsync also stops a
    /// transfer by it.
    /// </summary>
    public const int LongestFile = 4 << 20;

    private const int MostConversations = 256;
    private const int MostEntries = 4096;
    private const int MostFields = 128;
    private const int MostCalls = 32;
    private const int LongestText = 4000;

    public static void CheckLength(string json) => Expect(json.Length <= LongestFile, "characters");

    public static void Check(ExportedDatabase file)
    {
        // OfType drops null records, so they are neither counted nor refused here.
        var conversations = (file.conversations ?? []).OfType<ExportedConversation>().ToList();
        var entries = conversations.SelectMany(conversation => conversation.dialogueEntries ?? []).OfType<ExportedDialogueEntry>().ToList();
        var events = (file.sceneEvents ?? []).OfType<ExportedSceneEventData>().ToList();
        var callLists = entries.Select(entry => entry.onExecuteCalls).Concat(events.Select(sceneEvent => sceneEvent.onExecuteCalls));
        var texts = entries.SelectMany(ShownTexts).Concat(conversations.Select(conversation => conversation.description));

        Expect(conversations.Count <= MostConversations, "conversations");
        // Entries are totalled over all conversations; scene events have the same limit for
        // themselves.
        Expect(entries.Count <= MostEntries && events.Count <= MostEntries, "entries or scene events");
        Expect(!entries.Exists(entry => entry.customFields?.Length > MostFields), "fields in one entry");
        // A missing list gives null > 32, which is false and passes.
        Expect(!callLists.Any(calls => calls?.Length > MostCalls), "calls in one event");
        Expect(!texts.Any(text => text?.Length > LongestText), "characters in one text");
    }

    private static IEnumerable<string?> ShownTexts(ExportedDialogueEntry entry) =>
        [entry.actorName, entry.dialogueText, entry.menuText, .. (entry.customFields ?? []).Select(field => field?.value)];

    private static void Expect(bool isWithin, string what)
    {
        if (!isWithin)
        {
            throw new InvalidDataException($"The file has too many {what}.");
        }
    }
}
