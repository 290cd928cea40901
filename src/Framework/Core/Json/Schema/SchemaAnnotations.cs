/*
 * Carries display hints and limits from a field's declaration to code that reads its attributes;
 * no field value is checked here. Plain hints derive from Attribute, while those that can be
 * combined derive from one of two abstract bases, one for numbers and one for text. Each base adds
 * a list and a label hook. Some annotations also implement IJsonAttributeValidation, which judges
 * whether the annotation itself is acceptable, not the value in the field.
 */
using Engine.Numerics;
using Kestrum.Authoring;
using Kestrum.Serialization.Json;

namespace Kestrum.Serialization.JsonSchema;

// Limits and hints that tools publish with a record's schema, each under its SchemaPropertyName. They never change what is
// written or read.

public enum DisplayFidelityLevel
{
    All = 0,
    Default = 1,
    Advanced = 2,
    Basic = 3,
}

/// <summary>
/// Validate only answers; it does not throw, so the caller must ask and decide what a false means.
/// </summary>
public interface IJsonAttributeValidation
{
    /// <summary>Whether the annotation may stand on a field of this type.</summary>
    bool Validate(Type fieldType);
}

[AttributeUsage(AttributeTargets.Field)]
public sealed class JsonTitleAttribute(string title) : Attribute
{
    public const string SchemaPropertyName = "title";

    public string Title { get; } = title;
}

[AttributeUsage(AttributeTargets.Field)]
public sealed class JsonDescriptionAttribute(string description) : Attribute
{
    public string Description { get; } = description;
}

/// <summary>
/// Has no value of its own: its presence on the field is the whole message.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class JsonDisableRemoteChangesAttribute : Attribute
{
    public const string SchemaPropertyName = "disableRemoteChanges";
}

[AttributeUsage(AttributeTargets.Field)]
public sealed class JsonDisplayFidelityAttribute(DisplayFidelityLevel value) : Attribute
{
    public const string SchemaPropertyName = "displayFidelityLevel";

    public DisplayFidelityLevel Value { get; } = value;
}

[AttributeUsage(AttributeTargets.Field)]
public sealed class JsonMultipleOfAttribute(float value) : Attribute, IJsonAttributeValidation
{
    public const string SchemaPropertyName = "multipleOf";

    public float Value { get; } = value;

    /// <summary>
    /// Looks at the step alone and ignores the field's type: 0.5 passes, while zero, a negative
    /// number and NaN fail.
    /// </summary>
    public bool Validate(Type fieldType) => Value > 0;
}

/// <summary>Several of these may be stacked on one number field and drawn together.</summary>
public abstract class JsonMultiPropertyAttribute : FieldDisplayAttribute
{
    /// <summary>
    /// Starts empty for each attribute instance, and nothing in this class fills it.
    /// </summary>
    public List<object> customAttributesList = [];

    /// <summary>
    /// Gives the label back unchanged; a subclass overrides it to add its own text.
    /// </summary>
    public virtual string BuildLabel(string label) => label;
}

/// <summary>
/// There is no constructor argument, so the limit is set by name, as in Value = 10. Left out, it is
/// 0.
/// </summary>
public sealed class JsonMaximumAttribute : JsonMultiPropertyAttribute, IJsonAttributeValidation
{
    public static IReadOnlyList<Type> NumericType => JsonUtility.NumberTypes;

    public float Value { get; set; }

    public bool Exclusive { get; set; }

    /// <summary>
    /// The key itself tells whether the limit is allowed: Value = 10 under "maximum" admits 10,
    /// under "exclusiveMaximum" it does not.
    /// </summary>
    public string SchemaPropertyName => Exclusive ? "exclusiveMaximum" : "maximum";

    /// <summary>
    /// Compares exact types, so an entry for int does not cover int?.
    /// </summary>
    public bool Validate(Type fieldType) => NumericType.Contains(fieldType);
}

public sealed class JsonMinimumAttribute : JsonMultiPropertyAttribute, IJsonAttributeValidation
{
    public static IReadOnlyList<Type> NumericType => JsonUtility.NumberTypes;

    public float Value { get; set; }

    public bool Exclusive { get; set; }

    /// <summary>
    /// Follows Exclusive as the maximum does, so a reader must take the key from the instance and
    /// not from a constant.
    /// </summary>
    public string SchemaPropertyName => Exclusive ? "exclusiveMinimum" : "minimum";

    public bool Validate(Type fieldType) => NumericType.Contains(fieldType);
}

/// <summary>
/// Unlike JsonMaximum, the bound is a required constructor argument, and there is no Validate to
/// limit the field's type.
/// </summary>
public sealed class JsonAlgorithmMaximumAttribute(float value) : JsonMultiPropertyAttribute
{
    public float Value { get; set; } = value;

    public bool Exclusive { get; set; }

    public string SchemaPropertyName => Exclusive ? "algorithmExclusiveMaximum" : "algorithmMaximum";
}

public sealed class JsonAlgorithmMinimumAttribute(float value) : JsonMultiPropertyAttribute
{
    /// <summary>
    /// Cannot be set by name, so the constructor argument is final; Exclusive still can.
    /// </summary>
    public float Value { get; } = value;

    public bool Exclusive { get; set; }

    public string SchemaPropertyName => Exclusive ? "algorithmExclusiveMinimum" : "algorithmMinimum";
}

public sealed class JsonAlgorithmDeviationAttribute(float value) : JsonMultiPropertyAttribute
{
    public const string SchemaPropertyName = "algorithmDeviation";

    public float Value { get; } = value;
}

/// <summary>
/// Holds the same kind of number as JsonAlgorithmDeviation; only the attribute's type and its key
/// tell a reader that this one is a percentage.
/// </summary>
public sealed class JsonAlgorithmPercentageDeviationAttribute(float value) : JsonMultiPropertyAttribute
{
    public const string SchemaPropertyName = "algorithmPercentageDeviation";

    public float Value { get; } = value;
}

/// <summary>Several of these may be stacked on one text field and drawn together.</summary>
public abstract class JsonStringMultiPropertyAttribute : FieldDisplayAttribute
{
    /// <summary>
    /// Separate from the number annotations' list: the two bases are unrelated, so code that
    /// handles one does not reach the other.
    /// </summary>
    public List<object> customAttributesList = [];

    /// <summary>In which a tool shows a value that breaks the limit.</summary>
    public Colour newColor = new(1, 0, 0, 1);

    public virtual string BuildLabel(string label) => label;
}

public sealed class JsonMaxLengthAttribute : JsonStringMultiPropertyAttribute
{
    public const string SchemaPropertyName = "maxLength";

    /// <summary>
    /// Set by name; an omitted length reads as 0, just like one that was set to 0.
    /// </summary>
    public int MaxLength { get; set; }
}

public sealed class JsonMinLengthAttribute : JsonStringMultiPropertyAttribute
{
    public const string SchemaPropertyName = "minLength";

    public int MinLength { get; set; }
}

/// <summary>
/// Pattern stays null until it is set by name, so a reader must allow for an annotation without
/// one.
/// </summary>
public sealed class JsonPatternAttribute : JsonStringMultiPropertyAttribute
{
    public const string SchemaPropertyName = "pattern";

    /// <summary>A regular expression.</summary>
    public string? Pattern { get; set; }
}

/// <summary>The text is edited over several lines.</summary>
public sealed class JsonTextAreaAttribute : JsonStringMultiPropertyAttribute;
