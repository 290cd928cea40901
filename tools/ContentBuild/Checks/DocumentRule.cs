using Engine.Documents;

namespace ContentBuild.Checks;

/// <summary>
/// A further check of documents. Every subclass in this project is found. It runs in a session in which all assets load,
/// bundled ones too, and nothing is awake.
/// </summary>
public abstract class DocumentRule
{
    /// <summary>Called for each scene, template and data asset.</summary>
    public abstract void Check(CheckedDocument document);

    /// <summary>Called after the last document, for what only all of them together show.</summary>
    public virtual void Finish()
    {
    }
}

/// <summary>A document as it was built, with what it includes and places.</summary>
public sealed class CheckedDocument(Document document, DocumentCheck built, Action<DocumentProblem> report)
{
    public Document Document { get; } = document;

    public DocumentCheck Built { get; } = built;

    /// <summary>Every object, component, record and data asset of this type that the document writes.</summary>
    public IEnumerable<T> All<T>() => Built.Places.Keys.OfType<T>();

    /// <summary>Every value of this type in an authored member, or in a list there, with what holds it.</summary>
    public IEnumerable<(object Holder, T Value)> Values<T>() =>
        from holder in Built.Places.Keys
        from member in AuthoredShape.Of(holder.GetType()).Members
        where member.CanRead && CanHold<T>(member.Type)
        from value in Flatten(member.Get(holder)).OfType<T>()
        select (holder, value);

    /// <summary>Fails the build, at the line where the item was written.</summary>
    public void Report(object item, string sentence)
    {
        var (file, line) = Built.Places.GetValueOrDefault(item, (Document.File, 0));
        report(new DocumentProblem(file, line, sentence));
    }

    private static bool CanHold<T>(Type? type) =>
        type is not null
            && (type.IsAssignableTo(typeof(T)) || CanHold<T>(type.GetElementType()) || type.GenericTypeArguments.Any(CanHold<T>));

    private static IEnumerable<object?> Flatten(object? value) => value switch
    {
        System.Collections.IDictionary table => Flatten(table.Values),
        System.Collections.IEnumerable items and not string => items.Cast<object?>().SelectMany(Flatten),
        _ => [value],
    };
}
