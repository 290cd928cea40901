/*
 * Decides what the home screen offers, from the day, the selected story, the main story's
 * completion and saved keys. ApplyUnlockRules runs during ShowHomeScreen, once day is set and
 * before onHomeShown is raised. The business and dues rules are not in that run and take the day
 * as an argument, as onHomeShown hands it out. Those two only open their buttons; locking them
 * again is left to HomeScreenManager.LockAll.
 */
using Game.Base.Saves;
using Game.DayPlay.Chat;

namespace Game.Shell.Home;

// What the home screen offers on which day.
public sealed partial class InitializationManager
{
    public const int ChapterSelectionUnlockDay = 51;

    private const int ClosetFromDay = 5;
    private const int DuesFromDay = 6;
    private const int BusinessFromDay = 7;
    private const int StoreFromDay = 5;
    private const int FollowUsFromDay = 6;

    /// <summary>A goal is a sum of cash, and shows as long as that does.</summary>
    private const int GoalsUntilDay = TextGameUIController.CashVisibleUntilDay;

    public static IReadOnlyList<Rurav> StoriesWithCloset { get; } = [Rurav.Marvane, Rurav.Vozaz_Ezovi];

    private static bool IsMainStoryCompleted => Rurav.Marvane.IsFinished();

    private static Rurav Story => Registry.ruravSelection.selectedRurav.OrMain();

    private static HomeScreenManager Home => Registry.homeScreenManager;

    public static bool HasCloset(Rurav rurav) => StoriesWithCloset.Contains(rurav);

    public void CheckForCustomizationInitialization(int day)
    {
        EngineLog.Info(Invariant($"CheckForCustomizationInitialization :{day}"));
        var closet = Home.GetButton(HomeButtonId.Closet);
        // Takes away the whole place, padlock included, in a story without a closet. With one, the
        // place shows even while locked, unless HideLocked removes it afterwards in a side story.
        closet?.Owner.SetActive(HasCloset(Story));
        if (!HasCloset(Story))
        {
            EngineLog.Info($"[Init] Closet hidden — {Story} has no closet.");
            closet?.Lock();
            return;
        }

        var costumesUnlocked = RuravPlayerPrefs.HasKey(HomeKeys.CostumesUnlocked);
        // Any one is enough: with the main story unfinished and no key, day 4 locks the closet and
        // day 5 opens it; with the key, day 2 opens it too.
        var shown = IsMainStoryCompleted || day >= ClosetFromDay || costumesUnlocked;
        if (shown)
        {
            closet?.EnableButton();
        }
        else
        {
            closet?.Lock();
        }

        EngineLog.Info($"[Init] Closet {InWords(shown)} for {Story} "
            + Invariant($"(day={day}, marvaneCompleted={IsMainStoryCompleted}, costumesUnlocked={costumesUnlocked})"));
    }

    /// <summary>Goes by the main story's progress, whatever story is selected.</summary>
    public void CheckChapterSelectionButton()
    {
        if (Registry.chapterSelectionBtn.Alive() is not { } button)
        {
            EngineLog.Warning("[Init] chapterSelectionBtn is not assigned on ScriptRegistry -- cannot show or hide it.");
            return;
        }

        var current = PlayerPrefsTracked.GetInt(SaveKey.CurrentDay);
        // Takes the larger, so going back to an early day loses nothing: on day 3 with a stored
        // maximum of 60 the button stays. A current day of 51 also counts if the stored maximum is
        // only 40.
        var furthest = Math.Max(PlayerPrefsTracked.GetInt(SaveKey.MaxUnlockedDay), current);
        var shown = IsMainStoryCompleted || furthest >= ChapterSelectionUnlockDay;
        button.SetActive(shown);
        EngineLog.Info(Invariant($"[Init] chapterSelectionBtn {InWords(shown)} (Marvane furthest day={furthest}, ")
            + Invariant($"currently on={current}, completed={IsMainStoryCompleted}, unlocks at {ChapterSelectionUnlockDay})"));
    }

    public void CheckForBusinessInitialization(int day)
    {
        // Needs both: day 7 without the key changes nothing, nor does the key on day 6.
        if (day >= BusinessFromDay && RuravPlayerPrefs.HasKey(HomeKeys.BusinessUnlocked))
        {
            Home.GetButton(HomeButtonId.Business)?.EnableButton();
        }
    }

    /// <summary>The button is presented on every visit until a first bill has been paid.</summary>
    public void CheckForDuesInitialization(int day)
    {
        if (day < DuesFromDay)
        {
            return;
        }

        // Has to come before UnlockButton below, because EnableButton ends a presentation: the
        // other way round, pulse, hand and frame would stop at once.
        Home.GetButton(HomeButtonId.Dues)?.EnableButton();
        var unlocked = RuravPlayerPrefs.GetInt(HomeKeys.DuesUnlocked);
        EngineLog.Info(Invariant($"DUES PRef :{unlocked}"));
        if (unlocked == 0)
        {
            Home.UnlockButton(HomeButtonId.Dues);
        }
    }

    /// <summary>The first days of the main story are kept free of both.</summary>
    internal static void CheckStoreAndFollowUsButtons(int day)
    {
        // On day 5 of an unfinished main story the store shows without the follow-us button; day 6
        // brings both.
        var always = !Story.IsMain() || IsMainStoryCompleted;
        Registry.iAP_StoreManager.IAPStoreButton.SetActive(always || day >= StoreFromDay);
        Registry.followUsScreen.followUsBtnHomeScreen.SetActive(always || day >= FollowUsFromDay);
    }

    private static string InWords(bool shown) => shown ? "shown" : "hidden";

    private void ApplyUnlockRules()
    {
        CheckForCustomizationInitialization(day);
        CheckChapterSelectionButton();
        if (!Story.IsMain() || day >= GoalsUntilDay)
        {
            Registry.milestoneManager.content.Alive()?.Opacity = 0f;
        }

        CheckStoreAndFollowUsButtons(day);
        Registry.ruravSelection.CheckForButtonShow(day);
    }
}
