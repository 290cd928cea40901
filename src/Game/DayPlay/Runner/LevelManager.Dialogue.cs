/*
 * Gives each day a private copy of its dialogue database and makes it the one the dialogue engine
 * runs. CurrentLevelPattern drives this during a build: it loads and clones the database, has the
 * copy refreshed from the server, swaps it in for the last one, and then starts the music. Two
 * handle fields keep the old day's loaded source alive until the swap is over. ReleaseDialogue
 * undoes it all at the end.
 */
using Game.Base.Saves;
using Game.Base.Sound;
using Game.DayPlay.Choices;
using Game.DayPlay.Days;
using Game.DayPlay.Import;

namespace Game.DayPlay.Runner;

/// <summary>How a day's database came to be the running one.</summary>
public enum DatabaseStatus
{
    None = 0,
    StartingProcess = 1,
    ProcessFail = 2,
    /// <summary>
    /// The copy handed in was already the running one, so it was refreshed in place and nothing was
    /// swapped.
    /// </summary>
    AssignSuccess_With_OldDatabase = 3,
    AssignSuccess = 4,
}

public sealed partial class LevelManager
{
    private RuravRCListSO? ruravRCListSO_Instance;
    /// <summary>
    /// Source of the day being built or played. The field below holds the one before it, whose
    /// release waits until the new database has taken over.
    /// </summary>
    private ContentHandle<DialogueDatabase>? dayDatabaseSource;
    private ContentHandle<DialogueDatabase>? previousDayDatabaseSource;

    /// <summary>The day's own copy, as the server has refreshed it. The loaded asset is never changed.</summary>
    public DialogueDatabase? currentDatabase { get; private set; }

    /// <summary>
    /// Destroys the replaced database only if its name ends in "(Clone)": "Day3(Clone)" goes, while
    /// "Day3" is taken for a project asset and stays, with a warning. Nothing happens when there
    /// was no previous one or it is also the replacement.
    /// </summary>
    public static void DestroyDatabaseClone(DialogueDatabase? previous, DialogueDatabase? replacement)
    {
        if (previous == null || previous == replacement)
        {
            return;
        }

        if (previous.Name.EndsWith("(Clone)", StringComparison.Ordinal))
        {
            Things.Destroy(previous);
        }
        else
        {
            EngineLog.Warning($"[LevelManager] '{previous.Name}' does not look like a runtime clone -- leaving it alone. Every caller is expected to pass "
                + "Instantiate(...), so if this appears, a new path is handing over a project asset and would have had it destroyed.");
        }
    }

    /// <summary>Refreshes the copy from the server and puts it in the place of the last day's.</summary>
    public async Task<DatabaseStatus> CheckingAndAssignDatabase(DialogueDatabase? copy, string title)
    {
        if (copy == null)
        {
            EngineLog.Error("New Data base not found");
            return DatabaseStatus.ProcessFail;
        }

        if (copy == currentDatabase)
        {
            EngineLog.Info("No Need to assign new database because all ready assign");
            await AssignDataFromServer(copy, title);
            return DatabaseStatus.AssignSuccess_With_OldDatabase;
        }

        var previous = currentDatabase;
        // Taken out of the engine before the server is asked, so neither database is registered
        // while the refresh runs.
        if (previous != null)
        {
            Dialogue.RemoveDatabase(previous);
        }

        await AssignDataFromServer(copy, title);
        // A manager that ended during the fetch must not register another database with the
        // engine.
        LifeToken.ThrowIfCancellationRequested();
        if (copy.IsDestroyed)
        {
            EngineLog.Error("New Database is null After adding conversation");
        }

        currentDatabase = copy;
        Dialogue.AddDatabase(copy);
        // Comes last, when neither currentDatabase nor the engine refers to the old copy any more.
        DestroyDatabaseClone(previous, copy);
        return DatabaseStatus.AssignSuccess;
    }

