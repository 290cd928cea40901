using Engine.Loading;
using Engine.Objects;
using Engine.Rendering;
using Engine.Testing;
using Engine.Testing.Journeys;
using Engine.Timelines;

namespace Rig.Staging;

/// <summary>Shows the clips that all days share, in their own set; see tools/storyboard.</summary>
internal static class SharedClipCommands
{
    /// <summary>From here on "sleep" plays behind the home screen, whose view is taller.</summary>
    private const float HomeScreenAt = 8.5f;

    [JourneyCommand("shared storyboard {clip} {picturesPerShot}")]
    private static void OfSharedSet(JourneyRun run, string clip, int picturesPerShot)
    {
        if (clip is not ("wakeUp" or "sleep" or StoryboardCommands.AllClips))
        {
            throw new HarnessException($"The shared clips are \"wakeUp\" and \"sleep\", not \"{clip}\".");
        }

        var set = StoryboardCommands.SpawnInWings(run, "sets/home-set");
        var camera = new SceneObject("MainCamera").Add<Camera>();
        camera.Owner.Add<CameraDirector>();
        new SceneObject("CutSceneManager").Add<Prompter>().Placement.SetParent(set.Placement);
        set.SetActive(true);
        set.Placement.Parent?.Owner.SetActive(true);

        var director = set.Require<TimelineDirector>();
        if (clip is not "sleep")
        {
            new Storyboard(run, director, camera, isHome: false).Save(Load("sets/wake-up"), "wake-up", picturesPerShot);
        }

        if (clip is not "wakeUp")
        {
            var sleep = Load("sets/sleep");
            new Storyboard(run, director, camera, isHome: false) { Part = (0f, HomeScreenAt) }.Save(sleep, "sleep", picturesPerShot);
            new Storyboard(
                run, director, camera, isHome: true) { Part = (HomeScreenAt, float.MaxValue) }.Save(sleep, "sleep-home", picturesPerShot);
        }
    }

    private static TimelineAsset Load(string address) =>
        Assets.Load<TimelineAsset>(address) ?? throw new HarnessException($"{address} could not be loaded.");

    /// <summary>Takes the signals that are meant for the main scene's manager: a storyboard has no chat to go on with.</summary>
    private sealed class Prompter : Component
    {
        public void HideButtonElipsis() { }

        public void AfterWalkUpScene() { }
    }
}
