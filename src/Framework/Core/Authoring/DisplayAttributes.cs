/*
 * Marks fields with display hints that a tool can read back by reflection. The attributes only
 * store what their constructor and named arguments give them; several carry no data, so their type
 * alone is the message. The shared base restricts them to fields and lets a tool find them all
 * through one type.
 */
using Engine.Numerics;

namespace Kestrum.Authoring;

/// <summary>Tells an editing tool how to show a field. None of these has any effect in the game.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class FieldDisplayAttribute : Attribute;

/// <summary>The text is the path of a file.</summary>
public class AssetPathAttribute(Type? objectType = null) : FieldDisplayAttribute
{
    /// <summary>
    /// Null when no type was given, as with a directory or streaming path; a prefab path fixes it
    /// to SceneObject.
    /// </summary>
    public Type? ObjectType { get; } = objectType;

    public bool ConsumeDragAndDropEvent { get; set; }

    public bool IncludeExtension { get; set; }

    public string? StripFromPath { get; set; }

    public string[]? SearchedDirectories { get; set; }

    public bool AllowEmpty { get; set; }

    public bool AllowSearch { get; set; }
}

public sealed class DirectoryPathAttribute : AssetPathAttribute;

public sealed class ResourceObjectPathAttribute(Type? objectType = null) : AssetPathAttribute(objectType);

public sealed class PrefabPathAttribute() : AssetPathAttribute(typeof(SceneObject));

public sealed class StreamingAssetsPathAttribute : AssetPathAttribute;

public sealed class ColoredHeaderAttribute(string label, float red = 1, float green = 1, float blue = 1) : FieldDisplayAttribute
{
    public string Label { get; } = label;

    /// <summary>
    /// The alpha is fixed at 1, and a header given only a label comes out white, as 1, 1, 1, 1.
    /// </summary>
    public Colour Color { get; } = new(red, green, blue, 1);
}

public sealed class DateTimeFormatAttribute : FieldDisplayAttribute;

public sealed class TimeSpanFormatAttribute : FieldDisplayAttribute;

public sealed class DisableEditAttribute : FieldDisplayAttribute;

public sealed class DisplayAsLabelAttribute : FieldDisplayAttribute;

public sealed class HighlightIfNullOrEmptyAttribute(bool highlightIfCorrect = false) : FieldDisplayAttribute
{
    public bool HighlightIfCorrect { get; } = highlightIfCorrect;
}

/// <summary>The value is picked from the list in another field of the record.</summary>
public sealed class SelectFromContentAttribute(string fieldName, SelectFromContentAttribute.Stored mode = default) : FieldDisplayAttribute
{
    /// <summary>
    /// Content has the value 0 and is thus the default mode; putting another member first would
    /// change each use that names no mode.
    /// </summary>
    public enum Stored
    {
        Content,
        Index,
    }

    /// <summary>
    /// Plain text that the compiler does not check, so renaming the list's field must be followed
    /// here unless the use says nameof.
    /// </summary>
    public string FieldName { get; } = fieldName;

    public Stored Mode { get; } = mode;
}

public sealed class SceneSelectorAttribute(SceneSelectorAttribute.Stored mode = default) : FieldDisplayAttribute
{
    /// <summary>
    /// Name is the default by being first, so the order matters here too.
    /// </summary>
    public enum Stored
    {
        Name,
        Path,
    }

    public Stored Mode { get; } = mode;
}
