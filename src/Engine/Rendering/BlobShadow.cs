namespace Engine.Rendering;

/// <summary>A soft oval on the ground, at the height of its object's origin.</summary>
public sealed class BlobShadow : Component
{
    /// <summary>What it stays under, such as the hips. None: the object.</summary>
    public Placement? Under { get; set; }

    /// <summary>Along the object's x and z, in metres.</summary>
    public Vector2 Size { get; set; } = new(0.9f, 0.6f);

    public Colour Colour { get; set; } = Colour.FromBytes(0x14, 0x1C, 0x20).WithAlpha(0.35f);

    internal void AddTo(SoftQuadBatch batch)
    {
        // Enough to lie on a rug.
        const float Lift = 0.026f;
        var centre = (Under.Alive() ?? Placement).Position with { Y = Placement.Position.Y + Lift };
        var half = Size * Placement.WorldScale.X / 2f;
        var right = (Placement.Right with { Y = 0f }).Direction();
        batch.AddOriented(centre, right * half.X, Vector3.Cross(right, Vector3.UnitY) * half.Y, Colour);
    }

    protected internal override void OnEnabled() => Stage.Current.Blobs.Add(this);

    protected internal override void OnDisabled() => Stage.Current.Blobs.Remove(this);
}
