using Kestrum.Config;

namespace Kestrum.Tools.ConfigurationValidator;

public enum ValidationSeverity
{
    Info = 0,
    Warning = 1,
    Error = 2,
}

public sealed record ValidationResult(ValidationSeverity Severity, string Message);

/// <summary>What a validator of the configuration looks at: the nodes in use, and every data asset that is no node.</summary>
public sealed class ValidationContext(IEnumerable<DataAsset?>? allScriptableObjects, IEnumerable<ConfigNode>? usedConfigNodes)
{
    public IReadOnlyList<ConfigNode> UsedConfigNodes { get; } = [.. usedConfigNodes ?? []];

    public IReadOnlyList<DataAsset?> NonConfigScriptableObjects { get; } =
        [.. (allScriptableObjects ?? []).Where(asset => asset.Alive() is not ConfigNode)];

    public IReadOnlyList<DataAsset?> AllScriptableObjects => [.. NonConfigScriptableObjects, .. UsedConfigNodes];

    public IReadOnlyList<DataAsset?> ScriptableObjectsForValidation => AllScriptableObjects;
}
