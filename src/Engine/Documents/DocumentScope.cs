using System.Runtime.CompilerServices;
using System.Xml;
using System.Xml.Linq;

namespace Engine.Documents;

/// <summary>One use of a document while another is built: the values of its parameters, and who placed it.</summary>
internal sealed record DocumentScope(Document Document, IReadOnlyDictionary<string, string> Parameters, DocumentScope? Outer)
{
    private const int LongestExpansion = 20_000;

    /// <summary>1 for the document that is being built.</summary>
    public int Depth { get; } = 1 + (Outer?.Depth ?? 0);

    /// <summary>The text with each "{parameter}" replaced; other braces stay.</summary>
    public string Expand(string text) => text.Contains('{') ? Parameters.Aggregate(text, Insert) : text;

    public string? Attribute(XElement element, string name) => element.Attribute(name) is { } attribute ? Expand(attribute.Value) : null;

    public bool IsInside(Document document) => Document == document || (Outer?.IsInside(document) ?? false);

    public (string File, int Line) PlaceOf(XObject node) => (Document.File, ((IXmlLineInfo)node).LineNumber);

    private static string Insert(string text, KeyValuePair<string, string> parameter)
    {
        var mark = $"{{{parameter.Key}}}";
        var uses = text.AsSpan().Count(mark);
        return uses == 0 || text.Length + ((long)uses * parameter.Value.Length) <= LongestExpansion
            ? text.Replace(mark, parameter.Value, StringComparison.Ordinal)
            : throw new FormatException($"With the parameter \"{parameter.Key}\" a text grows beyond {LongestExpansion} characters.");
    }
}

/// <summary>What one build has found out so far.</summary>
internal sealed class BuildRecord
{
    public List<DocumentProblem> Problems { get; } = [];

    public HashSet<string> Used { get; } = [];

    public Dictionary<object, (string File, int Line)> Places { get; } = new(ReferenceEqualityComparer.Instance);

    public void Report(DocumentScope scope, XObject node, string sentence)
    {
        var (file, line) = scope.PlaceOf(node);
        var problem = new DocumentProblem(file, line, sentence);
        if (!Problems.Contains(problem))
        {
            Problems.Add(problem);
        }
    }

    /// <summary>Runs one piece of the build; what it throws becomes a problem at the node, and the build goes on.</summary>
    public void Attempt(DocumentScope scope, XObject node, Action piece)
    {
        try
        {
            // One document may load the next, in a chain of any length.
            RuntimeHelpers.EnsureSufficientExecutionStack();
            piece();
        }
        catch (Exception failure)
        {
            Report(scope, node, failure.Message);
        }
    }

    public Thing Load(string address, Type type)
    {
        Used.Add(Assets.FileOf(address));
        return Assets.Load(address, type).Alive() ?? throw new FormatException(Assets.Exists(address)
            ? $"\"{address}\" holds no {type.Name}."
            : $"There is no {(type == typeof(Asset) ? "file" : type.Name)} at \"{address}\".");
    }
}
