/*
 * Starts scenes for the rendering tests and looks up and compares positions in them.
 */
using Engine.Animation;
using Engine.Hosting;
using Engine.Objects;
using Engine.Testing;

namespace Engine.Tests.Rendering;

/// <summary>Scenes with the game's art, straight from the content folder.</summary>
internal static class World
{
    public const string Idle = PoseSource.SharedIdle;

    /// <summary>
    /// An empty string gives a scene without objects, enough for tests that only load assets.
    /// </summary>
    public static GameHarness Start(string objects) =>
        GameHarness.StartScene($"<scene>{objects}</scene>", new GameSetup { DataFolder = ProjectFolders.Content, Window = (450, 975) });

    /// <summary>
    /// Throws on a missing node, so a misspelt name can't pass as a position.
    /// </summary>
    public static Placement At(this GameHarness game, string root, string node) =>
        game.Find(root).Placement.FindBelow(node) ?? throw new HarnessException($"\"{root}\" has no \"{node}\".");

    public static void AssertNear(Vector3 expected, Vector3 actual, float tolerance = 0.002f) =>
        Assert.True(Vector3.Distance(expected, actual) <= tolerance, $"Expected {expected}, found {actual}.");
}
