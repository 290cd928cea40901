using System.Runtime.CompilerServices;

namespace Engine.Ui.Elements.Styling;

/// <summary>What has to be done again when a value changes.</summary>
internal enum StyleEffect
{
    Paint,
    Layout,

    /// <summary>The element's layout, and its parent's list of children.</summary>
    Presence,

    /// <summary>The layout of everything below the element.</summary>
    Branch,
}

/// <summary>One property of a style, for those who don't know its type. Values travel in a <see cref="StrongBox{T}"/>.</summary>
internal abstract class StyleKey(int index, StyleEffect effect)
{
    public int Index => index;

    public StyleEffect Effect => effect;

    /// <exception cref="FormatException">With a sentence for the author.</exception>
    public abstract object Read(string text);

    public abstract void SetOn(ElementStyle style, object box);
}

internal sealed class StyleKey<T>(int index, T fallback, StyleEffect effect, Func<string, T> parse) : StyleKey(index, effect)
{
    private readonly bool _mayBeNone = fallback is null;

    public T Default => fallback;

    // Compared, since asking a nullable number whether it is null may box it.
    public bool IsNone(T value) => _mayBeNone && EqualityComparer<T>.Default.Equals(value, fallback);

    public override object Read(string text) => new StrongBox<T>(parse(text));

    public override void SetOn(ElementStyle style, object box) => style.Set(this, ((StrongBox<T>)box).Value!); // As nullable as T.
}
