using Engine.Content;
using Engine.Loading;
using Engine.Objects;
using Engine.Rendering;
using Engine.Testing;
using Engine.Testing.Journeys;
using Game.Cutscenes;

namespace Rig.Staging;

/// <summary>Shows the clips of a day shot by shot, without playing up to them; see tools/storyboard.</summary>
internal static class StoryboardCommands
{
    public const string AllClips = "all";

    private const string EverydayOutfit = "art/outfits/street_m";
    private const string EmptyScene = "storyboard";

    /// <summary>Starts an empty scene and loads a template under a parent that is switched off.</summary>
    public static SceneObject SpawnInWings(JourneyRun run, string address)
    {
        run.Stop();
        run.Configure(setup => setup with { Scene = EmptyScene });
        var game = run.Game;
        var spawn = ContentSystem.Spawn(address, new SceneObject("Wings") { ActiveSelf = false }.Placement);
        game.StepUntil(() => spawn.IsDone);
        var spawned = spawn.Result ?? throw new HarnessException($"{address} could not be loaded: {spawn.Error?.Message}");

        // The closet that dresses the hero lives in the main scene.
        foreach (var wardrobe in spawned.AllInChildren<Wardrobe>(inactive: true).Where(wardrobe => wardrobe.Wears is []))
        {
            wardrobe.Wears = [Assets.Require<Model>(EverydayOutfit)];
        }

        return spawned;
    }

    [JourneyCommand("storyboard {day} {clip} {picturesPerShot}")]
    private static void OfDay(JourneyRun run, string day, string clip, int picturesPerShot)
    {
        var handler = Build(run, day);

        // A directed day has one timeline under several ids, and its home clip may be only its director's own.
        var director = handler.currentActiveDirector;
        var own = new CutSceneClip { playableAsset = director?.Asset, playableDirector = director };
        var clips = handler.cutSceneBaseData.cutSceneList.cutSceneClips.Append(own)
            .Where(item => clip == AllClips || item.id == clip || FileOf(item) == clip)
            .DistinctBy(item => item.playableAsset)
            .ToList();
        if (clips is [])
        {
            throw new HarnessException($"{day} has no clip \"{clip}\".");
        }

        foreach (var item in clips)
        {
            var isHome = FileOf(item) == "home" || (item.id.StartsWith("0_", StringComparison.Ordinal) && FileOf(item) != "lines");
            if (item.playableAsset != null && item.playableDirector != null)
            {
                new Storyboard(run, item.playableDirector, handler.levelCamera.Require<Camera>(), isHome).Save(
                    item.playableAsset, FileOf(item), picturesPerShot);
            }
        }
    }

    private static string FileOf(CutSceneClip clip) => Path.GetFileName(clip.playableAsset.Alive()?.Address) ?? clip.id;

    private static CutSceneEventHandler Build(JourneyRun run, string day)
    {
        var handler = SpawnInWings(run, $"days/{day}").Require<CutSceneEventHandler>();

        // Switched off, the handler has no first frame, in which it would look for the main scene.
        handler.On = false;
        handler.Placement.Parent?.Owner.SetActive(true);
        run.Game.Finish(handler.enviromentManager.Alive()?.Initialize()
            ?? (handler.ArmyEnviromentManagerReff ?? handler.baseEnviromentManager).Alive()?.Initialize() ?? Task.CompletedTask);
        foreach (var relay in handler.Owner.AllInChildren<SingalCallBack>(inactive: true))
        {
            relay.cutSceneEventHandler = null;
            relay.handlerLookedUp = true;
        }

        handler.SetPlayableDirector();
        handler.Placement.Children[0].Owner.SetActive(true);
        return handler;
    }
}
