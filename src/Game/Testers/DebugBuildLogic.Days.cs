/*
 * Offers one button for each day of the selected story and jumps to the day that is pressed.
 * Opening the menu refreshes the current day and marks its button, building the buttons first if
 * there are none. A jump saves the day, then has it built and ends on the home screen.
 */
using Game.Base.Saves;
using Game.DayPlay.Runner;
using Game.Shell;

namespace Game.Testers;

public sealed partial class DebugBuildLogic
{
    private const float JumpFadeSeconds = 1f;

    /// <summary>Holds the day buttons. Its first child is the scene's own, and stays.</summary>
    public required Placement content;

    public required SceneObject buttonPrefab;
    public int firstLevelBuildIndex;
    public Colour normalButtonColor = Colour.White;
    public Colour highlightButtonColor = new(1f, 0f, 0f);
    public Colour normalTextColor = Colour.Black;
    public Colour highlightTextColor = Colour.White;

    /// <summary>
    /// Empty means that the buttons must be built before the next highlight.
    /// </summary>
    private readonly List<Button> spawnedButtons = [];
    private int currentDay;
    /// <summary>
    /// The story that the buttons belong to; a different selection makes RefreshDays drop them.
    /// </summary>
    private Rurav selectedRurav;

    private static int DayCount => LevelManager.Current.levels_SO.levels.Length;

    /// <summary>Jumps to the day of this index, from 0, with the side activities that the story would have opened by then.</summary>
    public void LoadLevel(int buildIndex) => JumpAsync(buildIndex + 1).Forget();

    /// <summary>
    /// Keeps the day between 1 and the number of days: with 30 days, a saved 0 gives 1 and a saved
    /// 31 gives 30.
    /// </summary>
    private static int SavedDay() => Math.Min(Math.Max(RuravPlayerPrefs.SelectedRurav.SavedDay(), 1), DayCount);

    // The buttons, one for each day, wait for somebody who needs them: no player's start should pay for them.
    private Task Init()
    {
        currentDay = SavedDay();
        return Task.CompletedTask;
    }

    private void RefreshDays()
    {
        currentDay = SavedDay();
        var story = ScriptRegistry.Current.ruravSelection.selectedRurav;
        if (story != selectedRurav)
        {
            selectedRurav = story;
            spawnedButtons.Clear();
        }

        HighlightCurrent(currentDay);
    }

    private void BuildButtons()
    {
        // Runs backwards, so that a removal cannot shift the children still to be visited, and
        // stops before index 0 to spare the first.
        for (var i = content.Children.Count - 1; i > 0; i--)
        {
            Things.Destroy(content.Children[i].Owner);
        }

        spawnedButtons.Clear();
        for (var i = 0; i < DayCount; i++)
        {
            // Declared inside the loop so that each click keeps its own value; i is shared by all
            // rounds. With a first index of 0, the third button holds 2, and LoadLevel turns that
            // into day 3.
            var buildIndex = i + firstLevelBuildIndex;
            var button = Things.Clone(buttonPrefab, content).Require<Button>();
            button.Owner.Name = Invariant($"DayButton_{i + 1}");
            button.Owner.InChildren<Label>(inactive: true)?.Text = Invariant($"{i + 1}");
            button.Click.Add(() => LoadLevel(buildIndex));
            spawnedButtons.Add(button);
        }
    }

    private void HighlightCurrent(int day)
    {
        if (spawnedButtons is [])
        {
            BuildButtons();
        }

        foreach (var (i, button) in spawnedButtons.Index().Where(each => each.Item != null))
        {
            // Positions count from 0 and days from 1.
            var isCurrent = i + 1 == day;
            button.Owner.InChildren<Label>(inactive: true)?.Colour = isCurrent ? highlightTextColor : normalTextColor;
            if (button.Owner.Get<Picture>() is { } image)
            {
                image.Colour = isCurrent ? highlightButtonColor : normalButtonColor;
                button.NormalColour = image.Colour;
            }
        }
    }

    /// <summary>
    /// The day is saved and its activities are unlocked before the new day is created, and the home
    /// screen waits for that to finish. The fade starts before the menu's sheet is hidden.
    /// </summary>
    private async Task JumpAsync(int day)
    {
        RuravPlayerPrefs.SetInt(SaveKey.CurrentDay, day);
        PlayerPrefsTracked.Save();
        currentDay = day;
        HighlightCurrent(day);
        ScriptRegistry.Current.screenFade.FadeInFast(JumpFadeSeconds);
        debugscreen.SetActive(false);
        LevelManager.UnlockActivitiesOf(day);

        await LevelManager.Current.DownloadNextContentAndCreateDay();
        ScriptRegistry.Current.initializationManager.ShowHomeScreen();
    }
}
