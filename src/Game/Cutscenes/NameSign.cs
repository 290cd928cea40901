using Game.Base.Saves;
using Game.Character;
using SkiaSharp;

namespace Game.Cutscenes;

/// <summary>Writes a name that the player chose on the sprite beside it. The sprite is four times as wide as it is high.</summary>
public sealed class NameSign : Component
{
    private const int PixelsHigh = 192;
    private const int Thickness = 7;

    /// <summary>Its font has the letters of every language.</summary>
    private const string NameStyle = "language";

    private static readonly Colour Wood = Colour.FromHex("#9A5B34");
    private static readonly Colour Edge = Colour.FromHex("#5A3220");

    private static readonly Colour Scratch = Colour.FromHex("#6E675F");

    /// <summary>The hero's name, scratched into something, and not the baby's in wooden letters.</summary>
    public bool isScratched;

    private Sprite? _sign;

    protected override void OnWake()
    {
        var box = new Vector2(4 * PixelsHigh, PixelsHigh);
        var layout = new TextLayout();
        layout.Set(PlayerPrefsTracked.GetString(isScratched ? HeroKeys.HeroName : HeroKeys.BabyName, ""), new TextFormat(Typography.Current.FindStyle(NameStyle)?.Font, PixelsHigh * 0.8f)
        {
            MinSize = 20f,
            Align = TextAlign.Centre,
            VerticalAlign = VerticalAlign.Middle,
            Fit = TextFit.Box,
        });
        layout.Arrange(box - new Vector2(2 * Thickness));

        using var pixels = new SKBitmap((int)box.X, (int)box.Y, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(pixels);
        using var painter = new TextPainter(layout);
        canvas.Clear();
        canvas.Translate(2 * Thickness, 2 * Thickness);
        for (var depth = isScratched ? 0 : Thickness; depth >= 0; depth--)
        {
            painter.Draw(canvas, new TextInk(isScratched ? Scratch : depth == 0 ? Wood : Edge));
            canvas.Translate(-1f, -1f);
        }

        _sign = new Sprite(SKImage.FromBitmap(pixels));
        Owner.Require<SpriteRenderer>().Sprite = _sign;
    }

    protected override void OnDestroyed() => Things.DestroyNow(_sign);
}
