/*
 * Opens the dialogue titled DAY010 at entry 251, and gives content hooks for losing the day, for
 * taking over the restart button and for meeting Rico.
 */
namespace Game.Cutscenes.Days;

/// <summary>Day 10: the quay, Rico and the dog. It can be lost.</summary>
public sealed class Day08CutSceneEventHandler : CutSceneEventHandler
{
    private const int QuayEntry = 251;
    private const int RicoDay = 9;
    private const int RicoEntry = 64;

    public override string ConversationTitle => "DAY010";

    public override void StartDay()
    {
        base.StartDay();
        LoadStats();
        ShowStats();
        Stage("1-Day-8_Start");
        PlayScreen.Fade();
        ContinueAt(QuayEntry);
    }

    [ContentHook]
    public void GameOver() => GameOverTexts.Show("caught");

    /// <summary>The day's first line calls it.</summary>
    [ContentHook]
    public void AssignReplayButtonEvents() => TakeRestartButton();

    [ContentHook]
    public void MeetRico()
    {
        Stage("3-Meet_Rico");
        PlayScreen.Fade();
        // Entry 64 is looked up in day 9, so the day has to be passed along with it.
        ContinueInDay(RicoDay, RicoEntry);
    }

    protected override void OnFirstFrame() => HideContent();
}
