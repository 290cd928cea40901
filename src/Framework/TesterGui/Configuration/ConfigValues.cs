/*
 * Gives the configuration its own colour and rectangle types, which convert implicitly to the
 * engine's Colour and Rect where they are used. ConfigColor holds its channels as floats and
 * Color32 as bytes; Color32.Of makes the bytes from float shares.
 */
using Engine.Numerics;

namespace Kestrum.TesterGui;

// The configuration stores public fields, which the engine's own colour and rectangle don't have.

public struct ConfigColor(float red, float green, float blue, float alpha)
{
    public float r = red;
    public float g = green;
    public float b = blue;
    public float a = alpha;

    public static implicit operator Colour(ConfigColor colour) => new(colour.r, colour.g, colour.b, colour.a);
}

/// <summary>Eight bits a channel.</summary>
public struct Color32
{
    public byte r;
    public byte g;
    public byte b;
    public byte a;

    public static implicit operator Colour(Color32 colour) => Colour.FromBytes(colour.r, colour.g, colour.b, colour.a);

    public static Color32 Of(float red, float green, float blue, float alpha) =>
        new() { r = ToByte(red), g = ToByte(green), b = ToByte(blue), a = ToByte(alpha) };

    /// <summary>
    /// Clamps before scaling, since a share above 1 wouldn't fit a byte: 1.7 gives 255, 0.2 gives
    /// 51, and 0.5, at 127.5, rounds to the even 128.
    /// </summary>
    private static byte ToByte(float share) => (byte)MathF.Round(Maths.Clamp01(share) * byte.MaxValue);
}

public struct ConfigRect(float left, float top, float wide, float high)
{
    public float x = left;
    public float y = top;
    public float width = wide;
    public float height = high;

    public static implicit operator Rect(ConfigRect rect) => new(rect.x, rect.y, rect.width, rect.height);
}
