using Buildings;
using Engine.Conversations;
using Engine.Loading;
using Engine.Objects;
using Engine.Timelines;
using Engine.Timelines.Tracks;
using Game.Cutscenes;

namespace ContentBuild.Checks;

/// <summary>A day's clips are checked with its places spawned, and their beats against the day's screenplay.</summary>
public sealed class DayRule : DocumentRule
{
    private const string Folder = "days/";

    public override void Check(CheckedDocument document)
    {
        var address = document.Document.Address;
        if (!address.StartsWith(Folder, StringComparison.Ordinal) || document.All<CutSceneEventHandler>().FirstOrDefault() is not { } day)
        {
            return;
        }

        SpawnPlaces((Component?)day.enviromentManager ?? (Component?)day.ArmyEnviromentManagerReff ?? day.baseEnviromentManager);
        var entries = Assets.Load<DialogueDatabase>($"story/{address[Folder.Length..]}")?.Conversations
            .SelectMany(talk => talk.Entries)
            .ToList() ?? [];
        foreach (var clip in day.cutSceneBaseData.cutSceneList.cutSceneClips)
        {
            if (clip.playableAsset is not { } timeline || (clip.playableDirector ?? day.currentActiveDirector) is not { } director)
            {
                document.Report(clip, $"The clip \"{clip.id}\" needs a timeline and a director.");
                continue;
            }

            foreach (var problem in director.Check(timeline).Concat(LostLines(timeline, entries)))
            {
                document.Report(clip, $"{timeline.Address}: {problem}");
            }
        }

        // The hero of a walk lives in the main scene, so only its lines can be checked here.
        if (day.Owner.Get<StreetScene>() is { director.Asset: { } walk } street)
        {
            foreach (var problem in LostLines(walk, entries))
            {
                document.Report(street, $"{walk.Address}: {problem}");
            }
        }
    }

    private static IEnumerable<string> LostLines(TimelineAsset timeline, List<DialogueEntry> entries) =>
        timeline.AllTracks.OfType<BeatTrack>().SelectMany(track => track.Beats).SelectMany(beat => beat.Lines)
            .Where(line => !entries.Exists(entry => Beat.Fits(line, entry)))
            .Select(line => $"No line of the screenplay begins with \"{line}\".");

    /// <summary>Spawners differ in their enumeration but not in the names of their members.</summary>
    private static void SpawnPlaces(dynamic? spawner)
    {
        foreach (var value in spawner?.environmentsToSpawn ?? Array.Empty<Enum>())
        {
            string place = spawner!.enviromentDatabase.GetPrefab(value)?.Address ?? ""; // Without a spawner there are no values.
            SceneObject sets = spawner.environmentsParent;
            if (Assets.Load<SceneObject>(place) is { } template)
            {
                Things.Clone(template, sets.Placement.Find((string)value.ToString()) ?? sets.Placement);
            }
        }
    }
}
