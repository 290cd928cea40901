using Engine.Languages;
using Engine.Ui.Painting;

namespace Engine.Conversations;

/// <summary>Somebody who speaks.</summary>
public sealed class Actor
{
    public const string NameField = "Name";
    public const string DisplayNameField = "Display Name";
    public const string IsPlayerField = "IsPlayer";

    /// <summary>The string table that has the actors' names as its keys.</summary>
    public const string CastTable = "Cast";

    /// <summary>The hero's name in every screenplay. He is a player with or without the field.</summary>
    public const string You = "You";

    /// <summary>Portraits are counted from 1.</summary>
    public const int DefaultPortrait = 1;

    public int Id { get; init; }

    public FieldList Fields { get; init; } = [];

    /// <summary>Asset addresses. The first is the default portrait.</summary>
    public List<string> Portraits { get; init; } = [];

    public string Name => Fields.Text(NameField);

    /// <summary>The name to show, in the current language: by the actor's own fields, else by the <see cref="CastTable"/>.</summary>
    public string DisplayName =>
        Fields.Localised(DisplayNameField) is { Length: > 0 } shown && shown != Name ? shown : DialogueTexts.Find(CastTable, Name) ?? Name;

    /// <summary>A player's entries are answers; everybody else's are lines.</summary>
    public bool IsPlayer => Name == You || Fields.Flag(IsPlayerField);

    public static Actor Named(int id, string name) => new() { Id = id, Fields = [new(NameField, name), new(DisplayNameField, name)] };

    /// <summary>The portrait of that number, else the default one; none for an actor without any.</summary>
    public Sprite? Portrait(int number = DefaultPortrait) =>
        Portraits.Count == 0 ? null : Assets.Load<Sprite>(Portraits.ElementAtOrDefault(number - 1) ?? Portraits[0]);

    internal Actor Copy() => new() { Id = Id, Fields = [.. Fields], Portraits = [.. Portraits] };
}
