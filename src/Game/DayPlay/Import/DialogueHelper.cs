/*
 * Downloads a day file and merges it into a dialogue database that is already loaded.
 * FetchAndImportFromUrl hands the downloaded text to ExecuteImport, which checks length,
 * structure, sizes and the day's ending before it merges conversations and, last, adds scene
 * events to the scene's holder. The order matters: a file refused by a check has changed nothing,
 * while a failure during merging keeps the conversations merged before it. SceneEventsOf also
 * serves packaged days, and GetOrCreateActor finds or adds cast members by name.
 */
using Engine.Net;

namespace Game.DayPlay.Import;

/// <summary>
/// Refreshes a day's database from its file on the server. Failures are only logged: the day then plays as it was packaged.
/// </summary>
public static partial class DialogueHelper
{
    private const double TimeLimit = 30;

    /// <summary>With the title of the day's conversation, a file is refused in which that day could not be finished.</summary>
    public static async Task FetchAndImportFromUrl(DialogueDatabase? database, string url, string? dayTitle = null)
    {
        var answer = await DownloadAsync(url);
        if (!answer.IsSuccess)
        {
            EngineLog.Error(answer.Status == 404
                ? $"URL not found (404): {url}"
                : $"Failed to fetch JSON: {answer.Error} | ResponseCode: {answer.Status}");
        }
        else if (answer.Body.Length == 0)
        {
            EngineLog.Error("Downloaded data is empty");
        }
        else if (answer.Text is { Length: > 0 } json)
        {
            ExecuteImport(database, json, dayTitle);
        }
        else
        {
            EngineLog.Error("JSON content is empty after encoding");
        }
    }

    /// <summary>Conversations are merged one by one, each whole or not at all; the first failure ends the import.</summary>
    public static void ExecuteImport(DialogueDatabase? database, string? json, string? dayTitle = null)
    {
        if (database == null)
        {
            return;
        }

        if (string.IsNullOrEmpty(json))
        {
            EngineLog.Error("Error, Please select a valid JSON file first., OK");
            return;
        }

        try
        {
            DayFileLimits.CheckLength(json);
            // A null conversations array ends the import here; an empty one goes on, and the scene
            // events are still restored.
            if (Json.Read<ExportedDatabase>(json) is not { conversations: { } conversations } file)
            {
                EngineLog.Error("Error Failed to deserialize JSON. Check file structure. OK");
                return;
            }

            DayFileLimits.Check(file);
            // Without a title, or when the database has no conversation of that title, the ending
            // is not checked.
            if (dayTitle is not null && database.Conversations.Find(conversation => conversation.Title == dayTitle) is { } day)
            {
                DayFileEndings.Check(file, day);
            }

            // Select is lazy, so a record is checked only when its turn comes: if the third one
            // throws, the first two stay merged.
            foreach (var record in conversations.Select(ConversationImport.Required))
            {
                EngineLog.Info($"RC database :{record.id}");
                ConversationImport.Merge(database, record);
            }

            RestoreSceneEvents(file);
            EngineLog.Info($"Success, Successfully imported {conversations.Length} conversations into {database.Name}., OK");
        }
        catch (Exception failure)
        {
            EngineLog.Error($"[JSON Importer] Error importing dialogue database: {failure}");
        }
    }

    /// <summary>
    /// Names match exactly, including case, and the first match wins. All null or empty names share
    /// one actor called "Actor".
    /// </summary>
    public static Actor GetOrCreateActor(DialogueDatabase database, string? name)
    {
        name = string.IsNullOrEmpty(name) ? "Actor" : name;
        if (database.Actors.Find(actor => actor.Name == name) is not { } found)
        {
            found = Actor.Named(GetNewActorID(database), name);
            database.Actors.Add(found);
        }

        return found;
    }

    /// <summary>
    /// One above the highest id, so gaps are not refilled: 3 and 7 give 8. The appended 0 keeps Max
    /// from throwing on an empty cast, which gives 1.
    /// </summary>
    public static int GetNewActorID(DialogueDatabase database) => database.Actors.Select(actor => actor.Id).Append(0).Max() + 1;

    /// <summary>The scene events of a file that have a key, built one at a time as they are asked for.</summary>
    internal static IEnumerable<SceneEvent> SceneEventsOf(ExportedDatabase file, Func<string, bool> isTaken)
    {
        foreach (var record in (file.sceneEvents ?? []).Select(ConversationImport.Required))
        {
            // isTaken is asked only when the loop reaches a record, so it sees what the consumer
            // did with the earlier ones.
            if (!string.IsNullOrEmpty(record.guid) && !isTaken(record.guid))
            {
                var calls = new BoundEvent();
                RestorePersistentCalls(calls, record.onExecuteCalls);
                yield return new SceneEvent(record.guid, calls);
            }
        }
    }

    private static async Task<HttpResult> DownloadAsync(string url)
    {
        using var tooLong = new CancellationTokenSource();
        var request = HttpRequest.Get(url, TimeLimit) with
        {
            Progress = progress =>
            {
                // Checked while the transfer runs, because ExecuteImport can measure the text only
                // once all of it has arrived.
                if (progress.Downloaded > DayFileLimits.LongestFile)
                {
                    tooLong.Cancel();
                }
            },
        };
        try
        {
            // Awaited here, not returned as a task, so that the catch below sees the cancellation
            // and the token source outlives the request.
            return await Http.SendAsync(request, tooLong.Token);
        }
        catch (OperationCanceledException) when (tooLong.IsCancellationRequested)
        {
            return new HttpResult(HttpOutcome.OtherError) { Error = "The file is too long" };
        }
    }

    private static void RestoreSceneEvents(ExportedDatabase file)
    {
        // Leaves before the holder is looked up, so a file without events never creates one.
        if (file.sceneEvents is not { Length: > 0 })
        {
            return;
        }

        if (Finder.First<SceneEventHolder>() is not { } holder)
        {
            holder = new SceneObject("Dialogue Scene Events").Add<SceneEventHolder>();
            EngineLog.Info("[DialogueHelper] The scene had no scene-event holder; one was created.");
        }

        // Count drives the lazy sequence: each event is offered to the holder before the next key
        // is tested. Keys that the holder already has are skipped and keep their calls.
        var added = SceneEventsOf(file, holder.Events.ContainsKey).Count(holder.TryAdd);
        if (added > 0)
        {
            EngineLog.Info($"[DialogueHelper] Restored {added} scene event entries with persistent call data.");
        }
    }
}
