/*
 * Passes picks and replays on to the `RuravSelection`, and reads from it the levels and seasons
 * that are already loaded. `Show` finds that selection; `Refresh`, `OnBack` and `ShowDetail` do
 * nothing without it. While enabled, the screen rebuilds through `SetUpScreen` whenever unlock
 * progress or the language changes. In each late frame it also fits the top of the list under the
 * header.
 */
using Game.Base.Back;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Content.Stories;
using Game.DayPlay.Days;
using Game.DayPlay.Progress;
using Game.Shell;

namespace Game.Content.Hub;

/// <summary>The list of stories. It keeps nothing about them: every rebuild reads the saved progress anew.</summary>
public sealed partial class RuravSelectionHomeScreenV2 : Component
{
    public Label? screenTitle;
    public Label? stateCaption;
    public Button? backButton;

    /// <summary>Between the header, whose height depends on language and notch, and the list.</summary>
    public float headerGap = 30f;

    /// <summary>A panel is made from it for each story that the player asks about.</summary>
    public RuravDetailV2? detailPrefab;

    private RuravSelection? ruravSelection;
    private bool isRebuilding;
    private UiRect? scrollRect;
    private UiRect? _header;
    private RuravDetailV2? _detail;

    public static Label? FindText(SceneObject root, string name) =>
        root.AllInChildren<Label>(inactive: true).Find(text => text.Name == name);

    /// <summary>There is a way back only where there is a home screen to go back to.</summary>
    public void Show()
    {
        Owner.SetActive(true);
        ruravSelection = ruravSelection.Alive() ?? ScriptRegistry.Instance?.ruravSelection;
        var isFromHome = ruravSelection.Alive() is { OpenedFromHome: true };
        backButton.Alive()?.Owner.SetActive(isFromHome);
        backButton.Alive()?.Click.RemoveAll();
        backButton.Alive()?.Click.Add(OnBack);
        // Removed whether or not it is added again, so repeated calls leave one registration at
        // most, and none when the list was not opened from home.
        BackButtonManager.Instance?.UnRegister(OnBack);
        if (isFromHome)
        {
            BackButtonManager.Instance?.Register(OnBack);
        }

        Owner.InChildren<ScrollView>()?.VerticalPosition = 1f;
    }

    public void Hide() => Owner.SetActive(false);

    public void OnBack()
    {
        if (IsLive && ruravSelection != null && !ruravSelection.IsSwitchingRurav)
        {
            SoundManager.Instance?.PlayButtonSfx();
            ruravSelection.CloseToHome();
        }
    }

    public void Refresh()
    {
        // A call that comes while `isRebuilding` is set is dropped, not queued.
        if (IsLive && !isRebuilding && ruravSelection != null)
        {
            SetUpScreen(ruravSelection);
        }
    }

    public void Select(RuravDetails story) => ruravSelection.Alive()?.SelectRurav(story);

    public void Replay(RuravDetails story) => ruravSelection.Alive()?.ReplayRurav(story);

    public Levels_SO? LoadedLevels(RuravDetails story) => ruravSelection.Alive()?.LoadedStory(story.rurav)?.LevelsData;

    public int TotalLevels(RuravDetails story) => LifeChapterAccess.TotalLevels(story.rurav, LoadedLevels(story));

    public bool AtRuravEnd(RuravDetails story, int day, int total) => LifeChapterAccess.AtRuravEnd(LoadedLevels(story), day, total);

    /// <summary>
    /// Marvane alone has a second source: when the selection has no seasons for it, those of the
    /// story in `gameSO` serve, provided its id is "marvane". Any other story gives null until its
    /// data is loaded.
    /// </summary>
    public RuravSeasonData? SeasonsOf(Rurav rurav) =>
        ruravSelection.Alive()?.LoadedStory(rurav)?.RuravSeasonData
        ?? (rurav == Rurav.Marvane && App.GetInstance()?.gameSO.RuravSo is { RuravID: "marvane" } booted ? booted.RuravSeasonData : null);

    protected override void OnEnabled()
    {
        RuravUnlockFlowManager.OnUnlockProgressChanged += Refresh;
        Locales.SelectedChanged += OnLocaleChanged;
    }

    protected override void OnDisabled()
    {
        RuravUnlockFlowManager.OnUnlockProgressChanged -= Refresh;
        Locales.SelectedChanged -= OnLocaleChanged;
        // Neither the back handler nor an open panel may outlast the list.
        BackButtonManager.Instance?.UnRegister(OnBack);
        _detail.Alive()?.Close();
    }

    protected override void OnLateFrame()
    {
        scrollRect = scrollRect.Alive() ?? Owner.InChildren<ScrollView>(inactive: true)?.Rect;
        _header = _header.Alive() ?? FindHeader();
        if (scrollRect == null || _header == null)
        {
            return;
        }

        var screen = Owner.Require<UiRect>();
        // The distance from the screen's top edge down to the header's lower edge, plus
        // `headerGap`. With the top at 960 and the header ending at 760 it is 30 + 200 = 230, so
        // `OffsetMax.Y` becomes -230. The sum below is then 0, and nothing is written until the
        // gap changes by more than half a unit.
        var gap = headerGap + screen.Box.Max.Y - _header.BoundsIn(screen).Min.Y;
        if (MathF.Abs(gap + scrollRect.OffsetMax.Y) > 0.5f)
        {
            scrollRect.OffsetMax = scrollRect.OffsetMax with { Y = -gap };
        }
    }

    /// <summary>
    /// Takes the "Header Frame" under the title's parent if there is one, else that parent itself.
    /// </summary>
    private UiRect? FindHeader() =>
        screenTitle.Alive()?.Placement.Parent is { } parent ? (parent.Find("Header Frame") ?? parent).Owner.Get<UiRect>() : null;

    private void OnLocaleChanged(Locale locale) => Refresh();

    private void ShowDetail(RuravDetails story)
    {
        // One panel at a time, and none while a switch is running.
        if (_detail == null && detailPrefab != null && ruravSelection != null && !ruravSelection.IsSwitchingRurav)
        {
            SoundManager.Instance?.PlayButtonSfx();
            _detail = Things.Clone(detailPrefab, Placement);
            _detail.Owner.Name = detailPrefab.Name;
            _detail.SetupScreen(ruravSelection, story);
        }
    }
}
