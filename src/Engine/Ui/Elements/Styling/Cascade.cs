namespace Engine.Ui.Elements.Styling;

/// <summary>The style sheets of a document, the controls' own first. Any rule of a later sheet wins over all of an earlier one.</summary>
internal sealed class Cascade
{
    private readonly List<StyleRule> _rules = [.. Session.State<ControlSheet>().Sheet.Rules];

    public void Add(StyleSheet sheet) => _rules.AddRange(sheet.Rules);

    /// <summary>What the sheets give an element, by the index of each key.</summary>
    public object?[] ValuesOf(Element element)
    {
        var values = new object?[StyleKeys.Count];
        foreach (var rule in _rules)
        {
            if (rule.Selector.Matches(element))
            {
                foreach (var (key, value) in rule.Declarations)
                {
                    values[key.Index] = value;
                }
            }
        }

        return values;
    }

    public bool DependsOn(Element element, ElementState state)
    {
        foreach (var rule in _rules)
        {
            if (rule.Selector.DependsOn(element, state))
            {
                return true;
            }
        }

        return false;
    }

    private sealed class ControlSheet
    {
        private const string Resource = "controls.css";

        public ControlSheet()
        {
            using var reader = new StreamReader(typeof(Cascade).Assembly.GetManifestResourceStream(Resource)!); // Embedded by the project.
            Sheet = new StyleSheet(reader.ReadToEnd(), Resource);
        }

        public StyleSheet Sheet { get; }
    }
}
