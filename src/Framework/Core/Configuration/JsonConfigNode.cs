using Kestrum.Utility;

namespace Kestrum.Config;

/// <summary>A node that is a plain object. Its key is its type's name with the assembly's.</summary>
public abstract class JsonConfigNode : IExternalUpdateController, IExternalUpdateNotifier
{
    /// <summary>A patch has changed this record in place.</summary>
    public event Action? UpdatedExternally;

    public virtual bool WantsExternalUpdates => true;

    public static string GetTypeName(Type type) => ReflectionUtility.GetStoredName(type);

    public static string GetConfigKey(Type type) => GetTypeName(type);

    public static string GetConfigKey(string typeName) => typeName;

    public static string GetConfigKey<T>() => GetConfigKey(typeof(T));

    void IExternalUpdateNotifier.UpdatedExternally()
    {
        OnContentExternallyUpdated();
        UpdatedExternally?.Invoke();
    }

    protected virtual void OnContentExternallyUpdated()
    {
    }
}
