using Kestrum.Config;
using Kestrum.FilteredLogger;
using Kestrum.Utility;

namespace Kestrum.FilteredLoggerConfigurator.Configuration;

/// <summary>What the log lets through. The game uses the release settings; the other two only travel with the node.</summary>
public sealed class LoggerConfiguratorConfigNode : ConfigNode, ILoggerOutputConfig
{
    public const string ConfigKey = "logger";
    public const string DefaultNodeFileName = "Logger Config Node";

    public BuildFilterSettings? releaseBuildFilterSettings = BuildFilterSettings.ForRelease();
    public BuildFilterSettings? devBuildFilterSettings = new();
    public BuildFilterSettings? editorFilterSettings = new();
    public CategoryGroup? predefinedCategories = CategoryGroup.Predefined();
    public List<CategoryConfig>? customCategories = [];
    public List<CategoryGroup?>? groupedCategories = [];

    private List<CategoryConfig>? _allCategories;

    public override string Key => ConfigKey;

    /// <summary>The defaults, when a patch has set the settings to null.</summary>
    public BuildFilterSettings CurrentBuildFilterSettings => releaseBuildFilterSettings ?? BuildFilterSettings.ForRelease();

    public Severity TypeFilter => CurrentBuildFilterSettings.typeFilter;

    public Type? OutputProviderType => CurrentBuildFilterSettings.OutputProviderType;

    public bool DisableBuiltInOutput => true;

    /// <summary>Put together at the first read: a rule that a patch adds counts from the next launch.</summary>
    public List<CategoryConfig> Categories => _allCategories ??=
        [.. predefinedCategories?.categories ?? [], .. customCategories
            ?? [], .. (groupedCategories ?? []).SelectMany(group => group?.categories ?? [])];
}

/// <summary>The logger's settings in the older form of configuration. Nothing reads them.</summary>
public sealed class LoggerConfiguratorLegacyJsonConfigNode : JsonConfigNode
{
    public const string DefaultNodeFileName = LoggerConfiguratorConfigNode.DefaultNodeFileName;

    public BuildFilterSettings? releaseBuildFilterSettings = BuildFilterSettings.ForRelease();
    public BuildFilterSettings? devBuildFilterSettings = new();
    public BuildFilterSettings? editorFilterSettings = new();
    public CategoryGroup? predefinedCategories = CategoryGroup.Predefined();
    public List<CategoryConfig>? customCategories = [];
    public List<CategoryGroup?>? groupedCategories = [];
}

public sealed class BuildFilterSettings(Severity typeFilter, bool autogenerateCategories)
{
    public string? outputType = typeof(VantryOutput).FullName;
    public Severity typeFilter = typeFilter;
    public bool autogenerateCategories = autogenerateCategories;

    public BuildFilterSettings() : this(CategoryConfig.EverySeverity, autogenerateCategories: true)
    {
    }

    public Type? OutputProviderType
    {
        get => ReflectionUtility.GetTypeIncludingFormerNames(outputType);
        set => outputType = value?.FullName;
    }

    internal static BuildFilterSettings ForRelease() => new(Severity.Warning | Severity.Error, autogenerateCategories: false);
}

/// <summary>Category rules under a name. The two flags only steer editing tools.</summary>
public sealed class CategoryGroup(string name, bool disableCategoriesChanges = false)
{
    public bool disableNameChanges = true;
    public bool disableCategoriesChanges = disableCategoriesChanges;
    public string? name = name;
    public List<CategoryConfig>? categories = [];

    public CategoryGroup() : this("New Group") => disableNameChanges = false;

    internal static CategoryGroup Predefined() => new("Predefined Categories");
}

/// <summary>How an editing tool shows a <see cref="BuildFilterSettings"/> field.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class BuildFilterSettingsDrawerAttribute(string displayedName, bool disabledAutogenerateCategories = false) : Attribute
{
    public string DisplayedName { get; } = displayedName;

    public bool DisabledAutogenerateCategories { get; } = disabledAutogenerateCategories;
}
