using Engine.Objects;
using Engine.Testing;
using Engine.Ui;
using Engine.Ui.Widgets;

namespace Rig.Playing;

/// <summary>What comes between the lines of a day, and the shortest way that a player has past each.</summary>
internal static class Interruptions
{
    /// <summary>
    /// Buttons, as "Name" or "Screen/Name", that are tapped whenever they can be. A screen that holds a day up belongs here.
    /// </summary>
    private static readonly string[] WaysOn =
    [
        "DownloadButton",
        "ConfirmName",
        "FollowUs/Close",
        "gameOver/TryAgain",
        "RideAgain",
        "DayNotices/Leave",
    ];

    /// <returns>Whether there was one.</returns>
    public static bool Handle(GameHarness game)
    {
        var button = Finder.All<Button>().Find(button => IsWayOn(button.Owner) && Player.CanTap(button.Owner));
        if (button != null)
        {
            game.TapAt(button.Owner.Require<UiRect>().ScreenRect.Centre);
        }

        return button != null;
    }

    private static bool IsWayOn(SceneObject item) =>
        WaysOn.Select(path =>
            path.Split('/')).Any(names => item.Name == names[^1] && item.Path.Contains(names[0], StringComparison.Ordinal));
}
