namespace Game.Minigames.Rides.Course;

/// <summary>
/// Lines one side of the route with models that face it, the same ones on every ride. It leaves the view into crossings open.
/// </summary>
public sealed class SceneryRow : StreetPart
{
    private const float Step = 0.1f;

    public List<SceneObject> models = [];

    /// <summary>Metres to the right of the route.</summary>
    public float side;

    public float height;

    /// <summary>Metres from one to the next.</summary>
    public float every = 8f;

    /// <summary>Metres to the first.</summary>
    public float offset;

    /// <summary>The metres that stay free before and behind a crossing's kerbs.</summary>
    public Vector2 clear = new(1f);

    /// <summary>If not 0, the row stands only this many metres before each crossing, where the houses leave a gap.</summary>
    public float beforeCrossings;

    /// <summary>Each is turned and sized a little differently, as plants are.</summary>
    public bool isWild;

    /// <summary>How many more stand along the far side of each crossing street.</summary>
    public int roundCorners;

    private Random _dice = new();
    private int _last;
    private int _frames;

    // The rows take turns, a frame each, while the cover is still up.
    protected override void OnFrame()
    {
        if (++_frames >= Placement.ChildIndex)
        {
            On = false;
            Build();
        }
    }

    private void Build()
    {
        var landmarks = Course.Owner.AllInChildren<OnRoute>(inactive: true).FindAll(place => place.room > 0f && place.side * side > 0f);
        var (from, to) = Course.Street;
        _dice = new Random(Maths.Round((side * 100f) + Course.route.Length));

        // Spacing is measured along the row itself, which is longer on the outside of a bend.
        var due = offset;
        var previous = Course.route.At(from).Beside(side);
        for (var at = from; at < to; at += Step)
        {
            var pose = Course.route.At(at);
            var place = pose.Beside(side);
            due -= Vector3.Distance(previous, place);
            previous = place;
            if (due <= 0f && !IsTaken(at, landmarks))
            {
                due = every;
                Put(pose.Beside(side, height), pose.Heading - (MathF.Sign(side) * 90f));
            }
        }

        foreach (var crossing in Course.Crossings)
        {
            var pose = Course.route.At(crossing.At);
            for (var i = 1; i <= roundCorners; i++)
            {
                Put(
                    pose.Beside(side + (MathF.Sign(side) * (i + 0.5f) * every), height, crossing.halfWidth + Crossing.PavementWidth),
                    pose.Heading + 180f);
            }
        }
    }

    private bool IsTaken(float at, List<OnRoute> landmarks) =>
        Course.Crossings.Any(crossing => at > crossing.At - crossing.halfWidth - clear.X && at < crossing.At + crossing.halfWidth + clear.Y)
        || (beforeCrossings > 0f
        && !Course.Crossings.Any(crossing => at < crossing.At && at > crossing.At - crossing.halfWidth - beforeCrossings))
        || landmarks.Exists(place => MathF.Abs(at - place.at) < place.room);

    private void Put(Vector3 position, float heading)
    {
        // Never the same one twice running.
        _last = (_last + 1 + _dice.Next(Math.Max(1, models.Count - 1))) % models.Count;
        var (turn, size) = isWild ? (_dice.Next(360), 0.85f + (0.3f * _dice.NextSingle())) : (0f, 1f);
        Things.Clone(models[_last], Placement).Placement.SetLocal(position, Rotations.Euler(0f, heading + turn, 0f), new Vector3(size));
    }
}
