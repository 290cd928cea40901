/*
 * Turns an actor's moves into a list of timed legs and poses the actor from them. Rehearse runs
 * once over the routes of all actors together: Begin adds a leg for each move, and Arrive adds or
 * corrects the facing at its end. After that, Apply picks the leg for a given time and computes
 * the pose from the leg's stored start, so it can jump to any time. Legs are appended in order of
 * time, and both Apply and Walks rely on that order.
 */
using Engine.Tweening;

namespace Engine.Timelines.Tracks;

/// <summary>Where one actor is at any time: its moves, worked out once into legs.</summary>
internal sealed class Route
{
    private const float TurnInSeconds = 0.35f;
    private const float TurnSeconds = 0.5f;
    /// <summary>
    /// Degrees by which an actor who faces a person turns away from them towards the audience,
    /// unless the move says otherwise.
    /// </summary>
    private const float UsualCheat = 30f;

    private readonly Staging _stage;
    private readonly ActorTrack.Move[] _moves;
    private readonly List<Leg> _legs = [];
    private readonly (Vector3 Position, Quaternion Rotation) _home;

    public Route(Staging stage, Placement placement, ActorTrack.Move[] moves)
    {
        _stage = stage;
        Placement = placement;
        _moves = moves;
        // TryAdd keeps the first pose recorded for this asset and actor. A route built later, when
        // the actor may have been moved, still gets the first home.
        stage.Director.Homes.TryAdd((stage.Asset, placement), (placement.LocalPosition, placement.LocalRotation));
        _home = stage.Director.Homes[(stage.Asset, placement)];
    }

    public Placement Placement { get; }

    /// <summary>The stretches in which it goes somewhere, cut short where the next move begins, for the feet to match.</summary>
    public IEnumerable<(ActorTrack.Go Cue, float End, float Speed)> Walks => _legs.OfType<Way>().Select(way =>
        (way.Cue, Math.Min(way.Start + way.Seconds, _legs.ElementAtOrDefault(_legs.IndexOf(way) + 1)?.Start ?? float.MaxValue), way.Speed));

    /// <summary>Plays all moves through in the order of time, so that each finds marks and other actors where they will be then.</summary>
    public static void Rehearse(Staging stage)
    {
        // At equal times, Put moves begin first, then arrivals are handled, then Go and Turn moves
        // begin. Two actors put at 0 to face each other are thus both in place before either is
        // turned. The number settles what remains, as PriorityQueue promises no order for equal
        // priorities.
        var steps = new PriorityQueue<(Route Route, ActorTrack.Move Move, bool IsArrival), (float Time, int Phase, int Number)>();
        foreach (var (number, (route, move)) in stage.Routes.SelectMany(route => route._moves.Select(move => (route, move))).Index())
        {
            steps.Enqueue((route, move, false), (move.At, move is ActorTrack.Put ? 0 : 2, number));
        }

        while (steps.TryDequeue(out var step, out var when))
        {
            // Begin and Arrive read the actors' current poses, so the stage must be brought to the
            // step's time first.
            stage.Preview(when.Time);
            if (step.IsArrival)
            {
                step.Route.Arrive(step.Move, when.Time);
            }
            else if (step.Route.Begin(step.Move) is { } arrival)
            {
                steps.Enqueue((step.Route, step.Move, true), (arrival, 1, when.Number));
            }
        }
    }

    public void Apply(double time)
    {
        // Searching from the end makes the later-added of two legs with the same start win.
        var index = _legs.Count - 1;
        while (index >= 0 && _legs[index].Start > time)
        {
            index--;
        }

        if (index >= 0)
        {
            _legs[index].Apply(Placement, (float)time - _legs[index].Start);
        }
        else if (_moves.Length > 0)
        {
            // Before its first leg an actor with moves stands at home; one without moves is left
            // untouched. The scale is kept as it is.
            Placement.SetLocal(_home.Position, _home.Rotation, Placement.LocalScale);
        }
    }

    /// <summary>Adds the move's leg; returns when it arrives, if it has to turn then.</summary>
    private float? Begin(ActorTrack.Move move)
    {
        switch (move)
        {
            case ActorTrack.Put put:
                var spot = put.To.Bind(_stage, put.At);
                // On a mark the rotation stays null, so Stay reads the anchor's at each call; off
                // a mark the actor keeps the rotation it has now.
                _legs.Add(new Stay(put.At, spot, spot.IsMark ? null : Placement.Rotation));
                return put.At;
            case ActorTrack.Go go:
                var path =
                    new SmoothPath([Placement.Position, .. go.Via.Append(go.To).Select(point => point.Bind(_stage, go.At).Position)]);
                // A path of length 6 at speed 1.5 takes 4 seconds. The floor of 0.01 keeps a speed
                // of zero from dividing by zero.
                var way = new Way(go, go.For ?? (path.Length / Math.Max(0.01f, go.Speed)), path, Placement.Rotation);
                _legs.Add(way);
                return go.At + way.Seconds;
            case ActorTrack.Turn turn:
                // The turn is relative to the present rotation. With neither an amount nor a
                // facing, it comes out as no turn.
                var by = turn.By ?? (Quaternion.Inverse(Placement.Rotation) * (Facing(turn, turn.At) ?? Placement.Rotation)).ToEuler();
                _legs.Add(
                    new Pivot(turn.At, turn.For ?? TurnSeconds, turn.Ease, Placement.Position, Placement.Rotation, by, turn.By is null));
                break;
        }

        return null;
    }

