namespace Engine.Conversations;

/// <summary>
/// Sets the dialogue engine up and outlives its scene; a later copy destroys its whole object. The components beside it receive the
/// notices. When it is destroyed, the conversation stops and databases and variables are forgotten; registered functions stay.
/// </summary>
public sealed class DialogueHost : Component
{
    /// <summary>The cast and the starting values of the variables, for the time before the first day is built.</summary>
    public DialogueDatabase? InitialDatabase;

    public static DialogueHost? Instance => Singleton.Of<DialogueHost>();

    protected internal override void OnWake()
    {
        if (!Singleton.ClaimForGood(this))
        {
            return;
        }

        // A host that was destroyed in this very frame has not cleared up yet.
        Forget();
        if (InitialDatabase != null)
        {
            Dialogue.AddDatabase(InitialDatabase.Clone());
        }

        Lua.WarmUp();
    }

    protected internal override void OnDestroyed()
    {
        if (IsAwake && Instance == null)
        {
            Forget();
        }
    }

    private static void Forget()
    {
        Session.State<ConversationRunner>().Reset();
        Dialogue.Master.Clear();
        Dialogue.Variables.Clear();
    }
}
