namespace Engine.Rendering;

/// <summary>A soft oval on the ground, at the height of its object's origin. Feet add contact shadows and a cast one.</summary>
public sealed class BlobShadow : Component
{
    // Enough to lie on a rug.
    private const float Lift = 0.026f;

    private const float ToeHeight = 0.03f;
    private const float LosesTouchAt = 0.2f;
    private const float CastLength = 0.75f;

    /// <summary>In metres. An edge this soft doesn't show it.</summary>
    private const float Slack = 0.006f;

    private const float TurnSlack = 0.03f;

    private Steady _middle;
    private Foot _left;
    private Foot _right;

    /// <summary>What it stays under, such as the hips. None: the object.</summary>
    public Placement? Under { get; set; }

    public Placement? LeftToes { get; set; }

    public Placement? RightToes { get; set; }

    /// <summary>Along the object's x and z, in metres.</summary>
    public Vector2 Size { get; set; } = new(0.9f, 0.6f);

    public Colour Colour { get; set; } = Colour.FromBytes(0x14, 0x1C, 0x20).WithAlpha(0.35f);

    internal void AddTo(SoftQuadBatch batch, Vector3 toLight)
    {
        var centre = OnGround(_middle.Follow((Under.Alive() ?? Placement).Position, Slack));
        var scale = Placement.WorldScale.X;
        AddOval(batch, centre, Placement.Right, Size * scale / 2f, 1f);

        var touch = MathF.Max(AddContact(batch, LeftToes, ref _left, scale), AddContact(batch, RightToes, ref _right, scale));
        var away = -(toLight with { Y = 0f }) * CastLength * scale;
        if (touch > 0f && away != Vector3.Zero)
        {
            AddOval(batch, centre + (away * 0.8f), away, new Vector2(away.Length() + (0.3f * scale), 0.34f * scale), 0.75f * touch);
        }
    }

    protected internal override void OnEnabled() => Stage.Current.Blobs.Add(this);

    protected internal override void OnDisabled() => Stage.Current.Blobs.Remove(this);

    /// <summary>Returns how firmly the foot stands, from 0 to 1.</summary>
    private float AddContact(SoftQuadBatch batch, Placement? toes, ref Foot steady, float scale)
    {
        if (toes.Alive() is not { Parent: { } ankle } foot)
        {
            return 0f;
        }

        var ball = steady.Ball.Follow(foot.Position, Slack);
        var touch = 1f - Maths.Clamp01((ball.Y - Placement.Position.Y - ToeHeight) / LosesTouchAt);
        if (touch > 0f)
        {
            var middle = Vector3.Lerp(ball, steady.Ankle.Follow(ankle.Position, Slack), 0.6f);
            AddOval(batch, OnGround(middle), steady.Side.Follow(ankle.Right, TurnSlack), new Vector2(0.12f, 0.21f) * scale, 1.6f * touch);
        }

        return touch;
    }

    private void AddOval(SoftQuadBatch batch, Vector3 centre, Vector3 way, Vector2 half, float strength)
    {
        var along = (way with { Y = 0f }).Direction();
        batch.AddOriented(centre, along * half.X, Vector3.Cross(along, Vector3.UnitY) * half.Y, Colour.WithAlpha(Colour.A * strength));
    }

    private struct Foot
    {
        public Steady Ball;
        public Steady Ankle;
        public Steady Side;
    }

    private Vector3 OnGround(Vector3 point) => point with { Y = Placement.Position.Y + Lift };
}
