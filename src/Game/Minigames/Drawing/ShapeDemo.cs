using Engine.Ui.Strokes;

namespace Game.Minigames.Drawing;

/// <summary>The hand that shows how a shape is drawn, again and again, along a faint guide.</summary>
[Needs(typeof(OpacityGroup))]
public sealed class ShapeDemo : Component
{
    private const float StrokeSeconds = 1.3f;
    private const float RestSeconds = 0.5f;

    public required ShapeLibrary library;
    public required StrokeGraphic guide;

    /// <summary>From the middle of the guide to its edge, in canvas units.</summary>
    public float reach = 230f;

    private double _since;

    /// <summary>In the guide's units; empty before the first shape.</summary>
    public IReadOnlyList<Vector2> Path => guide.Lines is [var line] ? line : Array.Empty<Vector2>();

    public void FadeTo(string shape, float seconds)
    {
        guide.Lines.Clear();
        if (library.Find(shape) is { } pattern)
        {
            guide.Lines.Add(pattern.Outline().ConvertAll(point => point * reach));
        }

        _since = GameClock.RealNow;
        var group = Owner.Require<OpacityGroup>();
        group.Opacity = 0f;
        group.TweenOpacity(1f, seconds).Clock(ClockKind.Real);
    }

    protected override void OnFrame()
    {
        if (Path.Count > 0)
        {
            var seconds = Maths.Repeat((float)(GameClock.RealNow - _since), StrokeSeconds + RestSeconds);
            Owner.Require<UiRect>().AnchoredPosition = Polyline.At(Path, Maths.SmoothStep(Maths.Clamp01(seconds / StrokeSeconds)));
        }
    }
}
