namespace Kestrum.Utility;

/// <summary>The one object of the first class that implements a contract, made when it is first asked for.</summary>
internal sealed class Discovered<T> where T : class
{
    private T? _instance;

    /// <exception cref="InvalidOperationException">No class implements it.</exception>
    public static T Instance(string complaint) => Session.State<Discovered<T>>()._instance ??= Create(complaint);

    private static T Create(string complaint)
    {
        var type = ReflectionUtility.GetInheritingTypes(typeof(T)).FirstOrDefault();
        var instance = ReflectionUtility.CreateInstance(type) as T ?? throw new InvalidOperationException(complaint);
        Log.InfoFormat("Created: {0}", type);
        return instance;
    }
}
