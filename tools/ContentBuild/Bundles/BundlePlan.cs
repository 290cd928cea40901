/*
 * Turns a bundle definition in XML into plans that hold the assets themselves. The public Read
 * walks the elements, FoldersOf gives one folder name for each bundle to make, and the private
 * Read fills that name into the attributes and picks the files. A FormatException from either
 * marks one element as wrong: it is reported at that element's line and the others are still read.
 * Patterns are matched against build.Assets as it stands at the call, so reading must come before
 * bundled files are taken out of it.
 */
using System.Xml;
using System.Xml.Linq;
using ContentBuild.Frame;
using Engine.Content;
using Engine.Documents;

namespace ContentBuild.Bundles;

/// <summary>A bundle as an author asked for it, with the assets that its patterns take.</summary>
internal sealed record BundlePlan(string Name, string[] Labels, bool IsPackaged, List<ContentFile> Files, ContentFile Source, int Line)
{
    private const string Placeholder = "{name}";
    private const string TwinEnding = "_light.glb";

    private static readonly string[] Attributes = ["name", "labels", "files", "except", "each", "packaged"];

    /// <summary>Reads one &lt;bundle&gt;, or a group of them in &lt;bundles&gt;.</summary>
    public static List<BundlePlan> Read(Build build, ContentFile source)
    {
        var root = XElement.Load(source.DiskPath, LoadOptions.SetLineInfo);
        var plans = new List<BundlePlan>();
        foreach (var element in root.Name == "bundles" ? root.Elements() : [root])
        {
            var line = ((IXmlLineInfo)element).LineNumber;
            try
            {
                // The list is complete before anything is added, so if one folder of an "each"
                // fails, none of that element's plans is kept.
                plans.AddRange([.. FoldersOf(build, element).Select(folder => Read(build, element, folder, source, line))]);
            }
            catch (FormatException failure)
            {
                build.Report(source, line, failure.Message);
            }
        }

        return plans;
    }

    // With "each", one bundle for every folder that matches; the folder's name stands in for the placeholder.
    private static IEnumerable<string> FoldersOf(Build build, XElement element)
    {
        if (element.Name != "bundle")
        {
            throw new FormatException($"A bundle is written as <bundle>, not <{element.Name}>.");
        }

        if (element.Attributes().FirstOrDefault(attribute => !Attributes.Contains(attribute.Name.LocalName)) is { } unknown)
        {
            throw new FormatException($"A bundle has no attribute \"{unknown.Name}\"; it has {string.Join(", ", Attributes)}.");
        }

        return element.Attribute("each")?.Value is { } each
            ? build.Assets.Keys.Where(path => Glob.Matches(each + "/**", path)).Select(path => path.Split('/')[each.Count('/')]).Distinct()
            : [Placeholder];
    }

    private static BundlePlan Read(Build build, XElement element, string folder, ContentFile source, int line)
    {
        var name = Text("name");
        var patterns = ValueText.Items(Text("files"));
        var exceptions = ValueText.Items(Text("except"));
        if (!Bundle.IsValidName(name))
        {
            throw new FormatException($"A bundle's name is made of letters, digits, \"-\" and \"_\"; \"{name}\" is not.");
        }

        // One of many folders may well lack what the others have.
        if (element.Attribute("each") is null
            && Array.Find(patterns, pattern => !build.Assets.Keys.Any(path => Glob.Matches(pattern, path))) is { } idle)
        {
            throw new FormatException($"No file matches \"{idle}\".");
        }

        var files = build.Assets.Values.Where(file => IsIn(patterns, file) && !IsIn(exceptions, file)).ToList();
        var isPackaged = Text("packaged") is not "" and var flag && ValueText.Parse<bool>(flag);
        // A folder may lack files for some patterns but not for all of them: an empty bundle is
        // refused.
        return files.Count > 0
            ? new BundlePlan(name, ValueText.Items(Text("labels")), isPackaged, files, source, line)
            : throw new FormatException($"The bundle \"{name}\" has no files.");

        string Text(string attribute) => element.Attribute(attribute)?.Value.Replace(Placeholder, folder, StringComparison.Ordinal) ?? "";

        // Patterns see a twin under its model's path: "oak_light.glb" is judged as "oak.glb" if
        // that asset exists, so "except" drops both or neither.
        bool IsIn(string[] globs, ContentFile file) => Array.Exists(globs, glob => Glob.Matches(glob, LeaderOf(build, file.Path)));
    }

    // A model's light twin is looked for when the model loads, so it goes wherever the model goes.
    private static string LeaderOf(Build build, string path) =>
        path.EndsWith(TwinEnding, StringComparison.Ordinal) && path[..^TwinEnding.Length] + ".glb" is var model
            && build.Assets.ContainsKey(model)
            ? model
            : path;
}
