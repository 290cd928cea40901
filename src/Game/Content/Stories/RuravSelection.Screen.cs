using Game.Accounts;
using Game.Base.Panels;
using Game.Base.Saves;
using Game.Base.SceneAids;
using Game.Base.Sound;
using Game.Character.Outfits;
using Game.Content.Hub;
using Game.Content.Promotion;
using Game.Content.StoryEnd;
using Game.DayPlay.Chat;
using Game.DayPlay.Days;
using Game.DayPlay.Runner;
using Game.DayPlay.Stats;
using Game.Economy.Ads;
using Game.Shell;

namespace Game.Content.Stories;

// The list of stories, the counters above it, and the home screen's button that opens it.
public sealed partial class RuravSelection
{
    private const string RuravFtueKey = "RuravFTUE";
    private const float CounterDelaySeconds = 1f;

    /// <summary>The place for the home screen's button.</summary>
    private const string gameScreenCanvas_name = "HeaderBtn-----";

    /// <summary>What is pressed in <see cref="ruravSelectionButtonObj_Prefab"/>.</summary>
    private const string ruravSelectionButtonName = "Rurav Selection Button";

    /// <summary>On that button, until it has been pressed once.</summary>
    private const string FirstUseHint = "StoriesHint";

    /// <summary>The root of the list of stories.</summary>
    public required SceneObject uiObj;

    /// <summary>Of a <see cref="HubPage"/>, under <see cref="uiObj"/>.</summary>
    public required LazyPage page;

    /// <summary>The home screen's button, with a <see cref="ChildManager"/>. It is made when the home screen is first built.</summary>
    public required SceneObject ruravSelectionButtonObj_Prefab;

    /// <summary>The counters over the list. They only mirror those of the play screen.</summary>
    public required VariableUIElement gemElement;

    public required VariableUIElement bingPassElement;

    /// <summary>Held for documents; the counters write their own labels.</summary>
    public Label? gemAmountText;

    /// <inheritdoc cref="gemAmountText"/>
    public Label? bingPassAmountText;

    private SceneObject? ruravSelectionButtonObj;
    private ChildManager? childManager;

    /// <summary>The next opening comes from the home screen's button.</summary>
    private bool openFromHomePending;

    /// <summary>Only then is there a day to go back to.</summary>
    public bool OpenedFromHome { get; private set; }

    /// <summary>Why the list was last opened over a story without a next day.</summary>
    public RuravStatus currentRuravStatus { get; private set; }

    public List<RuravDetails> ruravDetails => Page.ruravDetails;

    public RuravSelectionHomeScreenV2 ruravSelectionHomeScreenV2 => Page.ruravSelectionHomeScreenV2;

    public PromotionScreenReference GetPromotionScreen => Page.promotionScreen;

    private HubPage Page => page.Get<HubPage>();

    public void EnableRuravSelectionUI()
    {
        EngineLog.Routine(LogKind.Error, "We are showing Home Page Here****************");
        VXSDKAdsManager.instance.HideBanner();
        OpenedFromHome = openFromHomePending;
        openFromHomePending = false;
        uiObj.SetActive(true);
        ShowRuravInfo(false);
        SoundManager.Instance?.PlayButtonSfx();
        LoadCurrency();
        ShowBalances();
        ruravSelectionHomeScreenV2.Show();
        BuildCardsAsync().Forget();
        ScriptRegistry.Current.chapterScreen.Alive()?.RefreshOpenButtonVisibility(selectedRurav.SavedDay());
        ShowCounters();
    }

    /// <summary>For a story that has run out of days.</summary>
    public void EnableRuravSelectionUI(RuravStatus ruravStatus)
    {
        currentRuravStatus = ruravStatus;
        EnableRuravSelectionUI();
        ScriptRegistry.Current.storyEndPage.Get<ComingSoonScreen>().Show(ruravStatus);
    }

    public void OpenFromHome()
    {
        if (!LevelManager.Current.IsBuilding)
        {
            PlayerPrefsTracked.SetInt(RuravFtueKey, 1);
            ShowFirstUseHint(false);
            openFromHomePending = true;
            EnableRuravSelectionUI();
        }
    }

    public void DisableRuravSelectionUI()
    {
        uiObj.SetActive(false);
        OpenedFromHome = false;
    }

