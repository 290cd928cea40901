using System.Runtime.CompilerServices;
using Engine.Ui.Elements.Styling;

namespace Engine.Ui.Elements;

/// <summary>
/// The values in force on one element. What is set here wins over the document's style sheets; setting none gives a value back to
/// them. Lengths are document units.
/// </summary>
public sealed partial class ElementStyle
{
    private readonly Element _element;

    // By the index of each key: a StrongBox of its type, or nothing.
    private object?[]? _own;
    private object?[]? _fromSheets;

    internal ElementStyle(Element element) => _element = element;

    /// <summary>From the outline to the content.</summary>
    internal Edges Inset => new(
        PaddingTop + BorderTopWidth, PaddingRight + BorderRightWidth, PaddingBottom + BorderBottomWidth, PaddingLeft + BorderLeftWidth);

    internal Colour Ink => Inherited(StyleKeys.TextColour) ?? Text.Typography.Current.DefaultColour;

    /// <summary>Sets values as a sheet writes them: "width: 50%; color: ember".</summary>
    /// <exception cref="FormatException">One can't be read. Those before it have been set.</exception>
    public void Apply(string declarations)
    {
        foreach (var text in declarations.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            foreach (var declaration in Declaration.Read(text))
            {
                declaration.Key.SetOn(this, declaration.Value);
            }
        }
    }

    /// <summary>The element's value, or else that of its nearest ancestor which has one.</summary>
    internal T Inherited<T>(StyleKey<T> key)
    {
        for (var element = _element; element is not null; element = element.Parent)
        {
            if (element.Style.BoxOf(key) is { } box)
            {
                return box.Value!; // It is as nullable as T.
            }
        }

        return key.Default;
    }

    internal void ForgetSheets() => _fromSheets = null;

    internal void Set<T>(StyleKey<T> key, T value)
    {
        _own ??= new object?[StyleKeys.Count];
        var former = Get(key);
        if (key.IsNone(value))
        {
            _own[key.Index] = null;
        }
        else
        {
            var box = (StrongBox<T>)(_own[key.Index] ??= new StrongBox<T>());
            box.Value = value;
        }

        if (!EqualityComparer<T>.Default.Equals(former, Get(key)))
        {
            Follow(key.Effect);
        }
    }

    private T Get<T>(StyleKey<T> key) => BoxOf(key) is { } box ? box.Value! : key.Default; // It is as nullable as T.

    private StrongBox<T>? BoxOf<T>(StyleKey<T> key) =>
        (StrongBox<T>?)(_own?[key.Index] ?? (_fromSheets ??= _element.Document?.Cascade.ValuesOf(_element))?[key.Index]);

    private void Follow(StyleEffect effect)
    {
        switch (effect)
        {
            case StyleEffect.Paint:
                _element.Node.FollowStyle();
                break;
            case StyleEffect.Layout:
                _element.Node.Invalidate();
                break;
            case StyleEffect.Presence:
                _element.Parent?.Node.InvalidateChildren();
                _element.Node.Invalidate();
                break;
            default:
                _element.Restyle();
                break;
        }
    }
}
