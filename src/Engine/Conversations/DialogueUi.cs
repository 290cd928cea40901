namespace Engine.Conversations;

/// <summary>
/// The root of the screen that shows conversations. While it is live, its menu draws the answers and the components beside it receive
/// the notices.
/// </summary>
public sealed class DialogueUi : Component
{
    public ChoiceMenu? Menu;

    /// <summary>For the click of a continue button.</summary>
    public void OnConversationContinue() => Dialogue.Continue();

    protected internal override void OnEnabled()
    {
        var runner = Session.State<ConversationRunner>();
        runner.Ui = this;

        // The conversation has gone on while the screen was off.
        if (runner is { IsMenuOpen: true, State: { } state })
        {
            if (Menu != null && !Menu.Shows(state.Responses))
            {
                Menu.ShowResponses(state.Responses);
            }
        }
        else
        {
            Menu.Alive()?.Close();
        }
    }

    protected internal override void OnDisabled()
    {
        var runner = Session.State<ConversationRunner>();
        if (ReferenceEquals(runner.Ui, this))
        {
            runner.Ui = null;
        }
    }
}
