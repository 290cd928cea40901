using System.Globalization;

namespace Engine.Hosting;

/// <summary>A size as people write it: "450x975".</summary>
public static class WindowSize
{
    public const int Smallest = 100;
    public const int Largest = 8192;

    /// <summary>None for any other text, and for sides out of range.</summary>
    public static (int Width, int Height)? Parse(string text) =>
        text.Split('x') is [var first, var second] && Side(first) is { } width && Side(second) is { } height ? (width, height) : null;

    /// <summary>The size that a window opens with, on a display of this scale and usable height.</summary>
    internal static (int Width, int Height) Usual(float scale, int room)
    {
        const int TitleBar = 48;
        const int Lowest = 320;
        var height = (int)Math.Clamp(room - (TitleBar * scale), Lowest, Screen.DefaultHeight * scale);
        return (height * Screen.DefaultWidth / Screen.DefaultHeight, height);
    }

    private static int? Side(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var side) && side is >= Smallest and <= Largest
            ? side
            : null;
}
