using Game.Cutscenes;
using Game.DayPlay.Runner;
using Game.Shell;
using Game.Shell.Home;

namespace Game.Character.Screens;

/// <summary>What a side screen asks of whatever it opens over: the home screen, or a running day.</summary>
internal static class BehindScreen
{
    public static HomeScreenManager Home => ScriptRegistry.Current.homeScreenManager;

    public static bool IsHome => Home.homeScreenOpen;

    private static CutSceneEventHandler? Today => LevelManager.Instance?.currentDay.Alive();

    /// <summary>At home: the stats show, the chat's surface rises behind the screen, and the day can't be started.</summary>
    public static void MakeRoom()
    {
        if (IsHome)
        {
            PlayScreen.Chat.ShowVariableUIElements();
            PlayScreen.Chat.ToggleTextArea(hide: false);
            ShowNextDayButton(false);
        }
    }

    public static void GiveRoomBack()
    {
        if (IsHome)
        {
            PlayScreen.Chat.MinimizeTextArea();
        }

        Restore();
    }

    /// <summary>Time runs again, and at home all buttons are back.</summary>
    public static void Restore()
    {
        GameClock.Scale = 1f;
        ShowNextDayButton(true);
        Home.homeScreenButtonParent.SetActive(IsHome);
        Home.OnSideScreenClosed();

        // The goal shows the cash, which may have been spent.
        if (IsHome && ScriptRegistry.Current.milestoneManager.content.Alive() is { Opacity: > 0f })
        {
            ScriptRegistry.Current.milestoneManager.RestoreFromSave();
        }
    }

    /// <summary>Only at home.</summary>
    public static void ShowNextDayButton(bool show)
    {
        if (IsHome)
        {
            ScriptRegistry.Current.dayCompleteHandler.nextDayButton.Owner.SetActive(show);
        }
    }

    public static void PauseDay() => Today?.PauseCutscene();

    /// <summary>The scene plays on, and the player may read on.</summary>
    public static void ResumeDay()
    {
        if (Today is { isPaused: true } today)
        {
            today.Unpause();
        }

        PlayScreen.ShowEllipsis(false);
    }
}
