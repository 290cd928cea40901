/*
 * Fills and shows the panel for a story without a next day. Show stores whether the story is over,
 * and the texts and the notify offer are then chosen from that flag, so it is set before the panel
 * is drawn. The remaining handlers pass on to the store, the social pages or a restart.
 */
using Game.Base.Panels;
using Game.Base.Saves;
using Game.Content.Promotion;
using Game.DayPlay.Days;
using Game.DayPlay.Runner;
using Game.Economy.Waits;
using Game.Shell;

namespace Game.Content.StoryEnd;

/// <summary>Stands over the list of stories when the selected one has no next day: not yet, or because it is over.</summary>
public sealed class ComingSoonScreen : Component
{
    public required UIDialogueElement uIDialogueElement;
    public required Label commingsoonCurrentDay;
    public required Picture cover;
    public required LocalisedLabel title;
    public required LocalisedLabel about;
    public required NotifyMeOffer notifyMe;
    public required PromotionScreenReference promotionScreenReference;

    /// <summary>Asks before the story starts over.</summary>
    public required SceneObject question;

    private bool _isOver;

    private static ScriptRegistry Registry => ScriptRegistry.Current;

    public void Show(RuravStatus status)
    {
        _isOver = status == RuravStatus.Completed;
        ShowDailogueElement(true);
    }

    /// <summary>
    /// Called directly with true, it reuses the outcome of the last Show, or "more days" if there
    /// was none.
    /// </summary>
    public void ShowDailogueElement(bool isActive)
    {
        question.SetActive(false);
        if (!isActive)
        {
            uIDialogueElement.Hide();
            return;
        }

        uIDialogueElement.Show();
        Describe(RuravPlayerPrefs.SelectedRurav);
        promotionScreenReference.GetPromotionData();

        // Of a story that is over there will be no news.
        notifyMe.Owner.SetActive(!_isOver);
        if (!_isOver)
        {
            notifyMe.SetUp();
            // The holder follows its panel's own flag, which is read only after SetUp has run.
            notifyMe.Owner.SetActive(notifyMe.notifyPanel_RectTransform.Owner.ActiveSelf);
        }
    }

    public void DownloadProjectAumi() => promotionScreenReference.OpenStore();

    public void GotoInstagram() => Registry.followUsScreen.GotoInstagram();

    public void GotoDiscord() => Registry.followUsScreen.GotoDiscord();

    public void GotoYoutube() => Registry.followUsScreen.GotoYoutube();

    public void StartOver()
    {
        // This also clears OpenedFromHome, so CloseToHome does nothing afterwards.
        Registry.ruravSelection.DisableRuravSelectionUI();
        LevelManager.Current.RestartGame();
    }

    private void Describe(Rurav rurav)
    {
        var key = _isOver ? "finished" : "more_days";
        title.Text = new LocalisedText("Stories", key);
        // A finished main story gives "part2_open", another finished one "finished_about", an
        // unfinished one "more_days_about".
        about.Text = new LocalisedText("Stories", _isOver && rurav.IsMain() ? "part2_open" : key + "_about");
        commingsoonCurrentDay.Text = LevelManager.Current.currentDayText;
        // A story that is not listed clears the cover.
        cover.Sprite = Registry.ruravSelection.GetRuravDetails(rurav)?.ruravInfoSprite;
    }
}
