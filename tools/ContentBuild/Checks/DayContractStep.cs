/*
 * Compares each day's scene with its entry in contract.json and reports where they disagree. Run
 * finds the contract and starts one job for each scene; Faults then reads the scene's XML and
 * yields each fault with the element to blame, whose line goes into the report. The timelines in
 * the scene's own folder count among the job's inputs, because Faults opens timelines to look for
 * their signals.
 */
using System.Xml.Linq;
using ContentBuild.Directing;
using ContentBuild.Directing.Writing;
using ContentBuild.Frame;
using ContentBuild.Story;

namespace ContentBuild.Checks;

/// <summary>
/// Holds each day's scene against contract.json. At run time another handler, a misspelt clip or a missing signal would only
/// leave the player before a day that doesn't go on.
/// </summary>
public sealed class DayContractStep : BuildStep
{
    /// <summary>Played by the cut-scene manager, not by the day.</summary>
    private const string SharedClip = "wakeUp";

    public override BuildPhase Phase => BuildPhase.Check;

    public override void Run(Build build)
    {
        // With no contract, or more than one, nothing is checked.
        if (build.Sources(StoryStep.Contract) is not [var contractFile])
        {
            return;
        }

        var contract = StoryContract.Parse(contractFile.ReadText());
        foreach (var scene in build.Sources("days/*/*.xml"))
        {
            build.Job($"contract/{scene.Address}", [scene, contractFile, .. build.Sources($"{scene.Address}/*.xml")], job =>
            {
                // NameOf gets the address without its first folder: "days/one/park" becomes
                // "one/park".
                var day = contract.Days.GetValueOrDefault(contract.NameOf(scene.Address["days/".Length..]))
                    ?? throw new InvalidDataException("contract.json has no such day.");
                foreach (var (where, sentence) in Faults(build, XElement.Load(scene.DiskPath, LoadOptions.SetLineInfo), day))
                {
                    job.Report(scene, Markup.LineOf(where), sentence);
                }
            });
        }
    }

    private static IEnumerable<(XElement Where, string Sentence)> Faults(Build build, XElement scene, DayContract day)
    {
        // Without a cutSceneBaseData the root stands in, so there is still an element to report
        // at.
        var handler = scene.Descendants("cutSceneBaseData").FirstOrDefault()?.Parent ?? scene;
        if (handler.Name != day.Handler)
        {
            yield return (handler, $"The handler of this day is {day.Handler}.");
        }

        var clips = scene.Descendants("CutSceneClip").ToLookup(clip => (string?)clip.Attribute("id") ?? "");
        var needsHome = (bool?)handler.Attribute("hasHomeScreen") ?? false;
        // A home clip may be missing only where the handler has no home screen; an absent
        // hasHomeScreen counts as false.
        foreach (var id in day.Clips.Where(id => id != SharedClip && !clips.Contains(id) && (needsHome || !SceneWriter.IsHomeClip(id))))
        {
            yield return (handler, $"The clip \"{id}\" is missing.");
        }

        // Of clips that share an id only the first is checked. The signal is asked for only
        // outside home clips, and only if playableAsset leads to exactly one source.
        foreach (var (id, clip) in clips.Select(namesakes => (namesakes.Key, namesakes.First())))
        {
            if (!day.Clips.Contains(id))
            {
                yield return (clip, $"Nothing plays a clip \"{id}\"; this day has {string.Join(", ", day.Clips)}.");
            }
            else if (!SceneWriter.IsHomeClip(id) && build.Sources($"{(string?)clip.Attribute("playableAsset")}.xml") is [var timeline]
                && !XElement.Load(timeline.DiskPath).Descendants("Signal")
                    .Any(signal => (string?)signal.Attribute("call") == Dressing.ReadOn))
            {
                yield return (clip, $"{timeline.Address} never signals {Dressing.ReadOn}, so its line could not be tapped.");
            }
        }
    }
}
