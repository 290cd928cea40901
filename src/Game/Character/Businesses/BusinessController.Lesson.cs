/*
 * Leads the player through a first visit to the business screen and records its end.
 * OnOpenBusinessFTUE either shuts the exit and shows the hand on the unlock button, or calls
 * PointAtExit, as a click on an unlock button does later. HandleFTUEClose clears these aids away
 * and stores the flag that keeps the lesson from starting again.
 */
using Game.Base.Panels;
using Game.Base.Saves;
using Game.Character.Screens;
using Game.Shell;
using Game.Shell.Home;

namespace Game.Character.Businesses;

// Day 6: the player is led to the jam stand.
public sealed partial class BusinessController
{
    /// <summary>Global: 1 once the screen has been closed for the first time.</summary>
    public const string HAS_BUSINESS_FTUE = "HAS_BUSINESS_FTUE";

    /// <summary>
    /// The takings wait for a later day than this, so day 7 is the first that can pay.
    /// </summary>
    private const int LessonDay = 6;

    public required Invitation lesson;

    private static bool IsLessonDone => PlayerPrefsTracked.GetInt(HAS_BUSINESS_FTUE) != 0;

    [ContentHook]
    public void BusinessBTN_FTUE()
    {
        if (!IsLessonDone)
        {
            lesson.Begin();
        }
    }

    /// <summary>The way out opens with the first purchase, or at once for a player who can't make it.</summary>
    public void OnOpenBusinessFTUE()
    {
        // Reads the rows' buttons, so LoadBusinessData must have built and priced them; without
        // rows the exit opens.
        if (IsLessonDone || !uiLookup.Values.Any(static row => row.unlockButton.Interactable))
        {
            PointAtExit();
            return;
        }

        View.closeBtn.Interactable = false;
        ShowUnlockHand(true);
        BehindScreen.Home.homeScreenButtonParent.SetActive(false);
        EngineLog.Info("Off 3");
        ScriptRegistry.Panel(PanelId.SoftMask).Show();
        ScriptRegistry.Panel(BusinessPanels.BusinessPointer).Hide();
    }

    /// <summary>Runs at every close.</summary>
    public void HandleFTUEClose()
    {
        PlayerPrefsTracked.SetInt(HAS_BUSINESS_FTUE, 1);
        RuravPlayerPrefs.SetInt(HomeKeys.BusinessUnlocked, 1);
        View.closeBtn.Interactable = true;
        ShowUnlockHand(false);
        BehindScreen.Home.EnableButtonsFTUE();
        ScriptRegistry.Panel(PanelId.SoftMask).Hide();
        ScriptRegistry.Panel(BusinessPanels.BusinessPointer).Hide();
        EngineLog.Info("<color=green>Business FTUE completed and saved.</color>");
    }

    /// <summary>
    /// OnUnlockClicked calls this before it checks day and cash, so a refused click frees the exit
    /// too. After the lesson it shows no pointer.
    /// </summary>
    private void PointAtExit()
    {
        View.closeBtn.Interactable = true;
        ShowUnlockHand(false);
        if (!IsLessonDone)
        {
            ScriptRegistry.Panel(PanelId.SoftMask).Hide();
            LessonHand.PointAt(BusinessPanels.BusinessPointer, View.closeBtn);
        }
    }

    private void ShowUnlockHand(bool show)
    {
        View.shadowMaskShape.SetActive(show);
        View.handPointerOnUnlockBtn.SetActive(show);
    }
}
