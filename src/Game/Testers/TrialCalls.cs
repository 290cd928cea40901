using Game.Base.Panels;
using Game.DayPlay.Chat;
using Game.DayPlay.Runner;
using Game.DayPlay.Stats;
using Game.Shell;

namespace Game.Testers;

/// <summary>What the debug screen's page of calls needs beyond the calls that its document can bind by itself.</summary>
public sealed class TrialCalls : Component
{
    public required Sprite businessIcon;

    /// <summary>Says what the game answered.</summary>
    public required Label readout;

    public required ConversationAdvanceButton chatStarter;

    private static TextGameUIController Chat => ScriptRegistry.Current.textGameController;

    public void ShowAlert() =>
        GenericPopUp.Instance?.ShowBtn(PopUpType.Alert, "No video is available right now. Try again in a moment.", "OK");

    public void AddBusinessBubble()
    {
        Chat.CreateBusinessDialogueElement("The jam stand had a good morning.", businessIcon, out var bubble);
        bubble.ShowBadge(StatId.Cash, 40);
    }

    /// <summary>Only the conversation of the day that is built can be started.</summary>
    public void AimAtToday() => chatStarter.SetConverstionID(LevelManager.Current.Today.ConversationTitle);

    public void ShowDays() => readout.Text = Invariant(
        $"Counter {LevelManager.Current.CurrentDay()} · dialogue {ScriptRegistry.Current.initializationManager.GetDay()}")
        + Invariant($" · card {ScriptRegistry.Current.dayCompleteHandler.startConversationId}");
}
