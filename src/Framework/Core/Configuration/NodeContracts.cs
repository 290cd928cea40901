namespace Kestrum.Config;

/// <summary>A record that may refuse to be patched in place.</summary>
public interface IExternalUpdateController
{
    bool WantsExternalUpdates { get; }
}

/// <summary>A record that is told when a patch has changed it.</summary>
public interface IExternalUpdateNotifier
{
    void UpdatedExternally();
}

/// <summary>A record of the whole configuration that is told of each change to it.</summary>
public interface IPropertyTreeUpdateWatcher
{
    void OwnerPropertyTreeUpdated();
}

/// <summary>The older form of <see cref="IPropertyTreeUpdateWatcher"/>.</summary>
public interface IContainerUpdateWatcher
{
    void OwnerContainerUpdated();
}

/// <summary>A node whose old values the content build brings up to date.</summary>
public interface IVersionedConfigNode
{
    /// <summary>True when something was changed.</summary>
    bool UpgradeVersion();
}

/// <summary>Keeps a field out of the packaged configuration.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
[System.Diagnostics.CodeAnalysis.SuppressMessage("Naming", "CA1710", Justification = "Modules know it by this name.")]
public sealed class DontSerializeToConfig : Attribute;
