namespace Engine.Ui.Painting;

/// <summary>A line or strip of a shape. Documents write "12 emberE", or "none".</summary>
public readonly record struct Band(float Width, Colour Colour)
{
    public bool IsVisible => Width > 0f && Colour.A > 0f;

    public static Band Parse(string text) => ShapeText.Words(text) switch
    {
        ["none"] => default,
        [var width, var colour] => new(ValueText.Number(width), Palette.Parse(colour)),
        _ => throw new FormatException($"\"{text}\" should be a width and a colour, like \"12 #C44F1D\", or none."),
    };
}

/// <summary>
/// A soft copy of a shape behind it, <paramref name="Offset"/> to the right and down. Documents write "0 30 80 black/55".
/// </summary>
public readonly record struct Shadow(Vector2 Offset, float Blur, Colour Colour)
{
    public static Shadow Parse(string text) => ShapeText.Words(text) switch
    {
        ["none"] => default,
        [var x, var y, var blur, var colour] =>
            new(new(ValueText.Number(x), ValueText.Number(y)), ValueText.Number(blur), Palette.Parse(colour)),
        _ => throw new FormatException($"\"{text}\" should be x, y, blur and a colour, like \"0 30 80 black/55\", or none."),
    };
}

public enum GradientDirection
{
    Right,
    Down,

    /// <summary>From the centre to the sides, for a glow.</summary>
    Out,
}

/// <summary>
/// Two colours that blend across a shape. Documents write "right ember gold", and may add where the blend starts and ends: "0.3 0.64".
/// </summary>
public readonly record struct Gradient(GradientDirection Direction, Colour From, Colour To, float Start = 0f, float End = 1f)
{
    public static Gradient Parse(string text) => ShapeText.Words(text) switch
    {
        [var direction, var from, var to] => new(ValueText.Parse<GradientDirection>(direction), Palette.Parse(from), Palette.Parse(to)),
        [var direction, var from, var to, var start, var end] =>
            Parse($"{direction} {from} {to}") with { Start = ValueText.Number(start), End = ValueText.Number(end) },
        _ => throw new FormatException($"\"{text}\" should be right, down or out and two colours, like \"down clear black\"."),
    };
}

/// <summary>
/// The two half-round bites of a ticket, at both ends of a tear line that runs along <paramref name="Line"/>, <paramref name="At"/>
/// of the way from the left or top. With a colour they are painted on, else cut out. Documents write "vertical 0 16 n900".
/// </summary>
public readonly record struct Notches(Axis Line, float At, float Radius, Colour? Colour = null)
{
    public static Notches Parse(string text) => ShapeText.Words(text) switch
    {
        ["none"] => default,
        [var line, var at, var radius, .. { Length: < 2 } rest] =>
            new(ValueText.Parse<Axis>(line), ValueText.Number(at), ValueText.Number(radius),
                rest is [var colour] ? Palette.Parse(colour) : null),
        _ => throw new FormatException($"\"{text}\" should be horizontal or vertical, a place from 0 to 1, a radius and perhaps a colour."),
    };
}

internal static class ShapeText
{
    public static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
}
