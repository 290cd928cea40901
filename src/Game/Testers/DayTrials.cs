/*
 * Gives testers shortcuts into special days, mission returns, the story list and the hunger
 * values. The day shortcuts share one gate, which checks the running day's type, clears the play
 * screen and only then starts the day's own routine. The other calls act on whatever is present.
 */
using Game.Character.Food;
using Game.Content.Stories;
using Game.Cutscenes;
using Game.Cutscenes.Days;
using Game.DayPlay.Progress;
using Game.DayPlay.Runner;
using Game.Shell;

namespace Game.Testers;

/// <summary>The testers' ways into a story or a day. One that the running day does not have is only logged.</summary>
public sealed class DayTrials : Component
{
    public void WakeDay3() => With<Day03CutSceneEventHandler>(day => day.StartDay3());

    public void StartSideDay() => With<TestableCommonCutSceneEventHandler>(day => day.StartDayDebug());

    /// <summary>Goes on at the line that is showing.</summary>
    public void ReturnFromMission()
    {
        // Without a current line there is nothing to return to, and the call does nothing.
        // Otherwise the line's own ids stand in for those of a completed mission.
        if (Dialogue.CurrentState?.Line.Entry is { } line)
        {
            ScriptRegistry.Current.cutSceneManager.DeliveryCompleteTrigger_onLevelComplete(line.ConversationId, line.Id);
        }
    }

    public void RefreshStoryList() => RuravUnlockFlowManager.NotifyUnlockProgressChanged();

    public void LogHunger()
    {
        if (Finder.First<HungerHandler>() is { } menu)
        {
            // P0 multiplies by 100, so 0.25 is logged as 25 %.
            EngineLog.Info(Invariant($"[Testers] Hunger {menu.GetCurrentHunger()}, {menu.GetHungerPercentage():P0}, ")
                + $"past the threshold: {menu.IsHungerPastTheshold()}");
        }
    }

    protected override void OnWake() =>
        Owner.AllInChildren<RuravButton>().ForEach(button => button.AssignRuravSelection(ScriptRegistry.Current.ruravSelection));

    /// <summary>
    /// Acts only while a game is being played and the current day exists and is a T or derived from
    /// it. Anything else is logged, and the screen stays as it was.
    /// </summary>
    private static void With<T>(Action<T> act) where T : CutSceneEventHandler
    {
        if (ScriptRegistry.Current.homeScreenManager.isGamePlaying && LevelManager.Current.currentDay.Alive() is T day)
        {
            PlayScreen.ClearForReplay();
            act(day);
        }
        else
        {
            EngineLog.Info($"[Testers] No day of a {typeof(T).Name} is being played.");
        }
    }
}
