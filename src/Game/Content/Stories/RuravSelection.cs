using Game.Analytics;
using Game.Base.Extensions;
using Game.Base.Saves;
using Game.DayPlay.Chat;
using Game.DayPlay.Days;
using Game.DayPlay.Runner;
using Game.DayPlay.Stats;
using Game.Economy.Ads;
using Game.Shell;
using Game.Shell.RemoteConfig;

namespace Game.Content.Stories;

/// <summary>Knows which story is being played, applies the saved one at the start, and switches to another.</summary>
public sealed partial class RuravSelection : Component
{
    private const string LastChosenRuravKey = "LAST_CHOSEN_RURAV";
    private const string RuravStartedKey = "isRuravStarted";
    private const int RuravDimension = 2;

    /// <summary>Game time for the old story's screens to fade before the new day is built.</summary>
    private const double SwitchPauseSeconds = 0.7;

    /// <summary>Set it to none before a switch to have the selected story applied anew.</summary>
    [NotAuthored]
    public Rurav selectedRurav;

    /// <summary>Loaded from <see cref="add_ref_ruravSelection"/> at the start, unless the scene brings it.</summary>
    public RuravSelection_SO? ruravSelection_SO;

    public ContentRef<RuravSelection_SO> add_ref_ruravSelection = new();
    public RuravSelectionDay_SO? ruravSelectionDay_SO;

    /// <summary>A story is selected, saved and applied. After a switch its day has not been built yet.</summary>
    public static event Action? OnRuravChange
    {
        add => Session.State<Listeners>().Changed += value;
        remove => Session.State<Listeners>().Changed -= value;
    }

    public bool IsSwitchingRurav { get; private set; }

    /// <summary>None also for a story of a later version, from which a cloud save may have come.</summary>
    internal static Rurav LastChosenRurav => Preferences.GetString(LastChosenRuravKey).ToEnumOrDefault(Rurav.None);

    private static TextGameUIController PlayScreen => ScriptRegistry.Current.textGameController;

    /// <summary>For the list of stories, before it selects the one that the player has picked.</summary>
    public static void ReportPlay(Rurav picked)
    {
        var from = LastChosenRurav is not Rurav.None and var last ? last : RuravPlayerPrefs.SelectedRurav.OrMain();
        App.Current.GetController<GAAnalyticsController>()?.RuravPlay_FirebaseEvent(
            "organic", from.ToStringValue(), picked.ToStringValue(), from.SavedDay());
    }

    public RuravDetails? GetRuravDetails(Rurav rurav) => ruravDetails.Find(card => card.rurav == rurav);

    /// <summary>None for a story that is not listed or did not load. Its days and seasons may still be missing.</summary>
    public RuravSo? LoadedStory(Rurav rurav) => RecordOf(rurav)?.ruravSo;

    /// <summary>A story that the table does not list gives way to the main one. The caller builds the day.</summary>
    /// <param name="fireSelectedEvent">False when the list of stories opens next, so that only the player's pick is reported.</param>
    public async Task SelectOnStart(Rurav rurav, bool fireSelectedEvent)
    {
        ruravSelection_SO ??= await LoadTableAsync();
        rurav = RecordOf(rurav) is null ? Rurav.Marvane : rurav;
        var (record, story) = await LoadStoryAsync(rurav);

        Select(rurav, isPlayersChoice: Preferences.GetString(LastChosenRuravKey) is "");
        ReloadCounters();
        ReportSelection(fireSelectedEvent);
        App.Current.SetSubscriptionSO(record.subscriptionDataInfo);
        if (rurav.IsMain())
        {
            // The authored table has just replaced what the boot had laid over it.
            new UpdateScriptableUsingRC().Execute();
        }

        Apply(story);
        VXSDKAdsManager.instance.HideBanner();
        Session.State<Listeners>().Changed?.Invoke();
    }

    /// <summary>
    /// Builds the story's current day and goes to the home screen. It is ignored while a switch runs or a day is being built, and
    /// fails, with nothing changed, for a story that is not listed or whose data does not load.
    /// </summary>
    public async Task SelectRuravAsync(Rurav rurav)
    {
        if (IsSwitchingRurav || LevelManager.Current.IsBuilding)
        {
            EngineLog.Info($"[RuravSelection] {rurav} ignored -- a switch is still running.");
            return;
        }

        IsSwitchingRurav = true;
        try
        {
            if (rurav == selectedRurav)
            {
                EngineLog.Info($"Rurav Already selected - {rurav}");
                PlayScreen.ClearPrevousDayTextUIElements();
            }
            else
            {
                await ChangeStoryAsync(rurav);
            }

            await LevelManager.Current.DownloadNextContentAndCreateDay();
            GoHome();
        }
        finally
        {
            IsSwitchingRurav = false;
        }
    }

    public void OnSelectRurav(Rurav rurav) => SelectRuravAsync(rurav).Forget();

    /// <summary>What does not load is logged and stays missing.</summary>
    public async Task EnsureRuravLoadedAsync(Rurav rurav)
    {
        if (RecordOf(rurav) is { } record && await LoadRecordAsync(record) is { } story)
        {
            await story.LoadAllRef(LifeToken);
        }
    }

    /// <summary>As <see cref="EnsureRuravLoadedAsync"/>, also before the start has selected a story.</summary>
    internal async Task PreloadStoryAsync(Rurav rurav)
    {
        ruravSelection_SO ??= await LoadTableAsync();
        await EnsureRuravLoadedAsync(rurav);
    }

