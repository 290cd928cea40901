namespace Engine.Conversations;

/// <summary>The front of the dialogue engine. One conversation runs at a time; docs/dialogue.md has the rules.</summary>
public static class Dialogue
{
    /// <summary>The player has picked an answer. Raised before the menu closes and the answer's entry is reached.</summary>
    public static event Action<Response> ResponseSelected
    {
        add => Runner.SelectionListeners.Add(value);
        remove => Runner.SelectionListeners.Remove(value);
    }

    public static MasterDatabase Master => Session.State<MasterDatabase>();

    public static DialogueVariables Variables => Session.State<DialogueVariables>();

    /// <summary>True while a <see cref="DialogueHost"/> has set the engine up.</summary>
    public static bool IsReady => DialogueHost.Instance != null;

    public static bool IsActive => Runner.IsActive;

    /// <summary>A line is shown, and <see cref="Continue"/> would go on from it.</summary>
    public static bool WaitsForContinue => Runner.WaitsForContinue;

    public static bool IsMenuOpen => Runner.IsMenuOpen;

    /// <summary>None outside a conversation. While an entry's script and calls run, it is still that of the line before.</summary>
    public static ConversationState? CurrentState => Runner.State;

    /// <summary>Of the conversation started last, even when it has ended; empty before the first.</summary>
    public static string LastConversationTitle => Runner.LastTitle;

    /// <summary>Of the conversation started last, even when it has ended; -1 before the first.</summary>
    public static int LastConversationId => Runner.LastId;

    /// <summary>The live dialogue UI, if any.</summary>
    public static DialogueUi? Ui => Runner.Ui.Alive();

    /// <summary>
    /// The code behind the titles of localised fields. Setting it reads the answers on offer again and redraws their buttons.
    /// </summary>
    public static string Language
    {
        get => Runner.Language;
        set => SetLanguage(value, value);
    }

    private static ConversationRunner Runner => Session.State<ConversationRunner>();

    /// <summary>Also gives the database's variables their starting values, unless they have a value already.</summary>
    public static void AddDatabase(DialogueDatabase database)
    {
        Master.Add(database);
        Variables.SetMissing(database.Variables);
    }

    /// <summary>Variables keep their values.</summary>
    public static void RemoveDatabase(DialogueDatabase database) => Master.Remove(database);

    /// <summary>
    /// Shows the entry, whatever its conditions say, in place of any running conversation. The root is not shown, but what follows it.
    /// An unknown title or entry is logged and changes nothing.
    /// </summary>
    public static void Start(string title, Placement? actor = null, Placement? conversant = null, int entryId = 0) =>
        Runner.Start(title, actor, conversant, entryId);

    public static void StopAll() => Runner.Stop();

    /// <summary>Goes on to the next line, the menu or the end. Ignored unless a line waits for it.</summary>
    public static void Continue() => Runner.Continue();

    /// <summary>Takes an answer. Ignored unless it is one of the open menu.</summary>
    public static void Choose(Response response) => Runner.Choose(response);

    /// <summary>
    /// Lets any object receive the notices, as the components beside the host and the dialogue UI do. They go by method name, with or
    /// without the argument: <c>OnConversationStart</c> and <c>OnConversationEnd</c> (the actor's <see cref="Placement"/> or none),
    /// <c>OnConversationLine</c> (<see cref="DialogueLine"/>), <c>OnConversationResponseMenu</c> (an array of <see cref="Response"/>).
    /// </summary>
    public static void AddScreen(object screen) => Runner.Notices.Add(screen);

    /// <summary>Sets the <see cref="Language"/> of the fields, and a finer one for the tables and translated lines.</summary>
    public static void SetLanguage(string language, string ofTexts) => Runner.SetLanguage(language, ofTexts);

    public static void RemoveScreen(object screen) => Runner.Notices.Remove(screen);
}
