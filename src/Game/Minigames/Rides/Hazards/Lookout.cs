/*
 * Runs the man's round on a single clock, _time, from which the busy, stirring and looking states
 * are all derived. OnFrame starts the clock once the rider is near and picks his pose, and
 * AddQuads paints the watched street in the colours of the state. IsLooking and HasRiderInReach
 * only report; nothing here ends the ride.
 */
using Game.Minigames.Rides.Course;

namespace Game.Minigames.Rides.Hazards;

/// <summary>
/// Reads his phone, stirs, and shines his torch down the street, over and over. His round begins when the rider comes near, and he
/// is busy for less time than it takes to pass him: nobody gets by without stopping.
/// </summary>
public sealed class Lookout : CoursePart, ISoftQuadSource
{
    private const float StirSeconds = 0.8f;
    private const float SeenFrom = 30f;
    private const float Lift = 0.05f;
    private const float HalfWidth = 2.9f;

    private static readonly Colour Amber = Colour.FromHex("#FFB02E");
    private static readonly Colour Glare = Colour.FromHex("#FFF6DC");
    private static readonly Colour Stop = Colour.FromHex("#FF4A3D");

    private float _time;
    private bool _hasNoticed;

    public required OnRoute post;
    public required Animator man;

    /// <summary>Metres of street before him that his torch reaches.</summary>
    public float reach = 18f;

    public float busySeconds = 1.2f;
    public float lookSeconds = 1.3f;

    public int Layer => Owner.Layer;

    /// <summary>
    /// With the defaults he is busy until 1.2 s, stirs until 2.0 s and looks until 3.3 s, when the
    /// round starts over.
    /// </summary>
    public bool IsStirring => _time >= busySeconds && !IsLooking;

    public bool IsLooking => _time >= busySeconds + StirSeconds;

    public bool HasRiderInReach => Away > 0f && Away < reach;

    /// <summary>
    /// Metres the rider still has to go to the post, negative once past it.
    /// </summary>
    private float Away => post.at - Course.rider.Distance;

    public void AddQuads(SoftQuadBatch batch)
    {
        // With a reach of 18 m the marks begin to show at 48 m and are at full strength from 38 m.
        var strength = Maths.Clamp01((reach + SeenFrom - Away) / 10f);
        if (Away < -4f || strength <= 0f)
        {
            return;
        }

        var edge = IsLooking ? Stop : IsStirring ? Amber : Glare.WithAlpha(0.3f);
        // While he stirs, the pool flickers between 0 and 0.2; while he is busy it can't be seen.
        var pool = IsLooking ? Glare.WithAlpha(0.2f) : Amber.WithAlpha(IsStirring ? 0.1f + (0.1f * MathF.Sin(_time * 30f)) : 0f);
        var kerb = edge.WithAlpha(edge.A * strength);
        // Each mark takes its own pose from the route, so the lane follows bends; 18 m gives nine,
        // from 1 to 17 m before the post.
        for (var back = 1f; back < reach; back += 2f)
        {
            var pose = Course.route.At(post.at - back);
            var middle = Course.Placement.PointToWorld(pose.Beside(0f, Lift));
            var (right, ahead) = (pose.Rotation.Turn(Vector3.UnitX), pose.Rotation.Turn(Vector3.UnitZ));
            batch.AddOriented(middle, right * HalfWidth * 1.4f, ahead * 2.6f, pool.WithAlpha(pool.A * strength), additive: true);
            batch.AddOriented(middle + (right * HalfWidth), right * 0.1f, ahead * 0.7f, kerb, SoftShape.Square);
            batch.AddOriented(middle - (right * HalfWidth), right * 0.1f, ahead * 0.7f, kerb, SoftShape.Square);
        }

        var torch = man.Placement.PointToWorld(new Vector3(0.2f, 1.4f, 0.7f));
        var size = IsLooking ? 4f : IsStirring ? 2f : 0.8f;
        batch.Add(torch, size, (IsStirring ? Amber : Glare).WithAlpha(strength), SoftShape.Glow, additive: true);
    }

    /// <summary>
    /// A course is switched off and on for a replay, so the round has to begin afresh here.
    /// </summary>
    protected override void OnEnabled()
    {
        _time = 0f;
        _hasNoticed = false;
        SoftQuads.Add(this);
    }

    protected override void OnFrame()
    {
        // Once set, this stays set, so the round goes on after the rider has passed. It starts 6 m
        // before his reach, and a failed ride freezes it.
        _hasNoticed |= Away < reach + 6f;
        if (_hasNoticed && !PlayerControllerDelivaryMinigame.Controller.HasFailed)
        {
            _time = Maths.Repeat(_time + GameClock.Delta, busySeconds + StirSeconds + lookSeconds);
        }

        var pose = IsLooking || IsStirring ? "M_Point" : "M_Phone_Look";
        // Fades only on a change; otherwise the fade would be started again in every frame.
        if (man.Current != pose)
        {
            man.FadeTo(pose);
        }
    }

    protected override void OnDisabled() => SoftQuads.Remove(this);
}