    private void Arrive(ActorTrack.Move move, float time)
    {
        // The last leg is checked because a later move may have begun in the meantime; a walk that
        // was cut short gets no turn at its end.
        if (move is ActorTrack.Put && _legs[^1] is Stay stay && Facing(move, time) is { } fixedRotation)
        {
            _legs[^1] = stay with { Rotation = fixedRotation };
        }
        else if (move is ActorTrack.Go go && _legs[^1] is Way way && way.Cue == go
            && (go.Aligns ? go.To.Bind(_stage, go.At).Anchor.Rotation : Facing(go, time)) is { } rotation)
        {
            var by = (Quaternion.Inverse(Placement.Rotation) * rotation).ToEuler();
            _legs.Add(new Pivot(time, TurnSeconds, Ease.InOutSine, Placement.Position, Placement.Rotation, by, TakesShortWay: true));
        }
    }

    /// <summary>
    /// Something to face comes before a yaw, and a yaw before a rotation; null means that the move
    /// asks for no facing.
    /// </summary>
    private Quaternion? Facing(ActorTrack.Move move, float time)
    {
        if (move.Face?.Bind(_stage, time) is not { } other)
        {
            return move.Yaw is { } yaw ? Rotations.Euler(0f, yaw, 0f) : move.Rotation;
        }

        // Height is dropped so that the actor doesn't lean towards a higher or lower target.
        var toOther = Rotations.Look((other.Position - Placement.Position) with { Y = 0f });
        var cheat = move.Cheat ?? (other.IsMark && Staging.PersonOf(other.Anchor) != null ? UsualCheat : 0f);
        // Yaw 180 is towards the audience. Someone who would face yaw 90 with a cheat of 30 ends
        // up at 120.
        return Rotations.TurnTowards(toOther, Rotations.Euler(0f, 180f, 0f), cheat);
    }

    private abstract record Leg(float Start)
    {
        public abstract void Apply(Placement placement, float seconds);
    }

    private sealed record Stay(float Start, BoundSpot Spot, Quaternion? Rotation) : Leg(Start)
    {
        public override void Apply(Placement placement, float seconds) =>
            placement.SetPose(Spot.Position, Rotation ?? Spot.Anchor.Rotation);
    }

    private sealed record Pivot(float Start, float Seconds, Ease Ease, Vector3 Position, Quaternion From, Vector3 By, bool TakesShortWay)
        : Leg(Start)
    {
        public override void Apply(Placement placement, float seconds)
        {
            var t = Ease.At(Seconds > 0f ? seconds / Seconds : 1f);
            // Slerp takes the shortest way and would stand still for a By of 360; scaling the
            // angles turns the actor once round.
            placement.SetPose(
                Position, TakesShortWay ? Quaternion.Slerp(From, From * Rotations.Euler(By), t) : From * Rotations.Euler(By * t));
        }
    }

    private sealed record Way(ActorTrack.Go Cue, float Seconds, SmoothPath Path, Quaternion From) : Leg(Cue.At)
    {
        public float Speed => Seconds > 0f ? Path.Length / Seconds : 0f;

        public override void Apply(Placement placement, float seconds)
        {
            var t = Cue.Ease.At(Seconds > 0f ? seconds / Seconds : 1f);
            var heading = Path.Heading(t) with { Y = 0f };
            // A walk of 2 seconds has turned into its path after 0.35; one of 0.2 seconds uses all
            // of its time.
            var turnedIn = Ease.InOutSine.At(seconds / Math.Clamp(Seconds, 0.01f, TurnInSeconds));
            // 4t(1 - t) is 0 at both ends and 1 in the middle, so Arc is the height of the jump
            // halfway. A path with almost no level heading gives no direction to look in, so the
            // starting rotation stays.
            placement.SetPose(
                Path.At(t) + (Vector3.UnitY * (Cue.Arc * 4f * t * (1f - t))),
                Cue.Steers && heading.LengthSquared() > 1e-4f ? Quaternion.Slerp(From, Rotations.Look(heading), turnedIn) : From);
        }
    }
}
