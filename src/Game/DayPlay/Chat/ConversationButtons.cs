namespace Game.DayPlay.Chat;

/// <summary>Makes the button beside it start a conversation.</summary>
[Needs(typeof(Button))]
public sealed class ConversationAdvanceButton : Component
{
    /// <summary>The conversation's title.</summary>
    public string converstionID = "";

    public void SetConverstionID(string title) => converstionID = title;

    public void StartNewConversation()
    {
        Dialogue.StopAll();
        Dialogue.Start(converstionID);
    }

    protected override void OnFirstFrame() => Owner.Require<Button>().Click.Add(StartNewConversation);
}

/// <summary>Lets a bound event continue the conversation.</summary>
public sealed class ConversationNextDialogueEntry : Component
{
    public void AdvanceConversation() => Dialogue.Continue();
}
