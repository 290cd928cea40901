namespace Game.Minigames.Rides.Looks;

/// <summary>Stacks its children in a grid that bends and wobbles. New ones hop to their place from where they were.</summary>
public sealed class ParcelStack : Component
{
    private const float GlideRate = 11f;
    private const float HopPerMetre = 0.7f;
    private const float BendPerLevel = 5f;
    private const float Jolt = 9f;

    /// <summary>Side by side, before the next level begins.</summary>
    public int columns = 1;

    public Vector2 cell = new(0.36f, 0.26f);

    /// <summary>Replays keep the load and bring more; what is above this level is carried inside the top one.</summary>
    public int mostLevels = 8;

    private Spring _sideways = new(1.5f, 0.16f);
    private Spring _lengthways = new(1.7f, 0.2f);
    private Vector2 _push;

    /// <summary>After its children have changed: they close up, with a jolt.</summary>
    public void Arrange() => _sideways.Velocity += Jolt;

    /// <param name="push">To the right and to the front; 1 is a hard one.</param>
    /// <param name="rattle">From 0 for standing to 1 for full speed.</param>
    public void Sway(Vector2 push, float rattle) =>
        _push = push with { X = (push.X * 0.3f) + (rattle * 0.22f * MathF.Sin((float)GameClock.Now * 7.3f)) };

    protected override void OnLateFrame()
    {
        var bend = Rotations.Euler(_lengthways.Follow(_push.Y) * BendPerLevel, 0f, -_sideways.Follow(_push.X) * BendPerLevel);
        var floor = Vector3.Zero;
        var tilt = Quaternion.Identity;
        var count = 0;
        var glide = 1f - MathF.Exp(-GlideRate * GameClock.Delta);
        for (var i = 0; i < Placement.Children.Count; i++)
        {
            var parcel = Placement.Children[i];
            if (count > 0 && count % columns == 0 && count / columns < mostLevels)
            {
                floor += tilt.Turn(Vector3.UnitY * cell.Y);
                tilt *= bend;
            }

            var place = floor + tilt.Turn(Vector3.UnitX * cell.X * ((count % columns) - ((columns - 1) / 2f)));
            var hop = Vector3.UnitY * HopPerMetre * MathF.Max(0f, ((place - parcel.LocalPosition) with { Y = 0f }).Length() - cell.X);
            var askew = Rotations.Euler(0f, (count * 37 % 23) - 11f, 0f);
            parcel.SetLocal(
                Vector3.Lerp(parcel.LocalPosition, place + hop, glide),
                Quaternion.Slerp(parcel.LocalRotation, tilt * askew, glide),
                parcel.LocalScale);
            count += parcel.Owner.IsMarked ? 0 : 1;
        }
    }
}
