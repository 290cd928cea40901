/*
 * Builds a tree of elements under a given root from markup text. Build parses the text, hands over
 * the style sheets, then goes down the nodes: Create finds and constructs the element type by
 * reflection, Set fills its properties, and the finished element joins its parent before its own
 * children are read. Each step runs inside Try, which turns a FormatException into a reported
 * problem and lets the rest go on; only malformed XML ends the build. Check does the same on a
 * throwaway root.
 */
using System.Reflection;
using System.Xml;
using System.Xml.Linq;

namespace Engine.Ui.Elements;

/// <summary>
/// A tree of elements as a ".layout" file: <c>&lt;layout sheets="…"&gt;</c> around tags that name element types, with or without
/// their ending "Element". An attribute is "style", or sets the property of its name.
/// </summary>
/// <param name="text">What can't be built is left out and reported.</param>
/// <param name="file">What the problems name.</param>
public sealed class ElementLayout(string text, string file = "") : Asset
{
    /// <summary>All mistakes in the file, but not those inside its style sheets.</summary>
    public List<DocumentProblem> Check()
    {
        var problems = new List<DocumentProblem>();
        // The sheets are still loaded, only not kept, so an address without a sheet is reported
        // here too.
        Build(new Element(), _ => { }, problems.Add);
        return problems;
    }

    internal void Build(Element root, Action<StyleSheet> takeSheet, Action<DocumentProblem> report)
    {
        XElement layout;
        try
        {
            layout = BoundedXml.Read(text);
        }
        catch (XmlException mistake)
        {
            report(new DocumentProblem(file, mistake.LineNumber, mistake.Message));
            return;
        }

        // All sheets are found before the first is handed over, so one bad address means that none
        // is taken. The children are built all the same.
        Try(layout, () => Array.ForEach(SheetsOf(layout), takeSheet));
        AddChildren(layout, root);

        void AddChildren(XElement written, Element parent)
        {
            foreach (var node in written.Nodes())
            {
                Try(node, () => AddChild(node, parent));
            }
        }

        void AddChild(XNode node, Element parent)
        {
            // CDATA is an XText too and ends here. Comments match neither case and are passed
            // over.
            if (node is XText)
            {
                throw new FormatException("Loose text is not shown; write <Label text=\"…\"/>.");
            }

            if (node is XElement written)
            {
                // If this throws, the whole branch below the tag is left out, as its children are
                // read only afterwards.
                var element = Create(written.Name.LocalName);
                foreach (var attribute in written.Attributes())
                {
                    // With a Try of its own, a bad attribute costs only itself; the element and
                    // its other attributes stay.
                    Try(attribute, () => Set(element, attribute.Name.LocalName, attribute.Value));
                }

                AddChildren(written, parent.Add(element));
            }
        }

        void Try(IXmlLineInfo place, Action build)
        {
            // Other exceptions pass through and end the build.
            try
            {
                build();
            }
            catch (FormatException mistake)
            {
                report(new DocumentProblem(file, place.LineNumber, mistake.Message));
            }
        }
    }

    private static StyleSheet[] SheetsOf(XElement layout) =>
        layout.Name != "layout" || layout.Attributes().Any(attribute => attribute.Name != "sheets")
            ? throw new FormatException("A layout begins with <layout>, which takes only \"sheets\".")
            : Array.ConvertAll(
                ValueText.Items(layout.Attribute("sheets")?.Value ?? ""),
                address => Assets.Load<StyleSheet>(address) ?? throw new FormatException($"There is no style sheet at \"{address}\"."));

    private static Element Create(string tag)
    {
        // "Label" looks for "LabelElement" first, then for "Label".
        var type = TypeRegistry.Find(tag + nameof(Element), typeof(Element)) ?? TypeRegistry.Find(tag, typeof(Element));
        // A constructor without parameters also passes, since All holds for an empty list.
        var constructor = type is { IsAbstract: false, IsGenericType: false }
            ? Array.Find(type.GetConstructors(), found => found.GetParameters().All(parameter => parameter.IsOptional))
            : null;
        return constructor?.Invoke([.. constructor.GetParameters().Select(parameter => parameter.DefaultValue)]) as Element
            ?? throw new FormatException($"There is no element <{tag}>.");
    }

    private static void Set(Element element, string name, string value)
    {
        if (name == "style")
        {
            element.Style.Apply(value);
            return;
        }

        var property = element.GetType().GetProperty(name, BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase);
        // A property without a public setter, such as Parent, is reported as if it didn't exist.
        if (property is not { SetMethod.IsPublic: true, PropertyType: var type })
        {
            throw new FormatException($"<{element.Tag}> has no \"{name}\".");
        }

        property.SetValue(element, type == typeof(IReadOnlyList<string>) ? ValueText.Items(value) : ValueText.Parse(type, value));
    }
}

[AssetImporter(".layout")]
internal sealed class ElementLayoutImporter : IAssetImporter
{
    public Asset Import(AssetFile file) => new ElementLayout(new TextAsset(file.ReadAllBytes()).Text, file.Path);
}
