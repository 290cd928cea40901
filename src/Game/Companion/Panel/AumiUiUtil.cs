using SkiaSharp;

namespace Game.Companion.Panel;

/// <summary>UI that the chat makes in code.</summary>
public static class AumiUiUtil
{
    private const int DotPixels = 32;

    /// <summary>A white disc with a soft edge, made once.</summary>
    public static Sprite DotSprite
    {
        get
        {
            var made = Session.State<Made>();
            return made.Dot = made.Dot.Alive() ?? DrawDot();
        }
    }

    /// <summary>An object with one UI component, which fills its parent.</summary>
    public static T NewUI<T>(string name, Placement? parent) where T : UiComponent => new SceneObject(name, parent).Add<T>();

    /// <summary>In the middle of its parent. Taps go through it.</summary>
    public static Picture NewDot(string name, Placement parent, float size, Colour colour)
    {
        var dot = NewUI<Picture>(name, parent);
        dot.Rect.Anchor(Anchors.At(0.5f, 0.5f));
        dot.Rect.SizeDelta = new(size);
        dot.Sprite = DotSprite;
        dot.Colour = colour;
        dot.CatchesPointer = false;
        return dot;
    }

    private static Sprite DrawDot()
    {
        using var pixels = new SKBitmap(DotPixels, DotPixels, SKColorType.Rgba8888, SKAlphaType.Premul);
        for (var y = 0; y < DotPixels; y++)
        {
            for (var x = 0; x < DotPixels; x++)
            {
                var alpha = Maths.Clamp01(15f - Vector2.Distance(new(x, y), new(15.5f)));
                pixels.SetPixel(x, y, SKColors.White.WithAlpha((byte)(alpha * byte.MaxValue)));
            }
        }

        return new Sprite(SKImage.FromBitmap(pixels));
    }

    private sealed class Made
    {
        public Sprite? Dot;
    }
}
