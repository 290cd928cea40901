using System.Text;
using System.Xml.Linq;
using ContentBuild.Frame;
using Engine.Animation;
using Engine.Documents;
using Engine.Loading;
using Engine.Objects;
using Engine.Runtime;
using Game;

namespace ContentBuild.Directing.Stock;

/// <summary>
/// Builds places, things and people as the game would, to measure them. Its session begins with the first that is asked for.
/// </summary>
internal sealed class Workshop(Build build) : IDisposable
{
    private readonly Dictionary<string, SceneObject> _built = [];
    private readonly Dictionary<SceneObject, Shape> _shapes = [];
    private readonly Dictionary<(string, string), Figure?> _figures = [];
    private Session? _session;

    /// <exception cref="InvalidDataException">The element is no sound object.</exception>
    public SceneObject Built(XElement element)
    {
        var text = new XElement("template", element).ToString(SaveOptions.DisableFormatting);
        if (!_built.TryGetValue(text, out var item))
        {
            _session ??= Begin();
            var document = Document.Parse("workshop.xml", new MemoryStream(Encoding.UTF8.GetBytes(text)));
            item = _built[text] = document.Check().Problems is [var problem, ..]
                ? throw new InvalidDataException($"{problem.Sentence} In {element.ToString(SaveOptions.DisableFormatting)}")
                : document.Build();
        }

        return item;
    }

    public Shape ShapeOf(XElement element)
    {
        var item = Built(element);
        return _shapes.GetValueOrDefault(item) ?? (_shapes[item] = Shape.Of(item));
    }

    /// <summary>None if the person has no clip of that name, or with that piece in its name.</summary>
    public Figure? FigureOf(string person, string clip)
    {
        if (!_figures.TryGetValue((person, clip), out var figure))
        {
            var body = Built(new XElement("object", new XAttribute("from", person))).AllInChildren<Animator>(inactive: true).First();
            figure = _figures[(person, clip)] = body.FindClipLike(clip) is { } found ? new Figure(body, found) : null;
        }

        return figure;
    }

    public void Dispose() => _session?.Dispose();

    private Session Begin()
    {
        var session = Session.Begin(new SessionOptions { Assemblies = GameAssemblies.All, Seed = 0 });
        Assets.Mount(new AssetSource(build.Sources("**").Select(file => new AssetFile(file.Path, () => File.OpenRead(file.DiskPath)))));
        return session;
    }
}
