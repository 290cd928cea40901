using System.Collections.ObjectModel;
using System.Globalization;

namespace Engine.Conversations;

/// <summary>Day files may give a type by its number, so the order is fixed.</summary>
public enum FieldType
{
    Text,
    Number,
    Boolean,
    Files,
    Localization,
    Actor,
    Item,
    Location,
}

public sealed record Field(string Title, string Value, FieldType Type = FieldType.Text);

/// <summary>The named values of an entry, actor or conversation. Titles are compared exactly: "DAY" is not "Day".</summary>
public sealed class FieldList : Collection<Field>
{
    public bool Has(string title) => Position(title) >= 0;

    public Field? Find(string title) => Position(title) is >= 0 and var at ? this[at] : null;

    /// <summary>Empty when missing.</summary>
    public string Text(string title) => Find(title)?.Value ?? "";

    /// <summary>0 when missing or not a whole number.</summary>
    public int Whole(string title) =>
        int.TryParse(Text(title), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : 0;

    /// <summary>0 when missing or not a finite number.</summary>
    public float Number(string title) =>
        float.TryParse(Text(title), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value) ? value : 0;

    /// <summary>True only for the word "true", in any letter case.</summary>
    public bool Flag(string title) => Text(title).Equals("true", StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// The variant for <see cref="Dialogue.Language"/>, which is titled like "Menu Text fr"; without one, the field itself.
    /// </summary>
    public string Localised(string title) => Text($"{title} {Dialogue.Language}") is { Length: > 0 } variant ? variant : Text(title);

    /// <summary>Replaces the field of that title where it stands, or appends one.</summary>
    public void Set(string title, string? value, FieldType type = FieldType.Text)
    {
        var field = new Field(title, value ?? "", type);
        if (Position(title) is >= 0 and var at)
        {
            this[at] = field;
        }
        else
        {
            Add(field);
        }
    }

    private int Position(string title)
    {
        for (var i = 0; i < Count; i++)
        {
            if (this[i].Title == title)
            {
                return i;
            }
        }

        return -1;
    }
}
