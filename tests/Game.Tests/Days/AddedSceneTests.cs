/*
 * Drives SimpleSceneManager through additive loads, unloads and swaps in a harness game that holds
 * two more empty scenes, a and b. Start builds that game around an empty scene that goes by the
 * name "test". Each test makes its requests and steps some frames before it reads the result.
 */
using Engine.Objects;
using Engine.Runtime;
using Engine.Testing;
using Game.Content.Stories;
using Simulation;

namespace Game.Tests.Days;

public sealed class AddedSceneTests
{
    [Fact]
    public void Scenes_come_and_go_in_order_and_say_so()
    {
        using var game = Start();
        var (manager, heard) = (SimpleSceneManager.Instance, new List<string>());
        // The active scene is read while the event is raised, so "+b in b" also proves that b is
        // already active when its load is announced.
        SimpleSceneManager.OnSceneLoaded += name => heard.Add($"+{name} in {Scenes.Active.Name}");
        SimpleSceneManager.OnSceneUnloaded += name => heard.Add($"-{name}");

        // The order matters: b was loaded last and goes first, then only a is left, and the last
        // two calls find nothing and must merely warn.
        Action[] steps =
        [
            () => manager.LoadSceneAdditive("a", setAsActive: false),
            () => manager.LoadSceneAdditive("b", setAsActive: true),
            manager.UnloadLastScene,
            manager.UnloadAllAdditiveScenes,
            manager.UnloadLastScene,
            () => manager.UnloadScene("a"),
        ];
        foreach (var step in steps)
        {
            step();
            game.Step(5);
        }

        Assert.Equal(["+a in test", "+b in b", "-b", "-a"], heard);
        Assert.Equal(
            ["No additively loaded scenes to unload.", "Scene a is not loaded, cannot unload."],
            game.Log.Where(line => line.Kind == LogKind.Warning).Select(line => line.Text).TakeLast(2));
    }

    /// <summary>
    /// The load of "nowhere" cannot finish, so "test" stays although unloading was asked for.
    /// </summary>
    [Theory]
    [InlineData("a", true, "a", false)]
    [InlineData("a", false, "a", true)]
    [InlineData("nowhere", true, "test", true)]
    public void A_swap_unloads_the_running_scene_only_when_asked_and_after_a_finished_load(
        string scene, bool unload, string active, bool stays)
    {
        using var game = Start();

        SimpleSceneManager.Instance.SwapScenes(scene, unload);
        game.Step(10);

        Assert.Equal((active, stays), (Scenes.Active.Name, Scenes.Find("test") is not null));
    }

    private static GameHarness Start() =>
        GameHarness.StartScene("<scene/>", WholeGame.Setup, ("scenes/a.xml", "<scene/>"), ("scenes/b.xml", "<scene/>"));
}
