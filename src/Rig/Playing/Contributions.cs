using System.Reflection;

namespace Rig.Playing;

/// <summary>
/// A button, as "Name" or "Screen/Name", that the rig's player taps whenever it can. A feature whose screen holds a day up
/// declares one in its own folder.
/// </summary>
[AttributeUsage(AttributeTargets.Assembly, AllowMultiple = true)]
internal sealed class WayOnAttribute(string path) : Attribute
{
    public string Path { get; } = path;
}

/// <summary>Marks a <c>static bool (GameHarness)</c> for a screen that one button doesn't get past. True: it has made a move.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class PlayerMoveAttribute : Attribute;

/// <summary>The same for a game in real time, which the player steers only when it was told to play on.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class SteersAttribute : Attribute;

/// <summary>Marks a <c>static void (Rurav story, int day)</c> that writes a feature's keys for a player who has come that far.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class SavedByDayAttribute : Attribute;

/// <summary>What the features' folders of the rig have marked.</summary>
internal static class Contributions
{
    private const BindingFlags Statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>In the order of their classes' names, so that every run is the same.</summary>
    public static TMethod[] Of<TMark, TMethod>() where TMark : Attribute where TMethod : Delegate =>
    [
        .. typeof(Contributions).Assembly.GetTypes()
            .OrderBy(type => type.FullName, StringComparer.Ordinal)
            .SelectMany(type => type.GetMethods(Statics))
            .Where(method => method.IsDefined(typeof(TMark)))
            .Select(method => method.CreateDelegate<TMethod>()),
    ];
}
