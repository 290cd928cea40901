using Game.Accounts;
using Game.Base.Saves;
using Game.DayPlay.Days;
using Game.Shell;
using static Game.Content.Downloads.DayDownloadProgressView;

namespace Game.DayPlay.Runner;

public sealed partial class LevelManager
{
    private readonly List<Func<Task>> initializeList = [];

    /// <summary>
    /// Work for the start-up to do, all side by side, between the first day's download and its build. Later it is ignored.
    /// </summary>
    public void AddTask(Func<Task> factory) => initializeList.Add(factory);

    private async Task Initialize()
    {
        var leftForList = false;
        await _builds.RunAsync(async () => leftForList = await BuildFirstDayAsync(), LifeToken);
        isReady = true;
        EngineLog.Info(Invariant($"START_CONVERSATION_ID :{CurrentDay()}"));
        if (leftForList)
        {
            OpenRuravSelection();
        }
    }

    /// <returns>Whether the player gave up a side story's download for the list of stories.</returns>
    private async Task<bool> BuildFirstDayAsync()
    {
        var screen = SpawnScreen();
        screen.StartProgress();
        screen.UpdateText(screen.assetCalculating_localizedString.Get());
        downloadingProgressView_auto.addressableHelper = addressableHelper;

        // All components have their first frame before a story is selected. The cloud is asked before that wait, since it answers a
        // newcomer within the same frame.
        var cloudCheck = CloudRestoreGate.WaitForFirstLaunchRestore();
        await Frames.Next(LifeToken);
        await cloudCheck;
        await Frames.Until(() => ScriptRegistry.Instance != null, LifeToken);

        var rurav = RuravPlayerPrefs.SelectedRurav.OrMain();
        var ruravSelectionWillOpen = IsRuravRunFinished(rurav);
        await SelectUntilLoadedAsync(rurav, fireSelectedEvent: !ruravSelectionWillOpen, (attempt, failure) =>
        {
            EngineLog.Error(Invariant($"[LevelManager] Rurav data failed to load (attempt {attempt}) -- showing Retry ")
                + $"instead of leaving the loading screen at 85%.\n{failure}");
            ReportLoad("storyload:failed", 0);
        });
        if (ruravSelectionWillOpen && Stories.selectedRurav == rurav)
        {
            OpenListUnlessReplaying(rurav);
        }

        var leftForList = await DownloadFirstDayAsync();
        SetStatus(view => view.initilizing_localizedString);
        await Task.WhenAll(initializeList.ConvertAll(start => start()));
        SetStatus(view => view.loadingLevel_localizedString);
        await BuildUntilItStandsAsync(canLeave: false);
        await FinishLoadingScreenAsync();
        return leftForList;
    }

    private async Task SelectUntilLoadedAsync(Rurav rurav, bool fireSelectedEvent, Action<int, Exception> report)
    {
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                await Stories.SelectOnStart(rurav, fireSelectedEvent);
                downloadingProgressView_auto.addressableConfigSO = addressableConfigSO;
                SpawnScreen();
                return;
            }
            catch (Exception failure) when (failure is not OperationCanceledException && !rurav.IsMain())
            {
                // A side story must not keep the player out of the others.
                EngineLog.Error($"[LevelManager] {rurav} did not load -- booting Marvane instead.\n{failure}");
                rurav = Rurav.Marvane;
            }
            catch (Exception failure) when (failure is not OperationCanceledException)
            {
                report(attempt, failure);
                await SpawnScreen().ShowLoadFailedAndWaitForRetry(canLeave: false);
            }
        }
    }

    private void OpenListUnlessReplaying(Rurav rurav)
    {
        var day = CurrentDay();
        if (levels_SO.IsRuravComplete(day) is RuravStatus.ComingSoon or RuravStatus.Completed)
        {
            OpenRuravSelection();
        }
        else
        {
            EngineLog.Info(Invariant($"[LevelManager] {rurav} is completed but being replayed (day {day}) -- resuming that day."));
        }
    }

    /// <summary>A side story that can't be downloaded need not keep the player out: the main story starts in its place.</summary>
    private async Task<bool> DownloadFirstDayAsync()
    {
        var rurav = Stories.selectedRurav;
        var day = CurrentDay();
        try
        {
            await SpawnScreen().StartDownaload(day, canLeave: !rurav.IsMain());
            return false;
        }
        catch (LeftForLifeChaptersException)
        {
            EngineLog.Warning(Invariant($"[LevelManager] {rurav} day {day} could not be downloaded and the player chose Ruvo Rodidido ")
                + "-- booting Marvane underneath instead.");
            ReportLoad("addressable:leftforlifechapters", day);
        }

        await SelectUntilLoadedAsync(Rurav.Marvane, fireSelectedEvent: false, (attempt, failure) =>
            EngineLog.Error(Invariant($"[LevelManager] Marvane data failed to load (attempt {attempt}) -- showing Retry.\n{failure}")));
        await SpawnScreen().StartDownaload(CurrentDay(), canLeave: false);
        return true;
    }
}
