using Engine.Hosting;
using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests.Ui;

internal static class UiScene
{
    /// <summary>A game whose canvas holds these objects, laid out. Its window is a third of the reference size.</summary>
    public static GameHarness Start(string objects, string besideCanvas = "")
    {
        var game = GameHarness.StartScene(
            $"""<scene><object name="Canvas"><Canvas/>{objects}</object>{besideCanvas}</scene>""",
            new GameSetup { Window = new(375, 812), DataFolder = ProjectFolders.Data });
        game.Step();
        Assert.Empty(game.Errors);
        return game;
    }

    /// <summary>"left top width height" inside the parent, in whole units.</summary>
    public static string Place(this GameHarness game, string path)
    {
        var rect = game.Find<UiRect>(path);
        var (box, outer) = (rect.BoundsIn(rect.Parent!), rect.Parent!.Box);
        return string.Join(
            ' ', new[] { box.X - outer.X, outer.Max.Y - box.Max.Y, box.Width, box.Height }.Select(value => (int)MathF.Round(value)));
    }

    public static Vector2 Centre(this GameHarness game, string path) => game.Find<UiRect>(path).ScreenRect.Centre;
}
