/*
 * Describes drop-downs for fields: the base holds the common options and two lists, one to show
 * and one to write, which must match index by index. TypeSelectorAttribute computes its lists from
 * the loaded types, while the others only carry settings or a distinct type and inherit empty
 * lists.
 */
using Kestrum.Utility;

namespace Kestrum.Authoring;

/// <summary>A drop-down in an editing tool. The tool fills the lists; in the game they are empty.</summary>
public class SelectorAttribute : FieldDisplayAttribute
{
    public bool DisplayLabel { get; set; } = true;

    public bool AllowEmpty { get; set; }

    public bool AllowManualInput { get; set; }

    public bool AllowSearch { get; set; } = true;

    public bool SearchCaseSensitive { get; set; }

    public string EmptyLabel { get; set; } = "<Empty>";

    public string UndefinedItemsWarning { get; set; } = "No items found";

    /// <summary>What the list shows.</summary>
    public virtual IReadOnlyList<string> Elements => [];

    /// <summary>What each of <see cref="Elements"/> writes into the field.</summary>
    public virtual IReadOnlyList<string> InsertElements => Elements;
}

public sealed class TypeSelectorAttribute : SelectorAttribute
{
    /// <summary>
    /// Turns off the search that the base turns on. A use can still set AllowSearch = true, since
    /// named arguments are applied after the constructor.
    /// </summary>
    public TypeSelectorAttribute(Type baseType) => (BaseType, AllowSearch) = (baseType, false);

    public Type BaseType { get; }

    public bool IncludeBaseType { get; set; }

    public Type[]? ExcludeDerivingFrom { get; set; }

    public bool ShortenTypeNames { get; set; }

    /// <summary>
    /// Searched anew at each read, so a caller that needs the list repeatedly should keep it.
    /// </summary>
    public IReadOnlyList<Type> AllTypes =>
        ReflectionUtility.GetInheritingTypes(BaseType, excludingDerivingFrom: ExcludeDerivingFrom, includeBaseType: IncludeBaseType);

    /// <summary>
    /// Both lists come from AllTypes, which keeps their positions aligned: Kestrum.ActivityService
    /// is shown as ActivityService but written in full. Types that share a short name look alike
    /// here and differ only in what is written.
    /// </summary>
    public override IReadOnlyList<string> Elements => ShortenTypeNames ? [.. AllTypes.Select(type => type.Name)] : InsertElements;

    /// <summary>
    /// FullName can be null for some generic types, and the short name then stands in.
    /// </summary>
    public override IReadOnlyList<string> InsertElements => [.. AllTypes.Select(type => type.FullName ?? type.Name)];
}

/// <summary>Offers one field of each entry at a path of the configuration.</summary>
public class ConfigValueSelectorAttribute(string path, string? fieldName = null) : SelectorAttribute
{
    public string Path { get; } = path;

    public string? FieldName { get; } = fieldName;
}

public sealed class ConfigNestedValueSelectorAttribute(string path, string? fieldName = null)
    : ConfigValueSelectorAttribute(path, fieldName)
{
    public bool OnlyLeaves { get; set; }
}

public sealed class ConfigsMultipleValueSelectorAttribute(string[] paths, string[] fieldNames) : SelectorAttribute
{
    public IReadOnlyList<string> Paths { get; } = paths;

    public IReadOnlyList<string> FieldNames { get; } = fieldNames;
}

public class DataContainerSelectorAttribute : SelectorAttribute
{
    public string NoDataLabel { get; set; } = "Data service is not installed. Module's parameters have to be saved manually.";
}

/// <summary>
/// Adds no settings; a tool can tell it from its base by type alone.
/// </summary>
public sealed class DataContainerUniqueDataIdentifierSelectorAttribute : DataContainerSelectorAttribute;

public sealed class PropertySelectorAttribute : SelectorAttribute;
