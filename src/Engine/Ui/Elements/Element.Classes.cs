namespace Engine.Ui.Elements;

/// <summary>What a style sheet asks for behind a colon.</summary>
[Flags]
internal enum ElementState
{
    None = 0,
    Hover = 1,
    Active = 2,
    Focus = 4,
    Checked = 8,
    Disabled = 16,
}

// What style sheets choose an element by.
public partial class Element
{
    private const string TypeSuffix = "Element";

    private List<string>? _classes;
    private ElementState _states;

    /// <summary>For <see cref="Find"/>, journeys and "#name" in a style sheet.</summary>
    public string Name { get; set => SetForSheets(ref field, value); } = "";

    /// <summary>What a bare word in a style sheet matches: the type's name without "Element", unless set.</summary>
    public string Tag
    {
        get => field ??= GetType().Name is var type && type != TypeSuffix && type.EndsWith(TypeSuffix, StringComparison.Ordinal)
            ? type[..^TypeSuffix.Length]
            : type;
        set => SetForSheets(ref field!, value); // The getter fills a field that is still empty.
    }

    /// <summary>All classes, with blanks between. Setting it adds to those that the element has.</summary>
    public string Class
    {
        get => string.Join(' ', _classes ?? []);
        init => Array.ForEach(value.Split(' ', StringSplitOptions.RemoveEmptyEntries), AddClass);
    }

    /// <summary>Off, the branch is greyed and takes no presses or keys.</summary>
    public bool Enabled { get => !Is(ElementState.Disabled); set => SetState(ElementState.Disabled, !value); }

    public bool IsEnabledInTree => Enabled && Parent?.IsEnabledInTree != false;

    public bool HasClass(string name) => _classes?.Contains(name) == true;

    public void AddClass(string name) => SetClass(name, true);

    public void RemoveClass(string name) => SetClass(name, false);

    public void SetClass(string name, bool has)
    {
        if (has == HasClass(name))
        {
            return;
        }

        _classes ??= [];
        if (has)
        {
            _classes.Add(name);
        }
        else
        {
            _classes.Remove(name);
        }

        Restyle();
    }

    internal bool Is(ElementState states) => (_states & states) == states;

    internal void SetState(ElementState state, bool on)
    {
        if (Is(state) != on)
        {
            _states ^= state;

            // The pointer enters whole columns, which must not be styled and laid out anew for nothing.
            if (Document?.Cascade.DependsOn(this, state) == true)
            {
                Restyle();
            }
        }
    }

    /// <summary>For a change to what the branch inherits, or to what the style sheets see of it.</summary>
    internal void Restyle()
    {
        Parent?.Node.InvalidateChildren();
        Style.ForgetSheets();
        Node.InvalidateChildren();
        foreach (var part in _parts)
        {
            part.Restyle();
        }
    }

    private void SetForSheets(ref string field, string value)
    {
        field = value;
        Restyle();
    }
}