    public void CloseToHome()
    {
        if (uiObj.ActiveSelf && OpenedFromHome && !IsSwitchingRurav)
        {
            DisableRuravSelectionUI();
            SetActive(true);
            VXSDKAdsManager.instance.ShowBanner(AdPlacement.Home);
        }
    }

    /// <summary>The button is there on every day, except behind the wait screen.</summary>
    public void CheckForButtonShow(int currentDay)
    {
        selectedRurav = RuravPlayerPrefs.SelectedRurav;
        if (ruravSelectionButtonObj == null)
        {
            MakeSelectionButton();
        }

        ShowFirstUseHint(Preferences.GetInt(RuravFtueKey) == 0);
        SetActive(!ScriptRegistry.Current.premiumScreenManager.premiumscreen.ActiveInTree);
    }

    /// <summary>Shows or hides the home screen's button. It stays hidden while a day is being played.</summary>
    public void SetActive(bool value) =>
        ruravSelectionButtonObj.Alive()?.SetActive(value && !ScriptRegistry.Current.homeScreenManager.isGamePlaying
            && CharacterCustomizerManager.Instance is not { isCustmisationScreenOpen: true });

    public void HideSelectionButton() => SetActive(false);

    /// <summary>Reloads gems and skip tokens; the counters over the list follow a second later.</summary>
    public void LoadCurrency()
    {
        SaveGameManager.Current.LoadGlobalCurrencies();
        CallAfter(CounterDelaySeconds, ShowBalances);
    }

    /// <summary>Opens the promotion panel on a game of the studio.</summary>
    public void GetPromotionData() => GetPromotionScreen.GetPromotionData();

    /// <summary>Draws the panel again, for the game that it shows.</summary>
    public void UpdateUI() => GetPromotionScreen.UpdateUI();

    public void OnClickDownloadAumiButton() => GetPromotionScreen.OpenStore();

    protected override void OnWake() => page.PreloadSoon();

    protected override void OnEnabled() => PlayFabRestoreManager.Instance.OnRestoreComplete += OnRestoreComplete;

    protected override void OnDisabled() => PlayFabRestoreManager.Instance.OnRestoreComplete -= OnRestoreComplete;

    private void MakeSelectionButton()
    {
        var header = Finder.FindActive(gameScreenCanvas_name)
            ?? Finder.Named(gameScreenCanvas_name, inactive: true).FirstOrDefault(static item => item.Get<UiRect>() != null);
        if (header == null)
        {
            EngineLog.Warning($"[RuravSelection] '{gameScreenCanvas_name}' not found -- rurav button not spawned yet.");
            return;
        }

        ruravSelectionButtonObj = Things.Clone(ruravSelectionButtonObj_Prefab, header.Placement);
        ruravSelectionButtonObj.Name = ruravSelectionButtonObj_Prefab.Name;
        childManager = ruravSelectionButtonObj.Require<ChildManager>();
        childManager.GetChildByID(ruravSelectionButtonName)?.Require<Button>().Click.Add(OpenFromHome);
    }

    private void ShowFirstUseHint(bool shown) => childManager.Alive()?.GetChildByID(FirstUseHint)?.SetActive(shown);

    /// <summary>In the same frame when every story's days are loaded.</summary>
    private async Task BuildCardsAsync()
    {
        foreach (var story in ruravDetails.FindAll(story => LoadedStory(story.rurav)?.LevelsData == null))
        {
            await EnsureRuravLoadedAsync(story.rurav);
            LifeToken.ThrowIfCancellationRequested();
        }

        ruravSelectionHomeScreenV2.SetUpScreen(this);
    }

    private void ReloadCounters()
    {
        SaveGameManager.Current.LoadVariableData();
        LoadCurrency();
    }

    private void ShowBalances()
    {
        gemElement.UpdateUIElementDirect(ScriptRegistry.Current.diamondCurrencyDisplayer.currentValue);
        bingPassElement.UpdateUIElementDirect(Preferences.GetInt(StatId.SkipTokens));
    }

    private void ShowCounters()
    {
        gemElement.Show();
        bingPassElement.Show();
    }

    private void OnRestoreComplete()
    {
        EngineLog.Info($"uiObj is - {uiObj.ActiveSelf}");
        if (uiObj.ActiveSelf)
        {
            ReloadCounters();
            ShowCounters();
            ruravSelectionHomeScreenV2.Refresh();
        }
    }
}
