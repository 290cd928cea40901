namespace Engine.Ui;

public enum Axis
{
    Horizontal,
    Vertical,
}

/// <summary>
/// A distance from each side of a box. Documents write one number, "vertical horizontal", or all four from the top clockwise.
/// </summary>
public readonly record struct Edges(float Top, float Right, float Bottom, float Left)
{
    public Edges(float all)
        : this(all, all, all, all)
    {
    }

    public static Edges Parse(string text) => ValueText.Numbers(text) switch
    {
        [var all] => new(all),
        [var vertical, var horizontal] => new(vertical, horizontal, vertical, horizontal),
        [var top, var right, var bottom, var left] => new(top, right, bottom, left),
        _ => throw new FormatException($"\"{text}\" should be one number, two (vertical, horizontal) or four (top, right, bottom, left)."),
    };

    /// <summary>The side where a line of children begins: left or top.</summary>
    public float Start(Axis axis) => axis == Axis.Horizontal ? Left : Top;

    public float Both(Axis axis) => axis == Axis.Horizontal ? Left + Right : Top + Bottom;
}

/// <summary>
/// The radii of a box's corners. Documents write one number, all four from the top left clockwise, or "round" for a pill.
/// </summary>
public readonly record struct Corners(float TopLeft, float TopRight, float BottomRight, float BottomLeft)
{
    public Corners(float all)
        : this(all, all, all, all)
    {
    }

    public float Largest => MathF.Max(MathF.Max(TopLeft, TopRight), MathF.Max(BottomRight, BottomLeft));

    /// <summary>No radius is drawn larger than half the shorter side, so this makes a pill or a circle.</summary>
    public static Corners Round => new(100_000f);

    public static Corners Parse(string text) => text == "round" ? Round : ValueText.Numbers(text) switch
    {
        [var all] => new(all),
        [var topLeft, var topRight, var bottomRight, var bottomLeft] => new(topLeft, topRight, bottomRight, bottomLeft),
        _ => throw new FormatException($"\"{text}\" should be \"round\", one radius or four (from the top left, clockwise)."),
    };
}

/// <summary>The part of its parent that a rectangle holds on to, from (0, 0) bottom left to (1, 1) top right.</summary>
public readonly record struct Anchors(Vector2 Min, Vector2 Max)
{
    public static Anchors Fill => new(Vector2.Zero, Vector2.One);

    public static Anchors At(float x, float y) => new(new(x, y), new(x, y));

    /// <summary>Reads "fill", "centre", a whole side ("top", "bottom", "left", "right"), a point "x y" or a range "x0 y0 x1 y1".</summary>
    public static Anchors Parse(string text) => text switch
    {
        "fill" => Fill,
        "centre" => At(0.5f, 0.5f),
        "top" => new(Vector2.UnitY, Vector2.One),
        "bottom" => new(Vector2.Zero, Vector2.UnitX),
        "left" => new(Vector2.Zero, Vector2.UnitY),
        "right" => new(Vector2.UnitX, Vector2.One),
        _ => (text is [>= 'A', ..] ? [] : ValueText.Numbers(text)) switch
        {
            [var both] => At(both, both),
            [var x, var y] => At(x, y),
            [var x0, var y0, var x1, var y1] => new(new(x0, y0), new(x1, y1)),
            _ => throw new FormatException($"\"{text}\" should be fill, centre, top, bottom, left, right, \"x y\" or \"x0 y0 x1 y1\"."),
        },
    };
}
