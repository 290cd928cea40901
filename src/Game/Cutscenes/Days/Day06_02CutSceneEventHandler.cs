/*
 * Opens the dialogue titled DAY08 at entry 490 and gives both the day and the home screen a clip
 * by name.
 */
namespace Game.Cutscenes.Days;

/// <summary>Day 8: the four lids. Each of its clips names its director itself.</summary>
public sealed class Day06_02CutSceneEventHandler : CutSceneEventHandler
{
    private const int KitchenEntry = 490;

    public override string ConversationTitle => "DAY08";

    public override void StartDay()
    {
        base.StartDay();
        ShowContent();
        PlayScreen.Fade();
        HideButtonElipsis();
        LoadStats();
        ShowStats();
        PlayClipFromStart("1_D6_2_Start");
        ContinueAt(KitchenEntry);
        // Hidden above while the scene is set up, and shown again once the dialogue has its entry.
        ShowButtonElipsis();
    }

    public override void HomeScreenCycle()
    {
        base.HomeScreenCycle();
        PlayClipFromStart("0_D6_2_Home screen");
    }

    protected override void OnWake() => HideContent();
}
