using System.Reflection;
using Engine.Objects;
using Engine.Testing;
using Engine.Ui;
using Engine.Ui.Widgets;

namespace Rig.Playing;

/// <summary>What comes between the lines of a day, and the shortest way that a player has past each.</summary>
internal static class Interruptions
{
    private static readonly string[][] WaysOn =
        [.. typeof(Interruptions).Assembly.GetCustomAttributes<WayOnAttribute>().Select(way => way.Path.Split('/'))];

    private static readonly Func<GameHarness, bool>[] Moves = Contributions.Of<PlayerMoveAttribute, Func<GameHarness, bool>>();

    /// <returns>Whether there was one.</returns>
    public static bool Handle(GameHarness game) => Array.Exists(Moves, move => move(game)) || TapAny(game, IsWayOn);

    /// <returns>Whether such a button could be tapped.</returns>
    public static bool TapAny(GameHarness game, Predicate<SceneObject> isWanted)
    {
        var button = Finder.All<Button>().Find(button => isWanted(button.Owner) && Player.CanTap(button.Owner));
        if (button != null)
        {
            game.TapAt(button.Owner.Require<UiRect>().ScreenRect.Centre);
        }

        return button != null;
    }

    private static bool IsWayOn(SceneObject item) =>
        Array.Exists(WaysOn, names => item.Name == names[^1] && item.Path.Contains(names[0], StringComparison.Ordinal));
}