    /// <summary>Finds the day's record, sets its dialogue and music up, and gives its scene template.</summary>
    private async Task<ContentRef<SceneObject>> CurrentLevelPattern()
    {
        // A counter outside the story is saved as day 1. With 30 days, both 0 and 31 become 1,
        // while 30 stays. The record below is looked up with the counter read afresh.
        if (CurrentDay() is var counted && (counted < 1 || counted > levels_SO.GetTotalLevelsCount()))
        {
            RuravPlayerPrefs.SetInt(SaveKey.CurrentDay, 1);
        }

        var record = RecordOf(CurrentDay());
        currentdayString = record.levelCompleteDay;
        currentDayText = currentdayString.Get();
        if (await LoadDayDatabaseCloneAsync(record) is { } copy)
        {
            var status = await CheckingAndAssignDatabase(copy, record.conversationTitle);
            // Waits for the swap above, because until then the last day's copy may still be in
            // use.
            ReleasePreviousDayDatabaseSource();
            DiamondChoiceLoader.Instance?.LoadAndPatch();
            SoundManager.Instance?.PlayMusic(record.chapterMusic);
            EngineLog.Info($"Database Change Status = {status}");
        }
        else
        {
            EngineLog.Routine(LogKind.Warning, "if database split and not found than something is wrong");
        }

        return record.addressablePrefab;
    }

    private async Task<DialogueDatabase?> LoadDayDatabaseCloneAsync(Level record)
    {
        // A record names its database by address or refers to it directly. The address comes
        // first, and only that way gives a handle to release; with neither, the result is null.
        if (record.dialogueDatabaseRef.HasKey)
        {
            var source = ContentSystem.Load<DialogueDatabase>(record.dialogueDatabaseRef.Address);
            await source.Done;
            // The handle is released on failure and on shutdown alike, as it has not been stored
            // yet and nobody else would do it.
            if (source.Result is not { } loaded || LifeToken.IsCancellationRequested)
            {
                source.Release();
                LifeToken.ThrowIfCancellationRequested();
                throw new InvalidOperationException(
                    Invariant($"Day {CurrentDay()} dialogue database did not load ({source.Status})."), source.Error);
            }

            HoldDatabaseSource(source);
            return loaded.Clone();
        }

        if (record.dialogueDatabase == null)
        {
            return null;
        }

        EngineLog.Warning(Invariant($"[Memory] Day {CurrentDay()} still hard-references its dialogue database, which keeps every ")
            + "day's database of this rurav in memory. Run Tools > Marvane > Memory > Convert Day Databases To Lazy References.");
        // A direct reference has no handle, but the call still moves the last day's handle on, so
        // that it is released after the swap.
        HoldDatabaseSource(null);
        return record.dialogueDatabase.Clone();
    }

    /// <summary>
    /// Refreshes the copy in place. Without a folder for the selected story it only warns and
    /// returns, and the day runs on the packaged text.
    /// </summary>
    private async Task AssignDataFromServer(DialogueDatabase copy, string title)
    {
        var folders = ruravRCListSO_Instance?.ruravRCList;
        var folder = folders?.ruravListRC.Find(entry => entry.rurav == Stories.selectedRurav);
        if (folder is not { ruravPath.Length: > 0 })
        {
            EngineLog.Warning(folders is null ? "ruravRCList is null"
                : folders.ruravListRC is [] ? "sRcList is null"
                : folder is null ? "Rurav Rc is null"
                : "Rurav path data Rc is null");
            return;
        }

        // The parts are joined without a separator, so ruravPath must end with its own: "story/"
        // and "Day 3" give "story/Day 3.json".
        var address = $"{folder.ruravPath}{title}.json";
        EngineLog.Info("Database path :" + address);
        // Taken before the import overwrites the copy, so that Compare has the packaged state to
        // hold against the refreshed one.
        var packaged = copy.Clone();
        await DialogueHelper.FetchAndImportFromUrl(copy, address, title);
        ChangedDayWatch.Instance?.Compare(packaged, copy, title);
    }

    /// <summary>
    /// Shifts the handles by one place. With A current, holding B makes A the previous one; holding
    /// C then releases A and keeps B as previous. A null empties the current place.
    /// </summary>
    private void HoldDatabaseSource(ContentHandle<DialogueDatabase>? source)
    {
        ReleasePreviousDayDatabaseSource();
        previousDayDatabaseSource = dayDatabaseSource;
        dayDatabaseSource = source;
    }

    private void ReleasePreviousDayDatabaseSource()
    {
        previousDayDatabaseSource?.Release();
        previousDayDatabaseSource = null;
    }

    /// <summary>The dialogue engine outlives the main scene, and must not keep a day of it.</summary>
    private void ReleaseDialogue()
    {
        if (currentDatabase != null)
        {
            Dialogue.RemoveDatabase(currentDatabase);
        }

        // Moves the current handle to the previous place, from where the next call releases it;
        // together the two calls empty both fields.
        HoldDatabaseSource(null);
        ReleasePreviousDayDatabaseSource();
    }
}