    /// <summary>To the day that has just been built. A story without a next day has no home screen: the list stays over it.</summary>
    internal void GoHome()
    {
        ReloadCounters();
        PlayScreen.ShowVariableUIElements();
        if (LevelManager.Current.levels_SO.IsRuravComplete(selectedRurav.SavedDay()) < RuravStatus.ComingSoon)
        {
            DisableRuravSelectionUI();
        }

        ScriptRegistry.Current.initializationManager.ShowHomeScreen();
    }

    protected override void OnFirstFrame() => selectedRurav = RuravPlayerPrefs.SelectedRurav;

    private RuravData? RecordOf(Rurav rurav) => ruravSelection_SO?.ruravDatas.FirstOrDefault(record => record.rurav == rurav);

    private async Task<RuravSelection_SO> LoadTableAsync()
    {
        var table = await LoadReferenceAsync(add_ref_ruravSelection, LifeToken);
        foreach (var record in table.ruravDatas)
        {
            await LoadRecordAsync(record);
        }

        return table;
    }

    /// <summary>None when it does not load, which is that story's trouble alone. The next call tries again.</summary>
    private async Task<RuravSo?> LoadRecordAsync(RuravData record)
    {
        try
        {
            return record.ruravSo ??= await LoadReferenceAsync(record.add_ruravSo, LifeToken);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            EngineLog.Error($"[RuravSelection] The data of {record.rurav} did not load: {failure.Message}");
            record.add_ruravSo.Release();
            return null;
        }
    }

    /// <summary>The shared asset itself, not a clone. A load that is running is joined.</summary>
    private static Task<T> LoadReferenceAsync<T>(ContentRef<T> reference, CancellationToken token) where T : DataAsset =>
        reference.Load().Task.WaitAsync(token);

    private async Task<(RuravData Record, RuravSo Story)> LoadStoryAsync(Rurav rurav)
    {
        var record = RecordOf(rurav) ?? throw new ArgumentException($"The table of stories does not list {rurav}.", nameof(rurav));
        await EnsureRuravLoadedAsync(rurav);
        LifeToken.ThrowIfCancellationRequested();
        return record.ruravSo is { IsPlayable: true } story
            ? (record, story)
            : throw new InvalidOperationException($"The data of {rurav} did not load.");
    }

    private async Task ChangeStoryAsync(Rurav rurav)
    {
        var (_, story) = await LoadStoryAsync(rurav);

        // A line that came in the pause would pay or charge the new story.
        LevelManager.Current.EndRunningDayDialogue();
        Select(rurav, isPlayersChoice: true);
        ReportSelection(send: true);
        Apply(story);
        LoadOwnStats();
        Session.State<Listeners>().Changed?.Invoke();
        ScriptRegistry.Current.dayCompleteHandler.PutCardAway();
        ScriptRegistry.Current.dayCompleteHandler.Placement.Children[0].Owner.SetActive(false);
        PlayScreen.HideVariableUIElements();
        await Frames.Delay(SwitchPauseSeconds, ClockKind.Game, LifeToken);
    }

    private void Select(Rurav rurav, bool isPlayersChoice)
    {
        selectedRurav = rurav;
        PlayerPrefsTracked.SetString(SaveKey.SelectedRurav, rurav.ToStringValue());
        if (isPlayersChoice)
        {
            PlayerPrefsTracked.SetString(LastChosenRuravKey, rurav.ToStringValue());
        }

        PlayerPrefsTracked.Save();
    }

    private static void Apply(RuravSo story)
    {
        App.Current.SetSo(story);
        LevelManager.Current.UpdateRuravSO();
        GameAnalyticsController.SetCustomDimension(RuravDimension, story.RuravID);
        new UpdateLevelInterstitialsRemoteConfig().Execute(story.InterstitialRemoteConfigKey);
        new UpdateCooldownScreenRemoteConfig().Execute(story.CoolDownScreenRemoteConfigKey);
    }

    /// <summary>
    /// A stat that a story has not saved yet starts from its dialogue variable, which still holds the other story's value. The counters
    /// change at once, since quitting saves them under the story that is selected.
    /// </summary>
    private static void LoadOwnStats()
    {
        if (DialogueHost.Instance?.InitialDatabase.Alive()?.Variables is { } starting)
        {
            foreach (var stat in (string[])[StatId.Hp, StatId.Power, StatId.Cash, StatId.Reputation])
            {
                Dialogue.Variables.Set(stat, starting.Number(stat));
            }
        }

        SaveGameManager.Current.LoadVariableData();
    }

    private void ReportSelection(bool send)
    {
        var isReplay = RuravPlayerPrefs.SelectedRurav.IsFinished();
        var source = "rurav_switch";
        var day = RuravPlayerPrefs.CurrentDay;
        if (RuravPlayerPrefs.GetInt(RuravStartedKey) == 0)
        {
            RuravPlayerPrefs.SetInt(RuravStartedKey, 1);
            source = "organic";
            isReplay = false;
            day = 1;
        }

        if (send)
        {
            var story = selectedRurav.ToStringValue().ToLowerInvariant();
            App.Current.GetController<GAAnalyticsController>()?.RuravSelected_FirebaseEvent(story, source, isReplay, day);
        }
        else
        {
            EngineLog.Info($"[RuravSelection] rurav_selected suppressed for '{selectedRurav}' "
                + "-- the selection screen is opening, the player's pick will report it.");
        }
    }

    private sealed class Listeners
    {
        public Action? Changed;
    }
}
