/*
 * Draws an ease as a chain of straight segments and runs an endless two-second tween with the same
 * ease, whose latest value Paint reads to place the dot.
 */
using SkiaSharp;

namespace Game.Gallery;

/// <summary>The curve of an ease, with a dot that a tween moves along it.</summary>
internal sealed class EaseChart : Graphic
{
    private const int Steps = 64;

    private readonly SKPaint _paint = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
    private float _progress;
    private Tween? _tween;

    public Ease Ease { get; set; }

    public required Label Caption { get; set; }

    protected override void OnFirstFrame()
    {
        Caption.Text = Ease.ToString();
        _tween = Tweens.Between(0f, 1f, 2f, value => _progress = value, this).Ease(Ease).Loops(Tween.Forever);
    }

    protected override void OnDestroyed() => _paint.Dispose();

    protected override void Paint(SKCanvas canvas, Vector2 size, float opacity)
    {
        // Canvas y grows downwards, so the value is flipped: 1 lands on the top edge, 0 on the
        // bottom one, and an overshoot falls outside.
        SKPoint At(float time, float value) => new(time * size.X, (1f - value) * size.Y);

        _paint.Color = ShownColour.WithAlpha(opacity).ToSkia();
        _paint.StrokeWidth = 5f;
        for (var i = 0f; i < Steps; i++)
        {
            canvas.DrawLine(At(i / Steps, Ease.At(i / Steps)), At((i + 1) / Steps, Ease.At((i + 1) / Steps)), _paint);
        }

        _paint.Color = Colour.White.WithAlpha(opacity).ToSkia();
        // Time across runs evenly while the height is eased: 5 s elapsed of 2 s is 2.5, and the
        // remainder puts the dot at 0.5.
        canvas.DrawCircle(At(_tween is null ? 0f : _tween.Elapsed / _tween.Duration % 1f, _progress), 11f, _paint);
    }
}
