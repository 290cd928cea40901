/*
 * Runs the panel from the press of a card to the switch of story. `SelectRurav` and `ReplayRurav`
 * load the story, fill the panel and show it; its Continue button then calls `SelectRuravAsync`
 * and hides the panel when that ends. `openingRuravInfo` and `IsSwitchingRurav` keep another
 * opening from starting while one is under way or a switch is running.
 */
using Game.Base.Back;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Content.Hub;
using Game.DayPlay.Runner;

namespace Game.Content.Stories;

// The panel between a story's card and its home screen.
public sealed partial class RuravSelection
{
    private bool openingRuravInfo;

    private RuravInfoFields ruravInfoFields => Page.ruravInfoFields;

    /// <summary>Opens the panel, as soon as the story's data is there.</summary>
    public void SelectRurav(RuravDetails? story) => OpenRuravInfoAsync(story, fromTheStart: false).Forget();

    /// <summary>The same for day 1. Nothing is stored before Continue, so closing the panel or the game loses nothing.</summary>
    public void ReplayRurav(RuravDetails? story) => OpenRuravInfoAsync(story, fromTheStart: true).Forget();

    private async Task OpenRuravInfoAsync(RuravDetails? story, bool fromTheStart)
    {
        if (story == null || openingRuravInfo || IsSwitchingRurav)
        {
            return;
        }

        openingRuravInfo = true;
        try
        {
            await EnsureRuravLoadedAsync(story.rurav);
            // Checked after the wait, in which the player may have left the list. Filling comes
            // before showing, so a story without loaded data leaves the panel closed.
            if (!IsDestroyed && ruravSelectionHomeScreenV2.Owner.ActiveInTree && FillRuravInfo(story, fromTheStart))
            {
                ShowRuravInfo(true);
                EngineLog.Routine(LogKind.Error, "EnableRuravInfo");
            }
        }
        finally
        {
            // Cleared after a failed load too, or no panel could be opened again.
            openingRuravInfo = false;
        }
    }

    private bool FillRuravInfo(RuravDetails story, bool fromTheStart)
    {
        if (LoadedStory(story.rurav) is not { IsPlayable: true, LevelsData: { } days })
        {
            EngineLog.Warning($"[RuravSelection] {story.rurav}: rurav data is not loaded -- rurav info not opened.");
            return false;
        }

        var fields = ruravInfoFields;
        // Days count from 1: day 3 reads `levels[2]`. A day outside the list gives no level, and
        // the summary and status are then empty.
        var day = fromTheStart ? 1 : story.rurav.SavedDay();
        var level = days.levels.ElementAtOrDefault(day - 1)?.Level;
        // A story without a picture of its own keeps the one shown before.
        fields.ruravImage.Sprite = story.ruravInfoSprite ?? fields.ruravImage.Sprite;
        fields.ruravTitle.Text = story.ruravTitle_localized.Get();
        fields.tagLineText.Text = story.ruravSubTitle_localized.Get();
        fields.summaryText.Text = level?.levelCompleteDescription.Get() ?? "";
        fields.ruravStatus.Text = level?.levelCompleteDay.Get() ?? "";
        fields.playButtonText.Text = (day < 2 ? fields.playButtonTitle_localized : fields.resumeButtonTitle_localized).Get();
        Offer(fields.continueButton, () => ContinueAsync(story.rurav, fromTheStart).Forget());
        Offer(fields.closeButton, OnClickClose);
        Offer(fields.restartButton, () => OnClickRestart(story.rurav));
        return true;

        // The same buttons serve one story after another, so the previous handler must go first;
        // otherwise Continue would start the earlier story too. Enabling undoes what an earlier
        // Continue or Restart switched off.
        static void Offer(Button button, Action action)
        {
            button.Click.RemoveAll();
            button.Click.Add(action);
            button.Interactable = true;
        }
    }

    private void ShowRuravInfo(bool show)
    {
        Page.ruravInfoScreenObj.SetActive(show);
        BackButtonManager.Instance?.UnRegister(OnClickClose);
        if (show)
        {
            BackButtonManager.Instance?.Register(OnClickClose);
        }
    }

    /// <summary>The panel stays up while the switch runs, and so keeps the cards from being pressed.</summary>
    private async Task ContinueAsync(Rurav rurav, bool fromTheStart)
    {
        if (IsSwitchingRurav || LevelManager.Current.IsBuilding)
        {
            return;
        }

        ruravInfoFields.continueButton.Interactable = ruravInfoFields.closeButton.Interactable = false;
        SoundManager.Instance?.PlayButtonSfx();
        if (fromTheStart)
        {
            // Both steps come before `SelectRuravAsync`, so the switch begins with day 1 stored
            // for this story and none selected.
            PlayerPrefsTracked.SetInt(RuravPlayerPrefs.GetRuravSpecificKey(SaveKey.CurrentDay, rurav), 1);
            selectedRurav = Rurav.None;
        }

        ReportPlay(rurav);
        EngineLog.Routine(LogKind.Error, "OnClickContinue");
        try
        {
            await SelectRuravAsync(rurav);
        }
        finally
        {
            // Hides the panel after a failed switch too, unless this object was destroyed
            // meanwhile.
            this.Alive()?.ShowRuravInfo(false);
        }
    }

    private void OnClickRestart(Rurav rurav)
    {
        ruravInfoFields.restartButton.Interactable = false;
        SoundManager.Instance?.PlayButtonSfx();
        ReportPlay(rurav);
    }

    private void OnClickClose()
    {
        // The back button also arrives here, and disabling `closeButton` does not stop it, so a
        // running switch is checked for as well.
        if (!IsSwitchingRurav)
        {
            SoundManager.Instance?.PlayButtonSfx();
            ShowRuravInfo(false);
            EngineLog.Routine(LogKind.Error, "OnClickClose");
        }
    }
}
