using Kestrum.Utility;

namespace Kestrum.Sdks;

/// <summary>Finds this platform's side of a contract.</summary>
internal static class PlatformBridge
{
    /// <summary>A new object of the first class that derives from it.</summary>
    public static T Create<T>() where T : class =>
        ReflectionUtility.CreateInstance(ReflectionUtility.GetInheritingTypes(typeof(T)).FirstOrDefault()) as T
        ?? throw new PlatformNotSupportedException($"This build has no {typeof(T).Name}.");
}
