using System.Reflection;

namespace Kestrum.TesterGui;

/// <summary>Shows or hides panels by the simple names of their classes.</summary>
public sealed class FoldoutVisibility
{
    public List<FoldoutVisibilityPreference?>? foldoutStatus = [];

    public static bool GetDefaultEnabledStatus(Type panelType) =>
        panelType.GetCustomAttribute<DefaultVisibilityAttribute>(inherit: true)?.EnabledByDefault ?? true;

    public bool ShouldDisplayFoldout(Type panelType) =>
        foldoutStatus?.Find(entry => entry?.foldoutName == panelType.Name)?.enabled ?? GetDefaultEnabledStatus(panelType);
}

public sealed class FoldoutVisibilityPreference
{
    /// <summary>For editing tools only, like <see cref="enabledByDefault"/>.</summary>
    public string? foldoutType;

    public string? foldoutName;
    public bool enabled;
    public bool enabledByDefault;
}
