/*
 * Packs bundled assets into zip archives and describes the admitted bundles in a catalogue. Run
 * reads the plans and admits them one by one, archives those that aren't packaged, takes their
 * files out of build.Assets, and then writes the catalogue. That order matters: plans are matched
 * against the full set of assets, while CheckPackaged takes what is left in it as what ships with
 * the game. The facts about types and references come from build.Surveys, which DocumentCheckStep
 * must have filled by then.
 */
using System.IO.Compression;
using ContentBuild.Checks;
using ContentBuild.Frame;
using Engine.Content;
using Engine.Serialisation;

namespace ContentBuild.Bundles;

/// <summary>Keeps the bundle definitions out of the assets.</summary>
public sealed class BundleClaimStep : BuildStep
{
    public override void Run(Build build) => build.Claim(BundleStep.Definitions);
}

/// <summary>Moves assets into archives for the server, and writes the catalogue for both the server and the package.</summary>
public sealed class BundleStep : BuildStep
{
    internal const string Definitions = "bundles/**/*.xml";

    private const string ServerFolder = "content/";

    // Raise it when archives are written differently.
    private const string ArchiveVersion = "1";

    public override BuildPhase Phase => BuildPhase.Bundle;

    public override void Run(Build build)
    {
        var plans = new List<BundlePlan>();
        // Maps an asset's path to the one plan that owns it, packaged plans included.
        var homes = new Dictionary<string, BundlePlan>();
        foreach (var source in build.Sources(Definitions))
        {
            build.Guard(source.Origin, () => BundlePlan.Read(build, source).ForEach(plan => Admit(build, plan, plans, homes)));
        }

        var archives = plans.Where(plan => !plan.IsPackaged).ToDictionary(plan => plan.Name, plan => Archive(build, plan));
        foreach (var (path, _) in homes.Where(home => !home.Value.IsPackaged))
        {
            build.Assets.Remove(path);
        }

        IEnumerable<ContentFile?> inputs = [.. build.Sources(Definitions), .. archives.Values, .. build.Surveys];
        build.Job("catalogue", inputs.OfType<ContentFile>(), job =>
        {
            // ToDictionary throws on a path that two surveys share, so a file may be surveyed only
            // once.
            var facts = build.Surveys.SelectMany(survey => Json.Read<Dictionary<string, FileFacts>>(survey.ReadText()) ?? [])
                .ToDictionary();
            CheckPackaged(build, facts, homes);
            // Sorted by name, so the catalogue's bytes and hash don't hang on the order in which
            // definitions are read.
            var bundles = plans.OrderBy(plan => plan.Name, StringComparer.Ordinal)
                .Select(plan => Describe(plan, archives.GetValueOrDefault(plan.Name), facts, homes));
            var bytes = Catalogue.Write(bundles);
            job.Asset(Catalogue.FileName, bytes);
            job.Serve(ServerFolder + Catalogue.FileName, bytes);
            job.Serve(ServerFolder + Catalogue.HashFileName, Catalogue.HashOf(bytes));
        });
    }

    /// <summary>
    /// The first plan wins, and a plan is taken whole or not at all. Names that differ only in case
    /// clash: after "forest", "Forest" is refused, and its files stay free for a later plan. Both
    /// checks come before homes.Add, which would throw on a path it already has.
    /// </summary>
    private static void Admit(Build build, BundlePlan plan, List<BundlePlan> plans, Dictionary<string, BundlePlan> homes)
    {
        if (plans.Find(other => other.Name.Equals(plan.Name, StringComparison.OrdinalIgnoreCase)) is { } namesake)
        {
            build.Report(plan.Source, plan.Line, $"{namesake.Source.Origin} already has a bundle \"{namesake.Name}\".");
        }
        else if (plan.Files.Find(file => homes.ContainsKey(file.Path)) is { } taken)
        {
            build.Report(
                plan.Source,
                plan.Line,
                $"\"{taken.Path}\" is already in the bundle \"{homes[taken.Path].Name}\"; a file lives in one only.");
        }
        else
        {
            plans.Add(plan);
            plan.Files.ForEach(file => homes.Add(file.Path, plan));
        }
    }

    // Same files, same bytes: entries come in order and carry neither a time nor rights.
    private static ContentFile? Archive(Build build, BundlePlan plan) => build.Job($"bundles/{plan.Name}", plan.Files, job =>
    {
        using var memory = new MemoryStream();
        // Closing the archive writes the zip's central directory, so the bytes may be read only
        // after this block.
        using (var archive = new ZipArchive(memory, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var file in plan.Files)
            {
                var isPacked = file.Extension is ".png" or ".jpg" or ".webp" or ".mp3" or ".ogg" or ".mp4";
                var entry = archive.CreateEntry(file.Path, isPacked ? CompressionLevel.NoCompression : CompressionLevel.Optimal);
                // A new entry takes the current time by default, which would change the hash, and
                // with it the address, at each build.
                entry.LastWriteTime = new DateTimeOffset(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
                entry.ExternalAttributes = 0;
                using var content = entry.Open();
                content.Write(file.ReadBytes());
            }
        }

        var bytes = memory.ToArray();
        job.Serve(ServerFolder + new Bundle { Name = plan.Name, Hash = Catalogue.HashOf(bytes) }.FileName, bytes);
    }, ArchiveVersion).SingleOrDefault();

    /// <summary>
    /// Only Loads count here, since a document can't be built without them; Names go no further
    /// than the dependencies in Describe.
    /// </summary>
    private static void CheckPackaged(Build build, Dictionary<string, FileFacts> facts, Dictionary<string, BundlePlan> homes)
    {
        foreach (var file in build.Assets.Values)
        {
            foreach (var path in facts.GetValueOrDefault(file.Path)?.Loads ?? [])
            {
                if (homes.GetValueOrDefault(path) is { IsPackaged: false } home)
                {
                    var address = Path.ChangeExtension(path, null);
                    var line =
                        Array.FindIndex(File.ReadAllLines(file.DiskPath), text => text.Contains(address, StringComparison.Ordinal)) + 1;
                    build.Report(file, line, $"This document ships with the game, but \"{address}\" comes later, in the bundle \"{home.Name}\". "
                        + "Bundle the document too, or take the file out of the bundle.");
                }
            }
        }
    }

    /// <summary>
    /// A packaged plan has no archive, so its hash is empty and its size 0. Otherwise the hash is
    /// read back from the archive's address, where it is the extension: ".ab12" gives "ab12".
    /// Dependencies leave out the bundle itself and packaged ones, and a file without facts gets an
    /// empty type.
    /// </summary>
    private static Bundle Describe(
        BundlePlan plan, ContentFile? archive, Dictionary<string, FileFacts> facts, Dictionary<string, BundlePlan> homes) => new()
    {
        Name = plan.Name,
        Hash = archive is null ? "" : Path.GetExtension(archive.Address)[1..],
        Size = archive is null ? 0 : new FileInfo(archive.DiskPath).Length,
        Labels = plan.Labels,
        Dependencies = [.. plan.Files.Select(file => facts.GetValueOrDefault(file.Path)).OfType<FileFacts>()
            .SelectMany(file => file.Loads.Concat(file.Names))
            .Select(homes.GetValueOrDefault).OfType<BundlePlan>()
            .Where(home => !home.IsPackaged && home.Name != plan.Name)
            .Select(home => home.Name).Distinct().Order(StringComparer.Ordinal)],
        Files = plan.Files.ToDictionary(file => file.Path, file => facts.GetValueOrDefault(file.Path)?.Type ?? ""),
    };
}
