using SkiaSharp;

namespace Engine.Ui.Painting;

/// <summary>
/// Something that is drawn in its rectangle and can catch the pointer. Several on one object are drawn in the order they were
/// enabled. A subclass that overrides <see cref="OnEnabled"/> or <see cref="OnDisabled"/> calls the base.
/// </summary>
public abstract class Graphic : UiComponent, INodePainter
{
    private Colour _colour = Colour.White;

    /// <summary>Tints all that is drawn.</summary>
    public Colour Colour
    {
        get => _colour;
        set
        {
            if (_colour != value)
            {
                _colour = value;
                OnColourChanged();
            }
        }
    }

    [NotAuthored]
    public float Alpha { get => _colour.A; set => Colour = _colour.WithAlpha(value); }

    /// <summary>Whether the pointer stops here, however clear the graphic is.</summary>
    public bool CatchesPointer { get; set; } = true;

    /// <summary>How far outside the rectangle the pointer is still caught.</summary>
    public float HitPadding { get; set; }

    /// <summary>The colour to paint with: <see cref="Colour"/> as a widget's state changes it.</summary>
    public Colour ShownColour => (StateColour ?? _colour) * StateTint;

    /// <summary>How far outside the rectangle it may draw. A graphic that lies further than this outside its clip is skipped.</summary>
    public virtual float Overhang => 0f;

    /// <summary>A graphic that doesn't say how it looks is painted in every frame, and a large one keeps the game from resting.</summary>
    protected virtual PaintedLook? Look => null;

    PaintedLook? INodePainter.Look => IsMarked ? default(PaintedLook) : Look;

    protected virtual float? OpaqueInset => null;

    float? INodePainter.OpaqueInset => IsMarked ? null : OpaqueInset;

    internal Colour? StateColour { get; set; }

    internal Colour StateTint { get; set; } = Colour.White;

    void INodePainter.Paint(SKCanvas canvas, Vector2 size, float opacity)
    {
        if (!IsMarked)
        {
            Paint(canvas, size, opacity);
        }
    }

    bool INodePainter.Catches(Rect box, Vector2 point) =>
        CatchesPointer && !IsMarked
            && Numerics.Rect.Between(box.Min - new Vector2(HitPadding), box.Max + new Vector2(HitPadding)).Contains(point);

    /// <summary>
    /// Draws with the origin at the top left and y down, in canvas units, and leaves the canvas's clip as it was.
    /// <paramref name="opacity"/> is that of the groups above, to be multiplied with <see cref="ShownColour"/>.
    /// </summary>
    protected internal abstract void Paint(SKCanvas canvas, Vector2 size, float opacity);

    protected virtual void OnColourChanged()
    {
    }

    protected internal override void OnEnabled()
    {
        Node.Painters = [.. Node.Painters, this];
        InvalidateLayout();
    }

    protected internal override void OnDisabled()
    {
        Node.Painters = [.. Node.Painters.Where(painter => !ReferenceEquals(painter, this))];
        InvalidateLayout();
    }
}
