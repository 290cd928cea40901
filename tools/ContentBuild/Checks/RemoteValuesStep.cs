/*
 * Finds keys that more than one served JSON file under remote/ sets. One job takes the files
 * together, since a clash shows only across them.
 */
using System.Text.Json;
using ContentBuild.Frame;
using Engine.Serialisation;

namespace ContentBuild.Checks;

/// <summary>A slip in the remote values would otherwise show only as a default that the game quietly keeps.</summary>
public sealed class RemoteValuesStep : BuildStep
{
    public override BuildPhase Phase => BuildPhase.Check;

    public override void Run(Build build)
    {
        var files = build.Served.Values.Where(file => Glob.Matches("remote/*.json", file.Path)).ToList();
        build.Job("remote-values", files, job =>
        {
            var homes = new Dictionary<string, ContentFile>();
            files.ForEach(file => build.Guard(file.Origin, () =>
            {
                var keys = (Json.Read<Dictionary<string, JsonElement>>(file.ReadText()) ?? []).Keys;
                // TryAdd keeps the first file for a key, so a clash is reported at the later file
                // and names the earlier one.
                foreach (var key in keys.Where(key => !homes.TryAdd(key, file)))
                {
                    job.Report(file, 0, $"The remote value \"{key}\" is also set in {homes[key].Origin}.");
                }
            }));
        });
    }
}
