namespace Kestrum.TesterGui;

/// <summary>A panel of the overlay. Every such class is found, and made once by its constructor without arguments.</summary>
public interface ITesterGUIFoldout
{
    /// <summary>The header, which the panels are sorted by.</summary>
    string Name { get; }

    /// <summary>Called at most once for each opening of the overlay, with a new factory each time.</summary>
    void FillContent(IElementFactory factory);
}

/// <summary>For a panel that has work to do when it is made, at the overlay's first opening, and when the framework stops.</summary>
public interface IStartOnTesterGUIServiceInitialize
{
    void OnInitialize();

    void OnDeinitialize();
}

/// <summary>With false, a panel shows only when <see cref="FoldoutVisibility"/> names it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class DefaultVisibilityAttribute(bool enabledByDefault) : Attribute
{
    public bool EnabledByDefault { get; } = enabledByDefault;
}
