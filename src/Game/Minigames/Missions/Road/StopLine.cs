namespace Game.Minigames.Missions.Road;

/// <summary>
/// Stands where something crosses the courier's way, and knows whether he should wait. Only the lines before cars are painted.
/// </summary>
public sealed class StopLine : Component, ISoftQuadSource
{
    private const float Before = 2.6f;
    private const float HalfLength = 2.9f;

    private static readonly Colour Stop = Colour.FromHex("#FF4A3D");
    private static readonly Colour Go = Colour.FromHex("#5CE6A0");

    public bool isPainted;

    public int Layer => Owner.Layer;

    public bool IsRed => Forewarning.Threatens(Placement.Position);

    public void AddQuads(SoftQuadBatch batch)
    {
        if (isPainted)
        {
            var middle = Placement.PointToWorld(new Vector3(0f, 0.05f, -Before));
            batch.AddOriented(middle, Placement.Right * HalfLength, Placement.Forward * 0.18f, IsRed ? Stop : Go, SoftShape.Square);
        }
    }

    protected override void OnEnabled() => SoftQuads.Add(this);

    protected override void OnDisabled() => SoftQuads.Remove(this);
}
