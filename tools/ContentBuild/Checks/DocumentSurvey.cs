using System.Reflection;
using System.Text.RegularExpressions;
using ContentBuild.Frame;
using Engine.Documents;
using Engine.Loading;
using Engine.Objects;
using Engine.Runtime;

namespace ContentBuild.Checks;

/// <summary>What building a file showed, for bundling. Files are named by their paths.</summary>
/// <param name="Type">The full name of the type that it loads as.</param>
/// <param name="Loads">What it can't be built without.</param>
/// <param name="Names">What its text names besides, which its components may load.</param>
public sealed record FileFacts(string Type, string[] Loads, string[] Names);

/// <summary>Builds documents in a session of its own, reports what is wrong and notes what each file is and needs.</summary>
internal sealed partial class DocumentSurvey(Build build, IReadOnlyList<Assembly> assemblies) : IDisposable
{
    private readonly Dictionary<string, string> _typesByExtension = [];
    private Session? _session;

    public SortedDictionary<string, FileFacts> Run(List<ContentFile> files, IReadOnlyList<DocumentRule> rules)
    {
        if (_session is null)
        {
            _session = Session.Begin(new SessionOptions { Assemblies = assemblies, Seed = 0 });
            Assets.Mount(new AssetSource(build.Assets.Values.Select(file => new AssetFile(file.Path, () => File.OpenRead(file.DiskPath)))));
        }

        // Decodes side by side what the documents would load one after another. What is broken is reported below.
        Task.WaitAny(Task.WhenAll(files.Where(IsDocument).Select(file => Assets.PreloadAsync([file.Path]))));

        var facts = new SortedDictionary<string, FileFacts>(StringComparer.Ordinal);
        foreach (var file in files)
        {
            facts[file.Path] = new FileFacts("", [], []);
            build.Guard(file.Origin, () => facts[file.Path] = IsDocument(file) ? Survey(file, rules) : new(TypeOf(file), [], []));
        }

        foreach (var rule in rules)
        {
            rule.Finish();
        }

        return facts;
    }

    public void Dispose() => _session?.Dispose();

    private static bool IsDocument(ContentFile file) => file.Extension == ".xml";

    private static string[] PathsOf(IEnumerable<string> addresses) =>
        [.. addresses.Select(address => Assets.Find(address)?.Path).OfType<string>().Distinct().Order(StringComparer.Ordinal)];

    [GeneratedRegex(@"^(?<file>.+?)\((?<line>\d+)\): (?<sentence>.*)$", RegexOptions.Singleline)]
    private static partial Regex PlacedMessage();

    private FileFacts Survey(ContentFile file, IReadOnlyList<DocumentRule> rules)
    {
        Document document;
        try
        {
            document = Assets.Require<Document>(file.Path);
        }
        catch (AssetException failure)
        {
            Report(new DocumentProblem(file.Path, 0, failure.Message));
            return new FileFacts("", [], []);
        }

        var built = document.Check();
        foreach (var problem in built.Problems)
        {
            Report(problem);
        }

        foreach (var rule in document.Kind == DocumentKind.Fragment ? [] : rules)
        {
            rule.Check(new CheckedDocument(document, built, Report));
        }

        var type = document.Kind switch
        {
            DocumentKind.Scene => typeof(Scene),
            DocumentKind.Template => typeof(SceneObject),
            _ => built.Asset?.GetType() ?? typeof(Document),
        };
        return new FileFacts(type.FullName ?? "", PathsOf(built.Used), PathsOf(document.Dependencies));
    }

    // All files of a kind load as the same type, so one of each is decoded.
    private string TypeOf(ContentFile file)
    {
        try
        {
            return _typesByExtension.TryGetValue(file.Extension, out var known)
                ? known
                : _typesByExtension[file.Extension] = Assets.Require<Asset>(file.Path).GetType().FullName ?? "";
        }
        catch (AssetException failure)
        {
            throw new InvalidDataException(failure.Message, failure);
        }
    }

    // A file that is no document at all says where, and says it the same way to each document that names it.
    private void Report(DocumentProblem problem)
    {
        if (PlacedMessage().Match(problem.Sentence) is { Success: true, Groups: var parts }
            && build.Assets.ContainsKey(parts["file"].Value))
        {
            problem = new DocumentProblem(parts["file"].Value, int.Parse(parts["line"].ValueSpan, provider: null), parts["sentence"].Value);
        }

        build.Problems.Add(
            new Problem(build.Assets.GetValueOrDefault(problem.File)?.Origin ?? problem.File, problem.Line, problem.Sentence));
    }
}
