/*
 * Loads the stage's shared material once, in its constructor: first the common lights, then the
 * cast, then the places, whose constructor reads those lights. The workshop it makes belongs to it
 * and is disposed with it.
 */
using System.Xml.Linq;
using ContentBuild.Frame;

namespace ContentBuild.Directing.Stock;

/// <summary>What all days draw on: content/stage with the cast and the places, and the art.</summary>
internal sealed class Store : IDisposable
{
    public const string Folder = "stage";

    private const int LongestLineage = 8;

    private readonly HashSet<string> _addresses;

    public Store(Build build)
    {
        // Find knows only the sources that exist at this moment.
        _addresses = [.. build.Sources("**").Select(file => file.Address)];
        Workshop = new Workshop(build);
        // Without a lights file this empty element stands, and places have only the lights of
        // their own lineage.
        var lights = new XElement("lights");
        Read("lights.xml", file => lights = XElement.Load(file.DiskPath));
        Read("cast/*.xml", file => Cast.AddRange(XElement.Load(file.DiskPath).Elements().Select(Role.Read)));
        Read("places/*.xml", file => Places.Add(file.Name, new Place(file.Name, Lineage(file, depth: 0), lights)));

        List<XElement> Lineage(ContentFile file, int depth)
        {
            var root = XElement.Load(file.DiskPath, LoadOptions.SetLineInfo);
            // The file itself comes last, so that its settings win over those of its models. With
            // depth counted from 0, eight places may stand above it; a ninth, or a circle such as
            // a like b like a, ends in the fault.
            return (string?)root.Attribute("like") is not { } other ? [root]
                : build.Sources($"{Folder}/places/{other}.xml") is [var model] && depth < LongestLineage
                    ? [.. Lineage(model, depth + 1), root]
                : throw Markup.Fault(root, $"There is no place \"{other}\" that this one could be like.");
        }

        void Read(string pattern, Action<ContentFile> read)
        {
            foreach (var file in build.Sources($"{Folder}/{pattern}"))
            {
                build.Guard(file.Origin, () => read(file));
            }
        }
    }

    public Workshop Workshop { get; }

    public List<Role> Cast { get; } = [];

    public SortedDictionary<string, Place> Places { get; } = new(StringComparer.Ordinal);

    /// <summary>The first of these addresses at which there is a file.</summary>
    public string? Find(params string[] addresses) => Array.Find(addresses, _addresses.Contains);

    /// <summary>The template or model that a bare name stands for.</summary>
    public string? FindModel(string name) => Find($"cast/{name}", $"art/props/{name}", $"art/people/{name}", $"effects/{name}");

    public void Dispose() => Workshop.Dispose();
}
