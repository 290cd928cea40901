/*
 * Replaces the day on screen with the one the day counter points to, and records how far its story
 * has come. Both public entries go through _builds.RunAsync; the retrying one loops over
 * BuildDayAsync until a day stands. A build clears the old day, has the dialogue and scene
 * template loaded, spawns the scene, prepares its environments, and only then sets up cameras,
 * screens and story progress. Failures travel as exceptions, so a step that returns has worked.
 * The order matters, as later steps use the day counter and label that the template step has
 * settled.
 */
using Game.Analytics;
using Game.Base.Device;
using Game.Base.Extensions;
using Game.Base.Panels;
using Game.Base.Saves;
using Game.Content.Downloads;
using Game.Cutscenes;
using Game.DayPlay.Chat;
using Game.DayPlay.Days;
using Game.DayPlay.Progress;
using Game.Localisation;
using Game.Shell;

namespace Game.DayPlay.Runner;

public sealed partial class LevelManager
{
    /// <summary>
    /// Holds 0 until the story's first day has been built once, then 1, which keeps the start event
    /// from being sent again on a replay of day 1.
    /// </summary>
    private const string StoryStartedKey = "FirstTimeStorystart";

    private string? _seasonKey;

    private static UIDialogueElement Cover => ScriptRegistry.Current.initializationManager.initializationCanvas;

    /// <summary>Builds the current day once, in place of the last one.</summary>
    public Task CreateDay() => _builds.RunAsync(BuildDayAsync, LifeToken);

    /// <summary>Builds the current day, again after each press of Retry. The download screen stays up after a failure.</summary>
    /// <param name="canLeave">The retry screen also offers the list of stories, which ends the task with a cancellation.</param>
    public Task CreateDayWithRetryAsync(bool canLeave) => _builds.RunAsync(() => BuildUntilItStandsAsync(canLeave), LifeToken);

