/*
 * Builds the small pieces of XML that directing writes, and the errors about those it reads. Tag
 * turns each value into an attribute through Text, Holding returns the element it fills so that
 * calls can be nested, and Fault needs an element loaded with line information to give its line.
 */
using System.Globalization;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;

namespace ContentBuild.Directing;

/// <summary>Short forms for writing documents.</summary>
internal static class Markup
{
    /// <summary>Attributes without a value are left out.</summary>
    public static XElement Tag(string name, params (string Name, object? Value)[] attributes) =>
        new(name, attributes.Where(attribute => attribute.Value is not null)
            .Select(attribute => new XAttribute(attribute.Name, Text(attribute.Value))));

    public static XElement Holding(this XElement element, params object?[] children)
    {
        element.Add(children);
        return element;
    }

    /// <summary>
    /// Floats keep three decimals, and adding 0f turns a rounded −0 into 0: −0.0004 gives "0", not
    /// "-0".
    /// </summary>
    public static string Text(object? value) => value switch
    {
        float number => (MathF.Round(number, 3) + 0f).ToString(CultureInfo.InvariantCulture),
        Vector3 point => $"{Text(point.X)} {Text(point.Y)} {Text(point.Z)}",
        bool flag => flag ? "true" : "false",
        IEnumerable<string> items => string.Join(", ", items),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "",
    };

    public static int LineOf(XObject item) => ((IXmlLineInfo)item).LineNumber;

    /// <summary>The build reports it with the line of the element.</summary>
    public static XmlException Fault(XElement element, string sentence) => new(sentence, null, LineOf(element), 0);
}
