using System.Diagnostics.CodeAnalysis;

namespace Game.DayPlay.Import;

/// <summary>
/// A day dialogue file. The members of these records are the file's member names, in the order in which they are written.
/// </summary>
public class ExportedDatabase
{
    public ExportedConversation?[]? conversations = [];
    public ExportedSceneEventData?[]? sceneEvents = [];
}

public sealed class ExportedConversation
{
    public int id;
    public string? title;
    public string? description;
    public string? actorName;
    public string? conversantName;
    public ExportedDialogueEntry?[]? dialogueEntries = [];
}

public sealed class ExportedDialogueEntry
{
    public int id;
    public string? actorName;
    public string? conversantName;
    public string? dialogueText;
    public string? menuText;
    public string? sequence;
    public string? conditionsString;
    public string? userScript;
    public bool isRoot;
    public bool isGroup;
    public float canvasX;
    public float canvasY;
    public float canvasWidth;
    public float canvasHeight;
    public string? sceneEventGuid;
    public ExportedPersistentCall?[]? onExecuteCalls;
    public ExportedLink?[]? outgoingLinks;
    public ExportedField?[]? customFields;
}

public sealed class ExportedLink
{
    public int originConversationID;
    public int originDialogueID;
    public int destinationConversationID;
    public int destinationDialogueID;
    public bool isConnector;
}

public sealed class ExportedField
{
    public string? title;
    public string? value;

    /// <summary>A <see cref="Engine.Conversations.FieldType"/> by its exact name or its number; anything else is Text.</summary>
    public string? type;
}

/// <summary>One call of an event. The two asset paths are carried and not used.</summary>
public sealed class ExportedPersistentCall
{
    public string? methodName;
    public string? targetType;
    public string? targetName;
    public string? targetAssetPath;

    /// <summary>An <see cref="Engine.Documents.ArgumentMode"/> as a decimal number.</summary>
    public string? argumentMode;
    public int argumentInt;
    public float argumentFloat;
    public string? argumentString;
    public bool argumentBool;
    public string? argumentObjectType;
    public string? argumentObjectName;
    public string? argumentObjectAssetPath;
}

public sealed class ExportedSceneEventData
{
    [SuppressMessage("Naming", "CA1720", Justification = "The file format names this member.")]
    public string? guid;
    public ExportedPersistentCall?[]? onExecuteCalls = [];
}
