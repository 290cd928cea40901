using Engine.Testing;
using Engine.Ui;

namespace Game.Tests.Home;

internal static class QuickTaps
{
    /// <summary>The second tap lands on the same spot, whatever is there by then.</summary>
    public static void TapTwice(this GameHarness game, string first, string? second = null)
    {
        var spot = game.Find<UiRect>(second ?? first).ScreenRect.Centre;
        game.Tap(first);
        game.TapAt(spot);
    }
}
