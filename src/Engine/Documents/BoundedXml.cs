using System.Xml;
using System.Xml.Linq;

namespace Engine.Documents;

/// <summary>Reads markup within limits: it comes in downloads too, and building it goes down its levels on the stack.</summary>
internal static class BoundedXml
{
    private const int MostLevels = 64;
    private const int MostCharacters = 2_000_000;

    private static XmlReaderSettings Settings => new() { IgnoreWhitespace = true, MaxCharactersInDocument = MostCharacters };

    /// <exception cref="XmlException">It is malformed, too long or too deep, or has a DTD.</exception>
    public static XElement Read(Stream text) => Read(XmlReader.Create(text, Settings));

    /// <inheritdoc cref="Read(Stream)"/>
    public static XElement Read(string text) => Read(XmlReader.Create(new StringReader(text), Settings));

    private static XElement Read(XmlReader reader)
    {
        using (reader)
        {
            var root = XElement.Load(reader, LoadOptions.SetLineInfo);
            return FirstTooDeep(root) is IXmlLineInfo place
                ? throw new XmlException($"This is nested more than {MostLevels} levels deep.", null, place.LineNumber, place.LinePosition)
                : root;
        }
    }

    private static XElement? FirstTooDeep(XElement element, int level = 1)
    {
        if (level > MostLevels)
        {
            return element;
        }

        for (var node = element.FirstNode; node is not null; node = node.NextNode)
        {
            if (node is XElement child && FirstTooDeep(child, level + 1) is { } found)
            {
                return found;
            }
        }

        return null;
    }
}
