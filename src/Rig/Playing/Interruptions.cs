using System.Reflection;
using Engine.Objects;
using Engine.Testing;
using Engine.Ui;
using Engine.Ui.Widgets;
using Game.Shell;
using Rig.Drawing;

namespace Rig.Playing;

/// <summary>What comes between the lines of a day, and the shortest way that a player has past each.</summary>
internal static class Interruptions
{
    private static readonly string[][] WaysOn =
        [.. typeof(Interruptions).Assembly.GetCustomAttributes<WayOnAttribute>().Select(way => way.Path.Split('/'))];

    /// <returns>Whether there was one.</returns>
    public static bool Handle(GameHarness game)
    {
        var key = NextKey();
        var button = Finder.All<Button>().Find(button => (IsWayOn(button.Owner) || button.Name == key) && Player.CanTap(button.Owner));
        if (button != null)
        {
            game.TapAt(button.Owner.Require<UiRect>().ScreenRect.Centre);
        }

        return button != null || Sketcher.DrawWhatIsAsked(game);
    }

    /// <summary>The key that brings an open keypad nearer to its code.</summary>
    private static string? NextKey() => ScriptRegistry.Instance?.lockerMinigame switch
    {
        not { LockerScreen.ActiveSelf: true } => null,
        var pad when pad.Nr == pad.Code => "KeyEnter",
        var pad => pad.Code.StartsWith(pad.Nr, StringComparison.Ordinal) ? $"Key{pad.Code[pad.Nr.Length]}" : "KeyDelete",
    };

    private static bool IsWayOn(SceneObject item) =>
        Array.Exists(WaysOn, names => item.Name == names[^1] && item.Path.Contains(names[0], StringComparison.Ordinal));
}

/// <summary>
/// A button, as "Name" or "Screen/Name", that the rig's player taps whenever it can. A feature whose screen holds a day up
/// declares one in its own folder.
/// </summary>
[AttributeUsage(AttributeTargets.Assembly, AllowMultiple = true)]
internal sealed class WayOnAttribute(string path) : Attribute
{
    public string Path { get; } = path;
}
