/*
 * Makes one job of the list: it reads the entries, installs the packages, has Node make what is
 * not there yet, and hands over the files with a licence text for each package in each folder.
 * Made files stay in the cache under a hash, apart from the job's own results, so later runs find
 * them again. An entry that fails is reported at its line, and the others are still handed over.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using ContentBuild.Frame;

namespace ContentBuild.Packages;

/// <summary>Makes the fonts and icons of content/packages.list from pinned npm packages, and puts their licences beside them.</summary>
internal sealed class PackagesStep : BuildStep
{
    private const string ToolFolder = "tools/ContentBuild/Packages";

    public override void Run(Build build)
    {
        foreach (var list in build.Claim("packages.list"))
        {
            ContentFile[] tools = [.. NodeFolder.Files.Select(name => build.RepositoryFile($"{ToolFolder}/{name}"))];
            // The tools are inputs, so a changed script or lock file runs the job again. The fixed
            // version replaces that of the code: a change here that alters results needs a new
            // one.
            build.Job("packages", [list, .. tools], job => Make(build, job, list, tools), version: "1");
        }
    }

    private static void Make(Build build, Job job, ContentFile list, ContentFile[] tools)
    {
        var wanted = PackagedFile.ReadList(list.ReadText(), (line, sentence) => job.Report(list, line, sentence));
        var node = new NodeFolder(Path.Combine(build.CacheFolder, "packages"));
        node.Install(tools, build.Note);

        // Each result is kept under a name made of all that decides it, so a new line costs only its own picture.
        var toolsHash = Hash(string.Concat(tools.Select(tool => tool.ReadText())));
        string PathOf(PackagedFile file) => Path.Combine(node.Path, "made", Hash($"{toolsHash} {file.Kind} {file.Source} {file.Option}"));
        // Two addresses may share a source and an option, and so one output. It is ordered once,
        // because the script works on its jobs side by side.
        var missing = wanted.Where(file => !File.Exists(PathOf(file))).DistinctBy(PathOf).ToList();
        if (missing.Count > 0)
        {
            var orders =
                missing.Select(file => new { kind = file.Kind, source = file.Source, option = file.Option, output = PathOf(file) });
            foreach (var failure in node.Prepare(JsonSerializer.Serialize(orders)).Select(line => line.Split('\t', 2)))
            {
                // The script counts jobs in the order they were sent, so its index fits missing.
                job.Report(list, missing[int.Parse(failure[0], CultureInfo.InvariantCulture)].Line, failure[1]);
            }
        }

        var made = wanted.FindAll(file => File.Exists(PathOf(file)));
        made.ForEach(file => job.Asset(file.Path, File.ReadAllBytes(PathOf(file))));
        foreach (var (folder, package) in made.Select(file => (file.Folder, file.Package)).Distinct())
        {
            job.Asset($"{folder}/licences/{package.TrimStart('@').Replace('/', '-')}.txt", node.LicenceOf(package));
        }
    }

    private static string Hash(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
}
