using Kestrum.Google.Sheets;

namespace Kestrum.Config;

/// <summary>
/// The settings of one module, as public fields with their defaults. Every concrete node is written into the packaged configuration
/// by the content build. By convention its <see cref="Key"/> is also a constant <c>ConfigKey</c>.
/// </summary>
public abstract class ConfigNode : DataAsset, IExternalUpdateController, IExternalUpdateNotifier
{
    public bool useThisConfig = true;
    public bool isUpToDateWithConfig = true;

    [DontSerializeToConfig]
    public GoogleSheetsCache? googleSheetsCache;

    /// <summary>A patch has changed this record in place.</summary>
    public event Action? UpdatedExternally;

    /// <summary>Never raised; <see cref="UpdatedExternally"/> took its place.</summary>
    public event Action? ContainerUpdated { add { } remove { } }

    public abstract string Key { get; }

    public virtual bool SupportsCache => true;

    public virtual bool SupportsGoogleSheets => false;

    public virtual bool IsValid => true;

    public virtual bool WantsExternalUpdates => true;

    public virtual void OnWillSerialize()
    {
    }

    /// <summary>The configuration has just read this record.</summary>
    public virtual void OnDeserialization(object? sender)
    {
    }

    /// <summary>True when it had to correct something.</summary>
    public virtual bool Validate() => false;

    void IExternalUpdateNotifier.UpdatedExternally()
    {
        OnContentExternallyUpdated();
        UpdatedExternally?.Invoke();
    }

    protected virtual void OnOwnerContainerUpdated()
    {
    }

    protected virtual void OnContentExternallyUpdated()
    {
    }
}

/// <summary>Adds one module's settings to another module's node.</summary>
public abstract class ConfigNodeExtension : DataAsset
{
    public abstract Type ExtendedType { get; }

    public abstract void MergeTo(ConfigNode node);
}
