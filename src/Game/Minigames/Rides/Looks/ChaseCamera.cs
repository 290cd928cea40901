/*
 * Sets the camera's pose and field of view from the rider's place on the route, once in each late
 * frame. Three fixed framings are blended: the riding one goes towards the watching one near a
 * crossing, and the result goes towards the crashed one after a failure. Springs smooth the
 * distance, the heading and both blends, so nothing jumps when a condition flips. OnEnabled sets
 * them all back to zero for a new ride.
 */
using Game.Minigames.Rides.Course;

namespace Game.Minigames.Rides.Looks;

/// <summary>
/// Follows the rider from above the street. Before a crossing it rises to look down both ways; after a crash it comes close.
/// </summary>
[RunOrder(10)]
public sealed class ChaseCamera : Component
{
    private const float RisesWithin = 24f;
    private const float SinksAfter = 2f;
    private const float LookAhead = 9f;
    private const float ShakeSeconds = 0.45f;

    private static readonly Framing Riding = new(Behind: 4.2f, Side: 1.3f, Height: 3.3f, Pitch: 12f, FieldOfView: 80f);
    private static readonly Framing Watching = new(Behind: 6.8f, Side: 0.4f, Height: 7.6f, Pitch: 26f, FieldOfView: 94f);
    private static readonly Framing Crashed = new(Behind: 7.5f, Side: 0f, Height: 5.5f, Pitch: 41f, FieldOfView: 80f);

    public required DelivaryMinigameController rides;
    public required Camera camera;

    private Spring _distance = new(1.5f, 1f);
    private Spring _heading = new(0.9f, 1f);
    private Spring _watching = new(0.5f, 1f);
    private Spring _crashed = new(0.8f, 1f);
    private float _sinceCrash;

    protected override void OnEnabled()
    {
        _sinceCrash = 0f;
        _distance.Rest();
        _heading.Rest();
        _watching.Rest();
        _crashed.Rest();
    }

    protected override void OnLateFrame()
    {
        if (rides.Rider.Alive() is not { Course: var course } rider)
        {
            return;
        }

        // The crash is blended in last, so once its spring has settled at 1 it overrides the view
        // of a crossing.
        var framing = Riding.Towards(Watching, _watching.Follow(IsAtCrossing(course, rider.Distance) ? 1f : 0f))
            .Towards(Crashed, _crashed.Follow(rides.HasFailed ? 1f : 0f));
        var eye = course.route.At(_distance.Follow(rider.Distance) - (framing.Behind * course.cameraReach))
            .Beside(framing.Side, framing.Height * course.cameraReach);

        // It looks between the rider and the way ahead, so that a bend shows both.
        var aim = Vector3.Lerp(rider.Placement.LocalPosition, course.route.At(rider.Distance + LookAhead).Position, 0.25f) - eye;
        // The target is the spring's own value plus the shortest turn, so crossing ±180 degrees
        // doesn't spin the camera round: from 179 towards -179 it follows 181.
        var heading = _heading.Follow(_heading.Value + Maths.DeltaAngle(_heading.Value, float.RadiansToDegrees(MathF.Atan2(aim.X, aim.Z))));

        _sinceCrash += rides.HasFailed ? GameClock.Delta : 0f;
        // Swings up to 2 degrees at first, 1 degree after 0.225 s and none from 0.45 s on. Before
        // a crash the sine of 0 keeps it still.
        var shake = MathF.Sin(_sinceCrash * 60f) * 2f * MathF.Max(0f, 1f - (_sinceCrash / ShakeSeconds));
        Placement.SetPose(course.Placement.PointToWorld(eye), Rotations.Euler(framing.Pitch + (shake / 2f), heading, shake));
        camera.FieldOfView = framing.FieldOfView;
    }

    private static bool IsAtCrossing(RideCourse course, float distance)
    {
        for (var i = 0; i < course.Crossings.Count; i++)
        {
            // For a crossing at 50 m this holds from just over 26 m to just under 52 m.
            if (course.Crossings[i].At - distance is < RisesWithin and > -SinksAfter)
            {
                return true;
            }
        }

        return false;
    }

    private readonly record struct Framing(float Behind, float Side, float Height, float Pitch, float FieldOfView)
    {
        public Framing Towards(Framing other, float share) => new(
            float.Lerp(Behind, other.Behind, share), float.Lerp(Side, other.Side, share), float.Lerp(Height, other.Height, share),
            float.Lerp(Pitch, other.Pitch, share), float.Lerp(FieldOfView, other.FieldOfView, share));
    }
}
