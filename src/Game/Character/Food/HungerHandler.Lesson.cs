using Game.Analytics;
using Game.Base.Panels;
using Game.Character.Screens;
using Game.Cutscenes;
using Game.DayPlay.Import;
using Game.DayPlay.Stats;
using Game.Shell;

namespace Game.Character.Food;

// Day 2: the hero is made hungry, and the day waits until he has eaten.
public sealed partial class HungerHandler
{
    private const int LessonDay = 2;
    private const int HungryHp = 50;

    public required Invitation lesson;
    public bool isFtuePlaying;
    public bool hasPlayedFTUE;

    private bool foodButtonsInitialized;

    private static UIDialogueElement SettingsButton => ScriptRegistry.Panel(PanelId.SettingsButton);

    [ContentHook]
    public void ShowFtue()
    {
        isFtuePlaying = hasPlayedFTUE = true;
        foodButtonsInitialized = false;
        if (Dialogue.Variables.GetInt(DialogueContract.DayVariable) != LessonDay)
        {
            return;
        }

        // Also in a replay, the toast is on the house.
        foods[0].foodCount = 1;
        Counters.Of(StatId.Hp).UpdateUIElementDirect(HungryHp);
        ScriptRegistry.Current.cutSceneManager.PauseCutscene();
        PlayScreen.ShowEllipsis(true);
        DisableButtons();
        lesson.Begin();
        SettingsButton.Hide();
    }

    /// <summary>The button has come up. Only now does the day's scene stand, which has cut to the lesson's line meanwhile.</summary>
    public void OnLessonPresented()
    {
        BehindScreen.PauseDay();
        AnalyticsEvents.instance.RuravUniqueEvent("ftue_food_start");
    }

    /// <summary>In the lesson, only the first food can be had, and the hand shows it. Only the first call in each acts.</summary>
    public void InitializeFoodButtons()
    {
        if (foodButtonsInitialized)
        {
            return;
        }

        foodButtonsInitialized = true;
        UpdateFoodButtons(View.foodButtons);
        if (isFtuePlaying)
        {
            DisableButtonsForFTUE();
            var first = View.foodButtons[0];
            first.Initialize(foods[0]);
            View.scrollView.On = false;
            if (first.ShownButton.Interactable)
            {
                LessonHand.PointAt(FoodPanels.FoodPointer, first.ShownButton);
            }
        }
    }

    public void DisableButtons()
    {
        BuiltRows.ForEach(static row => row.SetInteractable(false));
        SettingsButton.canvasGroup.Interactable = false;
    }

    public void EnableButtons(int startIndex)
    {
        foreach (var row in BuiltRows.Skip(startIndex))
        {
            row.SetInteractable(true);
        }

        SettingsButton.canvasGroup.Interactable = true;
    }

    public void DisableButtonsForFTUE()
    {
        if (isFtuePlaying)
        {
            EngineLog.Info("FTUE Plating");
            DisableButtons();
        }
    }

    /// <summary>With this, the lesson goes on after the first bite and shows the way out.</summary>
    public void ClearSavedData() => hasPlayedFTUE = false;

    private void PointAtExit()
    {
        foods[0].foodCount = 0;
        LessonHand.PointAt(FoodPanels.FoodExitPointer, View.closeFoodPanelButton);
        EngineLog.Info("Food consumed during FTUE, showing exit button.");
        DisableButtons();
    }

    private void EndLesson()
    {
        if (isFtuePlaying)
        {
            ScriptRegistry.Panel(FoodPanels.FoodPointer).Hide();
            ScriptRegistry.Panel(FoodPanels.FoodExitPointer).Hide();
            ScriptRegistry.Current.cutSceneManager.Unpause();
            BehindScreen.ResumeDay();
            EnableButtons(0);
            SettingsButton.Show();
        }

        isFtuePlaying = false;
        hasPlayedFTUE = true;
        screen.BuiltView<FoodMenuView>()?.scrollView.On = true;
    }
}
