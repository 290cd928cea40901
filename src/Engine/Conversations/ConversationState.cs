namespace Engine.Conversations;

/// <summary>
/// The speaker or listener of a line. <paramref name="Placement"/> is the object that the conversation was started with for them.
/// </summary>
public sealed record Participant(int Id, Actor? Actor, Placement? Placement = null)
{
    /// <summary>Empty for an actor that no database knows.</summary>
    public string Name => Actor?.Name ?? "";

    public bool IsPlayer => Actor?.IsPlayer ?? false;
}

/// <summary>A line as screens receive it. <paramref name="Text"/> is in the language that was current when it was reached.</summary>
public sealed record DialogueLine(DialogueEntry Entry, string Text, Participant Speaker, Participant Listener);

/// <summary>An answer on offer.</summary>
public sealed class Response(DialogueEntry destination)
{
    public DialogueEntry Destination { get; } = destination;

    /// <summary>What its button shows. A receiver of the menu notice may change it before the buttons are drawn.</summary>
    public string Text { get; set; } = destination.ResponseText;
}

/// <summary>Where a conversation stands, and the ways on, which are settled when the entry is reached.</summary>
/// <param name="Line">The current line.</param>
/// <param name="Next">The line that follows, when it is not a player's.</param>
/// <param name="Responses">The answers; none while there is a <paramref name="Next"/>.</param>
public sealed record ConversationState(DialogueLine Line, DialogueEntry? Next, Response[] Responses)
{
    public bool HasResponses => Responses.Length > 0;

    /// <summary>A single answer without a button text is taken on the continue, with no menu and no selection event.</summary>
    public bool HasAutoResponse => Responses is [{ Destination.MenuText.Length: 0 }];
}
