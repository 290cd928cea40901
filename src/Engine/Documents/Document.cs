using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Engine.Documents;

/// <summary>A document's root element.</summary>
public enum DocumentKind
{
    Scene,

    /// <summary>One object with everything under it, to be placed or cloned.</summary>
    Template,

    /// <summary>Objects that mean something only inside the document that includes them.</summary>
    Fragment,

    Asset,
}

/// <summary>Something wrong in a document, in words for its author.</summary>
public sealed record DocumentProblem(string File, int Line, string Sentence)
{
    public override string ToString() => $"{File}({Line}): {Sentence}";
}

/// <summary>What building a document gave, without anything woken, and which addresses it loaded for that.</summary>
public sealed record DocumentCheck(
    IReadOnlyList<DocumentProblem> Problems, IReadOnlyList<SceneObject> Roots, DataAsset? Asset, IReadOnlySet<string> Used)
{
    /// <summary>Where each object, component and record was written, for checks that find more problems.</summary>
    public required IReadOnlyDictionary<object, (string File, int Line)> Places { get; init; }
}

/// <summary>A parsed scene, template, fragment or data asset. Building logs each problem and makes the best of the rest.</summary>
public sealed class Document : Asset, IObjectSource
{
    private bool _isBeingBuilt;

    private Document(string file, XElement root, DocumentKind kind) => (File, Root, Kind) = (file, root, kind);

    public string File { get; }

    public DocumentKind Kind { get; }

    public XElement Root { get; }

    /// <summary>
    /// The files that it names and that can be found now. A reference written "@address" is loaded later, so it is not among them.
    /// </summary>
    public IEnumerable<string> Dependencies => Root.DescendantsAndSelf()
        .SelectMany(element => element.Attributes().Select(attribute => attribute.Value).Append(element.HasElements ? "" : element.Value))
        .Where(value => value.Contains('/'))
        .SelectMany(ValueText.Items)
        .Select(Assets.FileOf)
        .Concat(Root.Descendants("include").Attributes("folder").SelectMany(folder => Assets.DocumentsIn(folder.Value)))
        .Distinct()
        .Where(Assets.Exists);

    /// <summary>A fragment's place among the others of its folder, low first.</summary>
    internal int? Order =>
        Kind == DocumentKind.Fragment && int.TryParse(Root.Attribute("order")?.Value, CultureInfo.InvariantCulture, out var order)
            ? order
            : null;

    internal DataAsset? BuiltAsset { get; set; }

    /// <summary>Throws <see cref="AssetException"/> for text that is no document at all, or too long or deep a one.</summary>
    public static Document Parse(string file, Stream text)
    {
        try
        {
            var root = BoundedXml.Read(text);
            return Enum.TryParse<DocumentKind>(root.Name.LocalName, ignoreCase: true, out var kind)
                ? new Document(file, root, kind)
                : throw new AssetException(
                    $"{file}(1): A document begins with <scene>, <template>, <fragment> or <asset>, not <{root.Name}>.");
        }
        catch (XmlException failure)
        {
            throw new AssetException($"{file}({failure.LineNumber}): {failure.Message}", failure);
        }
    }

    /// <summary>Builds a template's object, outside all scenes.</summary>
    public SceneObject Build() => Kind == DocumentKind.Template
        ? BuildLogged().Roots[0]
        : throw new AssetException($"{File} is not a template.");

    /// <summary>Builds the document to see what is wrong with it; nothing is logged. A fragment is checked with what includes it.</summary>
    public DocumentCheck Check()
    {
        if (_isBeingBuilt)
        {
            throw new AssetException($"{File} is needed to build itself; refer to it with \"@\", which loads it later.");
        }

        _isBeingBuilt = true;
        try
        {
            return new DocumentBuilder().Build(this);
        }
        finally
        {
            _isBeingBuilt = false;
        }
    }

    /// <summary>The addresses that this template makes of its parameters where the element places it. They need not exist.</summary>
    internal IEnumerable<string> PlacedFor(XElement use)
    {
        var parameters = Root.Attributes().ToDictionary(own => own.Name.LocalName, own => (use.Attribute(own.Name) ?? own).Value);
        var scope = new DocumentScope(this, parameters, null);
        return Root.Descendants("object").Attributes("from").Where(from => from.Value.Contains('{')).Select(from => scope.Expand(from.Value));
    }

    internal IReadOnlyList<SceneObject> BuildScene() => Kind is DocumentKind.Scene or DocumentKind.Template
        ? BuildLogged().Roots
        : throw new AssetException($"{File} is not a scene.");

    internal DataAsset BuildAsset() =>
        BuiltAsset.Alive() ?? BuildLogged().Asset.Alive() ?? throw new AssetException($"{File} names no known type of data asset.");

    private DocumentCheck BuildLogged()
    {
        var built = Check();
        foreach (var problem in built.Problems)
        {
            EngineLog.Error(problem.ToString());
        }

        return built;
    }
}

[AssetImporter(".xml")]
internal sealed class DocumentImporter : IAssetImporter
{
    public Asset Import(AssetFile file)
    {
        using var text = file.Open();
        var document = Document.Parse(file.Path, text);

        // Reading a type's members is the larger part of building the first one. Here that mostly happens on a worker.
        foreach (var name in document.Root.Descendants().Select(element => element.Name.LocalName).Distinct())
        {
            if (TypeRegistry.Find(name, typeof(object)) is { ContainsGenericParameters: false } type)
            {
                AuthoredShape.Of(type);
            }
        }

        return document;
    }
}

/// <summary>Stands where a document names a component that this version doesn't have.</summary>
public sealed class MissingComponent : Component
{
    public string TypeName { get; set; } = "";
}
