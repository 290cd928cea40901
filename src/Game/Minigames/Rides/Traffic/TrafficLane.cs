using Engine.Collisions;
using Game.Base.Sound;
using Game.Minigames.Rides.Course;
using Game.Minigames.Rides.Looks;

namespace Game.Minigames.Rides.Traffic;

/// <summary>
/// A row of cars that crosses the course along the lane's +z, again and again. Each car warns for some seconds before it reaches
/// the rider's way, and those seconds are longer than he needs to cross: who sets off without a warning is never hit.
/// </summary>
public sealed class TrafficLane : CoursePart
{
    public const float CarHalfWidth = 0.85f;
    public const float CarHalfLength = 2f;

    /// <summary>Metres past the rider's way at which a car has cleared it.</summary>
    public const float Cleared = CarHalfLength + 1f;

    private const float ShortestRunOut = 16f;
    private const float RoadEnd = 44f;
    private const float SolidWithin = 10f;
    private const float GrowOver = 3f;

    /// <summary>The lane comes to life when the rider is this many metres away, where fog and houses still hide it.</summary>
    private const float WakeDistance = 60f;

    private const float HornWithin = 13f;

    private readonly List<Car> _cars = [];
    private float _nextHorn;

    /// <summary>The cars take them in turn.</summary>
    public List<SceneObject> models = [];

    /// <summary>Metres a second.</summary>
    public float speed = 10f;

    /// <summary>For each car, the seconds by which it follows the first.</summary>
    public List<float> convoy = [0f];

    /// <summary>Seconds without a warning between one convoy and the next.</summary>
    public float rest = 2f;

    /// <summary>Seconds by which the first car comes before a rider who doesn't stop; with 0 they meet.</summary>
    public float lead;

    /// <summary>Metres along the course.</summary>
    public float At { get; private set; }

    /// <summary>Its cars are seen from when the rider has set off and is near.</summary>
    public bool IsRunning { get; private set; }

    public bool IsWarning { get; private set; }

    /// <summary>The metres ahead of its middle over which a car warns.</summary>
    public float WarningLength => CarHalfLength + (speed * Course.warningSeconds);

    internal IReadOnlyList<Car> Cars => _cars;

    private float Cycle => convoy.Max() + rest + ((WarningLength + Cleared) / speed);

    private float RunUp => MathF.Max(WarningLength, ((Cycle - convoy.Max()) * speed) - ShortestRunOut);

    protected override void OnWake()
    {
        var crossing = Owner.InParents<Crossing>() ?? throw new InvalidOperationException($"\"{Owner.Path}\" lies in no crossing.");
        At = crossing.At + crossing.Placement.PointFromWorld(Placement.Position).Z;

        // Every car's follower runs at the same speed, so the lane's own comes from the scale of the space that they run in.
        var track = new SceneObject("Track", Placement).Placement;
        var scale = speed / PlayerControllerDelivaryMinigame.CarSpeed;
        track.LocalScale = new Vector3(scale);
        for (var i = 0; i < convoy.Count; i++)
        {
            var start = -RunUp - (convoy[i] * speed);
            _cars.Add(MakeCar(track, models[i % models.Count], start, start + (Cycle * speed), scale));
        }
    }

    protected override void OnEnabled()
    {
        IsRunning = false;
        _nextHorn = 0f;
    }

    protected override void OnLateFrame()
    {
        var away = At - Course.rider.Distance;
        if (!IsRunning && away < WakeDistance && Course.rider.Distance > 0f)
        {
            IsRunning = true;
            var share = Maths.Repeat(((RunUp / speed) + lead - (away / Course.rider.speed)) / Cycle, 1f);
            foreach (var car in _cars)
            {
                car.Mover.Fraction = share;
            }
        }

        IsWarning = false;
        var hasCrashed = _cars.Exists(static car => car.Mover.Speed == 0f);
        foreach (var car in _cars)
        {
            car.Mover.Speed = hasCrashed ? 0f : car.Mover.Speed;
            car.Collider.On = MathF.Abs(car.Along) < SolidWithin;
            car.Show(IsRunning && away > -SolidWithin ? car.RoomLeft / GrowOver : 0f);
            IsWarning |= IsRunning && car.Along > -WarningLength && car.Along < Cleared;
        }

        if (IsWarning && !hasCrashed && away is > 0f and < HornWithin
            && Course.rider.splineFollower.Speed > 0f && GameClock.Now > _nextHorn)
        {
            _nextHorn = (float)GameClock.Now + Cycle;
            SoundManager.Instance?.PlaySFX("carHorn");
        }
    }

    private Car MakeCar(Placement track, SceneObject model, float start, float end, float scale)
    {
        var item = new SceneObject("Car", track) { Tag = DeliveryBoy.CarTag };
        item.Placement.LocalScale = new Vector3(1f / scale);
        var mover = item.Add<PathMover>();
        mover.Points = [Vector3.UnitZ * start / scale, Vector3.UnitZ * end / scale];
        mover.StopAtEnd = false;
        Course.rider.carObstacles.Add(mover);

        var collider = item.Add<BoxCollider>();
        collider.On = false;
        collider.IsTrigger = true;
        collider.Centre = Vector3.UnitY;
        collider.Size = new Vector3(CarHalfWidth, 1f, CarHalfLength) * 2f;

        var look = Things.Clone(model, item.Placement);
        look.Add<Wheels>();
        look.Add<BlobShadow>().Size = new Vector2(CarHalfWidth, CarHalfLength) * 3.2f;
        return new Car(mover, collider, look, start, end);
    }

    /// <summary>Places are metres along the lane from the rider's way.</summary>
    internal sealed record Car(PathMover Mover, Collider Collider, SceneObject Look, float Start, float End)
    {
        public float Along => float.Lerp(Start, End, Mover.Fraction);

        /// <summary>To the nearest place where it appears or vanishes.</summary>
        public float RoomLeft => MathF.Min(MathF.Min(Along - Start, End - Along), RoadEnd - MathF.Abs(Along));

        public void Show(float size)
        {
            Look.SetActive(size > 0f);
            Look.Placement.LocalScale = new Vector3(Math.Clamp(size, 0.01f, 1f));
        }
    }
}
