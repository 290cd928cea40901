namespace Engine.Conversations;

/// <summary>A way from one entry to another. Links are tried in the order of their list.</summary>
public readonly record struct Link(
    int OriginConversationId, int OriginEntryId, int DestinationConversationId, int DestinationEntryId, bool IsConnector = false);

/// <summary>One line, answer or silent step of a conversation.</summary>
public sealed class DialogueEntry
{
    public const string DialogueTextField = "Dialogue Text";
    public const string MenuTextField = "Menu Text";
    public const string SequenceField = "Sequence";
    public const string EventGuidField = "EventGuid";

    public int Id { get; init; }

    public int ConversationId { get; init; }

    public string Title { get; set; } = "";

    public bool IsRoot { get; init; }

    /// <summary>A group is never shown; it stands for its links.</summary>
    public bool IsGroup { get; init; }

    public int ActorId { get; set; }

    public int ConversantId { get; set; }

    /// <summary>A Lua expression. While it is false, no link leads here.</summary>
    public string Conditions { get; set; } = "";

    /// <summary>Lua code, run when the entry is reached.</summary>
    public string Script { get; set; } = "";

    /// <summary>Run when the entry is reached, after its script.</summary>
    public BoundEvent OnExecute { get; init; } = new();

    public List<Link> Links { get; init; } = [];

    public FieldList Fields { get; init; } = [];

    /// <summary>Where an authoring tool draws the entry.</summary>
    public Rect CanvasRect { get; init; }

    /// <summary>The line as it was written, whatever the language.</summary>
    public string DialogueText => Fields.Text(DialogueTextField);

    /// <summary>The button's text as it was written, whatever the language.</summary>
    public string MenuText => Fields.Text(MenuTextField);

    public string Sequence => Fields.Text(SequenceField);

    /// <summary>The line in the current language; an answer without words of its own says what its button says.</summary>
    public string SubtitleText => Localised(DialogueTextField, otherwise: MenuTextField);

    /// <summary>The button's text in the current language; without one, the line.</summary>
    public string ResponseText => Localised(MenuTextField, otherwise: DialogueTextField);

    internal bool IsShown => !IsRoot && !IsGroup;

    public override string ToString() => $"entry {ConversationId}:{Id}";

    internal DialogueEntry Copy() => new()
    {
        Id = Id,
        ConversationId = ConversationId,
        Title = Title,
        IsRoot = IsRoot,
        IsGroup = IsGroup,
        ActorId = ActorId,
        ConversantId = ConversantId,
        Conditions = Conditions,
        Script = Script,
        OnExecute = OnExecute.Copy(),
        Links = [.. Links],
        Fields = [.. Fields],
        CanvasRect = CanvasRect,
    };

    private string Localised(string title, string otherwise) => Localised(title) is { Length: > 0 } text ? text : Localised(otherwise);

    /// <summary>A variant that came with the entry goes before the translators' file.</summary>
    private string Localised(string title)
    {
        var text = Fields.Localised(title);
        return text == Fields.Text(title) ? LineTranslations.Find(this, text) ?? text : text;
    }
}
