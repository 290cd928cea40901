namespace Engine.Conversations;

/// <summary>
/// Sets the dialogue engine up, and takes it down when destroyed: the conversation stops, databases and variables are forgotten,
/// registered functions stay. The components beside it receive the notices. A later copy destroys its whole object.
/// </summary>
public sealed class DialogueHost : Component
{
    /// <summary>The cast and the starting values of the variables, for the time before the first day is built.</summary>
    public DialogueDatabase? InitialDatabase;

    public bool KeepAcrossScenes = true;

    public static DialogueHost? Instance => Session.State<Slot>().Host.Alive();

    protected internal override void OnWake()
    {
        if (Instance is { IsMarked: false })
        {
            Things.Destroy(Owner);
            return;
        }

        Instance?.TakeDown();
        Session.State<Slot>().Host = this;
        if (KeepAcrossScenes)
        {
            Scenes.KeepAcrossScenes(Owner);
        }

        if (InitialDatabase != null)
        {
            Dialogue.AddDatabase(InitialDatabase.Clone());
        }

        Lua.WarmUp();
    }

    protected internal override void OnDestroyed()
    {
        if (ReferenceEquals(Session.State<Slot>().Host, this))
        {
            TakeDown();
        }
    }

    private void TakeDown()
    {
        Session.State<ConversationRunner>().Reset();
        Dialogue.Master.Clear();
        Dialogue.Variables.Clear();
        Session.State<Slot>().Host = null;
    }

    private sealed class Slot
    {
        public DialogueHost? Host { get; set; }
    }
}