    /// <summary>
    /// Does not enter _builds itself, so callers run it inside _builds.RunAsync. It returns only
    /// after a build has succeeded; a cancellation passes straight through.
    /// </summary>
    private async Task BuildUntilItStandsAsync(bool canLeave)
    {
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                await BuildDayAsync();
                return;
            }
            catch (Exception failure) when (failure is not OperationCanceledException && !LifeToken.IsCancellationRequested)
            {
                // Read after the failure, because the build may have put an out-of-range counter
                // back to 1.
                var day = CurrentDay();
                EngineLog.Error(Invariant($"[LevelManager] Day {day} failed to load (attempt {attempt}) -- showing Retry ")
                    + $"instead of leaving the loading screen at 85%.\n{failure}");
                ReportLoad("dayload:failed", day);
                // The failed build raised the cover and never reached the step that takes it down,
                // so it goes before the retry screen is used.
                Cover.Hide();
                var screen = SpawnScreen();
                await screen.ShowLoadFailedAndWaitForRetry(canLeave);
                // Runs within the catch block, so an exception here, such as the player leaving
                // for the list, ends the loop instead of counting as another attempt.
                await screen.StartDownaload(day, canLeave);
            }
        }
    }

    private async Task BuildDayAsync()
    {
        // Rides and minigames are broken off while the old day's objects still exist; the loop
        // below destroys those.
        ScriptRegistry.Current.cutSceneManager.AbandonRide();
        ScriptRegistry.Current.deliveryMinigameLoader.Abandon();
        ScriptRegistry.Current.lockerMinigame.Abandon();
        foreach (var child in levelContentParent.Children)
        {
            Things.Destroy(child.Owner);
        }

        EngineLog.Routine(LogKind.Error, Invariant($"START_CONVERSATION_ID :{CurrentDay()}"));
        // Cleared before the first await, so nothing can pick up the destroyed day while the new
        // one loads.
        currentDayInstance = currentDay = null;
        Cover.Show();
        await Frames.Next(LifeToken);
        await Packaged.ReleaseUnused();

        // The template is awaited before the day is read below: CurrentLevelPattern may correct
        // the counter, and everything after must use the corrected number.
        var handler = await SpawnDayAsync(await CurrentLevelPattern());
        var day = CurrentDay();
        currentDay = handler;
        handler.showInterstitial = RecordOf(day).showInterstitial;
        await PrepareEnvironmentsAsync(handler);
        // Stops a build whose manager has gone during the environment wait from publishing its
        // day.
        LifeToken.ThrowIfCancellationRequested();

        // Set later than currentDay: currentDay is there from the spawn on, currentDayInstance
        // only once the environments are ready.
        currentDayInstance = handler;
        SetUpCameras(handler, day);
        SetUpScreens(day);
        SettleStory(Stories.selectedRurav, day);

        await Packaged.ReleaseUnused();
        MemoryReport.Report(Invariant($"day {day} ready"));
        RtlTextFixer.Refresh();
    }

    private async Task<CutSceneEventHandler> SpawnDayAsync(ContentRef<SceneObject> template)
    {
        var spawn = ContentSystem.Spawn(template, levelContentParent);
        await spawn.Done;
        // A failed load shows up as a missing result, so it is turned into an exception here,
        // after the handle is released. The token is checked first so that a shutdown ends as a
        // cancellation and not as a load failure.
        if (spawn.Result.Alive() is not { } dayObject)
        {
            spawn.Release();
            LifeToken.ThrowIfCancellationRequested();
            throw new InvalidOperationException(Invariant($"Day {CurrentDay()} prefab did not load ({spawn.Status})."), spawn.Error);
        }

        dayObject.Add<AddressableInstanceReleaseOnDestroy>();
        return dayObject.Require<CutSceneEventHandler>();
    }

    /// <summary>
    /// The day prefab brings cameras of its own, so the same bottom edge goes to those and to the
    /// shared camera. The two counts in the log show whether either set was missed.
    /// </summary>
    private void SetUpCameras(CutSceneEventHandler handler, int day)
    {
        const float HomeViewBottom = TextGameUIController.HomeScreenCameraRectY;
        handler.ShowMainCamera();
        var own = TextGameUIController.ApplyCameraRectTo(handler.Owner, HomeViewBottom);
        var shared = TextGameUIController.ApplyCameraRectTo(MainCamera, HomeViewBottom);
        EngineLog.Info(Invariant($"[Camera] Day {day} created: rect y set to {HomeViewBottom} on {own} camera(s) ")
            + Invariant($"in the day prefab and {shared} on the shared camera."));
    }

    private void SetUpScreens(int day)
    {
        var registry = ScriptRegistry.Current;
        // Relies on CurrentLevelPattern having stored this day's text in currentdayString earlier
        // in the build.
        var label = currentdayString.Get();
        registry.initializationManager.HideInitializationScreen();
        registry.initializationManager.SetCurrentDayText(label);
        registry.initializationManager.currentdayOnStartBtn.Text = label;
        _seasonKey = ruravSeasonData.ruravInfo.GetSeasonKey(day);
        if (!TextGameUIController.ShouldShowCash())
        {
            EngineLog.Info("Hide currency");
            registry.cashDisplayer.Hide();
        }
    }

    /// <summary>Notes the story's first day, its end and how far it has come.</summary>
    private void SettleStory(Rurav rurav, int day)
    {
        var analytics = App.Current.GetController<GAAnalyticsController>();
        var name = rurav.ToStringValue().ToLowerInvariant();
        // Both conditions are needed: after a restart the day is 1 again but the flag is already
        // 1, so no second start is reported.
        if (day == 1 && RuravPlayerPrefs.GetInt(StoryStartedKey) == 0)
        {
            RuravPlayerPrefs.SetInt(StoryStartedKey, 1);
            analytics?.RuravStart(name);
        }

        var status = levels_SO.IsRuravComplete(day);
        if (status == RuravStatus.Completed)
        {
            // Read first: completing the story tells its listeners, and they may write the key.
            var isFirstTime = !RuravPlayerPrefs.SelectedRurav.IsFinished();
            RuravUnlockFlowManager.Instance?.OnRuravCompleted(rurav);
            if (isFirstTime)
            {
                analytics?.RuravEnd(name);
            }

            RuravPlayerPrefs.SetInt(SaveKey.RuravCompleted, 1);
            ScriptRegistry.Current.milestoneManager.ClearAllMilestone();
        }

        // ComingSoon opens the list without marking the story as completed; Completed has done the
        // marking above and opens it too.
        if (status is RuravStatus.ComingSoon or RuravStatus.Completed)
        {
            OpenRuravSelection(status);
        }

        RuravUnlockFlowManager.Instance?.SetCurrentRurav(rurav);
        GALevelEvent.OnlevelChanged(day);
    }

    /// <summary>
    /// A day without a record becomes an exception, which the retry loop can catch, rather than a
    /// null that fails later.
    /// </summary>
    private Level RecordOf(int day) =>
        levels_SO.GetLevelDataByIndex(day) ?? throw new InvalidOperationException(Invariant($"The story has no day {day}."));
}
