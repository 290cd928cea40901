namespace Engine.Ui.Painting;

public enum PictureFit
{
    Stretch,

    /// <summary>All of the sprite, undistorted and centred.</summary>
    KeepAspect,

    /// <summary>Fills the rectangle undistorted; what sticks out is cut off.</summary>
    Cover,
}

public enum FillKind
{
    FromLeft,
    FromRight,
    FromBottom,
    FromTop,

    /// <summary>Like a clock's hand, from twelve.</summary>
    Clockwise,
    Anticlockwise,
}

/// <summary>
/// A sprite, a drawn shape, or a sprite on a shape. Back to front: shadow, lip, face, sprite, top line, ring.
/// <see cref="Graphic.Colour"/> tints them all, so a shape of several colours takes its main one as <see cref="Face"/>.
/// </summary>
public sealed partial class Picture : Graphic
{
    public Sprite? Sprite { get; set; }

    public PictureFit Fit { get; set; }

    /// <summary>The border of the sprite, in its pixels, that keeps its size when the middle stretches.</summary>
    public Edges Slice { get; set; }

    /// <summary>How many of those pixels make one unit: at 2, the border is drawn at half its size.</summary>
    public float SlicePixelsPerUnit { get; set; } = 1f;

    public bool FlipX { get; set; }

    public bool FlipY { get; set; }

    /// <summary>The shape's own colour. None: white, or nothing behind a sprite.</summary>
    public Colour? Face { get; set; }

    /// <summary>Takes the place of <see cref="Face"/>.</summary>
    public Gradient? Gradient { get; set; }

    /// <summary>Rounds the sprite too.</summary>
    public Corners Radius { get; set; }

    /// <summary>The shape again, this much lower. It hangs below the rectangle.</summary>
    public Band Lip { get; set; }

    /// <summary>A line of light just inside the top edge.</summary>
    public Band TopLine { get; set; }

    /// <summary>An outline just inside the edge.</summary>
    public Band Ring { get; set; }

    public Shadow Shadow { get; set; }

    public Notches Notches { get; set; }

    /// <summary>Above 0, the picture is a dashed line along its longer side: the length of a dash and of a gap.</summary>
    public Vector2 Dash { get; set; }

    /// <summary>How much is shown. It may pass 0 and 1, and is clamped when drawn.</summary>
    public float FillAmount { get; set; } = 1f;

    public FillKind Fill { get; set; }

    /// <summary>A part-filled bar or ring ends round instead of being cut off.</summary>
    public bool RoundEnd { get; set; }

    public override float Overhang => MathF.Max(MathF.Max(Lip.Width, Notches.Radius), (Shadow.Blur * 1.5f) + Shadow.Offset.Length());

    protected override PaintedLook? Look => PaintedLook.Of(
        HashCode.Combine(
            HashCode.Combine(StateSprite.Alive() ?? Sprite.Alive(), Fit, Slice, FlipX, FlipY, Face, StateFace, Gradient),
            HashCode.Combine(Radius, Lip, TopLine, Ring, Shadow, Notches, Dash, SlicePixelsPerUnit),
            HashCode.Combine(FillAmount, Fill, RoundEnd)),
        ShownColour);

    protected override float? OpaqueInset
    {
        get
        {
            var isSolid = StateFace is null && Gradient is { } gradient
                ? gradient is { From.A: >= 1f, To.A: >= 1f }
                : (StateFace ?? Face ?? (Sprite is null ? Colour.White : Colour.Clear)).A >= 1f;

            // A square inside a rounded corner touches its arc at this share of the radius.
            const float Corner = 0.3f;
            var (width, height) = (Rect.Box.Width, Rect.Box.Height);
            return isSolid && FillAmount >= 1f && Dash == default && Notches.Radius == 0f
                ? Corner * MathF.Min(Radius.Largest, MathF.Min(width, height) / 2f)
                : null;
        }
    }

    /// <summary>Shown instead of <see cref="Sprite"/> while a button is pressed or disabled.</summary>
    internal Sprite? StateSprite { get; set; }

    /// <summary>Makes the shape flat and of this colour while a button is disabled.</summary>
    internal Colour? StateFace { get; set; }
}
