using Game.Base.Panels;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.DayPlay.Days;
using Game.DayPlay.Runner;
using Game.Shell;

namespace Game.Content.Chapters;

/// <summary>Lets the player go to any day of the selected story that has been reached. A pick never lowers the furthest day.</summary>
public sealed class ChapterScreen : Component
{
    private const float FadeSeconds = 1f;

    /// <summary>Of a <see cref="ChapterPage"/>.</summary>
    public required LazyPage page;

    /// <summary>The button over the list of stories. The home screen has one with a rule of its own.</summary>
    public Button? openChapterScreenButton;

    /// <summary>In the main story, that button shows once the player has been beyond this day.</summary>
    public int unlockAfterDay = 50;

    private List<SeasonData> seasons = [];
    private int currentDay;
    private int maxUnlockedDay;
    private int currentSeasonIndex;

    private static ScriptRegistry Registry => ScriptRegistry.Current;

    private static int TotalDays => LevelManager.Current.levels_SO.GetTotalLevelsCount();

    private ChapterPage Page => page.Get<ChapterPage>();

    public static bool IsRuravCompleted() => RuravPlayerPrefs.SelectedRurav.IsFinished();

    public void RefreshOpenButtonVisibility(int day) => openChapterScreenButton.Alive()?.Owner.SetActive(
        Registry.ruravSelection.selectedRurav != Rurav.Marvane
        || unlockAfterDay < Math.Max(day, RuravPlayerPrefs.GetInt(SaveKey.MaxUnlockedDay, day)));

    public void OpenChapterScreen()
    {
        SoundManager.Instance?.PlayButtonSfx();
        seasons = LevelManager.Current.ruravSeasonData.ruravInfo.ruravInfos;
        currentDay = Math.Clamp(RuravPlayerPrefs.SelectedRurav.SavedDay(), 1, TotalDays);
        var stored = RuravPlayerPrefs.GetInt(SaveKey.MaxUnlockedDay, -1);
        maxUnlockedDay = Math.Min(stored, TotalDays);
        Reach(IsRuravCompleted() ? TotalDays : currentDay);

        currentSeasonIndex = GetSeasonIndexForDay(currentDay);
        BuildSeasonButtons();
        Page.chapterScreen.Show();
    }

    public void HideChapterScreen()
    {
        SoundManager.Instance?.PlayButtonSfx();
        Registry.ruravSelection.SetActive(true);
        Page.chapterScreen.Hide();
    }

    public void OnPrevSeason() => TurnTo(currentSeasonIndex - 1);

    public void OnNextSeason() => TurnTo(currentSeasonIndex + 1);

    /// <summary>A day outside all seasons belongs to the last.</summary>
    public int GetSeasonIndexForDay(int day) =>
        seasons.FindIndex(season => season.day.X <= day && day <= season.day.Y) is >= 0 and var index ? index : seasons.Count - 1;

    public void BuildSeasonButtons()
    {
        Page.prevSeasonButton.Interactable = currentSeasonIndex > 0;
        Page.nextSeasonButton.Interactable = currentSeasonIndex < seasons.Count - 1;
        Page.ShowSeason(seasons[currentSeasonIndex], TotalDays, day => LoadLevel(day).Forget());
        ApplyButtonColors();
    }

    public void ApplyButtonColors() => Page.MarkDays(currentDay, maxUnlockedDay);

    /// <summary>Ignored while a day is being built or a story switched.</summary>
    public async Task LoadLevel(int day)
    {
        if (LevelManager.Current.IsBuilding || Registry.ruravSelection.IsSwitchingRurav)
        {
            return;
        }

        RuravPlayerPrefs.SetInt(SaveKey.CurrentDay, day);
        Reach(day);
        currentDay = day;
        ApplyButtonColors();
        Registry.screenFade.FadeInFast(FadeSeconds);
        try
        {
            await LevelManager.Current.DownloadNextContentAndCreateDay();
            Registry.ruravSelection.GoHome();
        }
        catch (OperationCanceledException) when (!LifeToken.IsCancellationRequested)
        {
            // The player gave up the download, and the list of stories is open.
        }

        HideChapterScreen();
    }

    protected override void OnWake() => openChapterScreenButton.Alive()?.Click.Add(OpenChapterScreen);

    private void Reach(int day)
    {
        if (day > maxUnlockedDay)
        {
            maxUnlockedDay = day;
            RuravPlayerPrefs.SetInt(SaveKey.MaxUnlockedDay, day);
        }

        RuravPlayerPrefs.Save();
    }

    private void TurnTo(int index)
    {
        SoundManager.Instance?.PlayButtonSfx();
        if (index >= 0 && index < seasons.Count)
        {
            currentSeasonIndex = index;
            BuildSeasonButtons();
        }
    }
}
