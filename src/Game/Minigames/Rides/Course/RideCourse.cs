namespace Game.Minigames.Rides.Course;

/// <summary>The root of a ride's template. Everything below it finds its place by metres along the route.</summary>
public sealed class RideCourse : Component
{
    private const float PointSpacing = 2f;
    private const float LeadIn = 12f;
    private const float RunOut = 12f;

    public required Route route;
    public required PlayerControllerDelivaryMinigame rider;
    public required SceneObject pedestrians;
    public required Clip music;

    /// <summary>What the ride is for.</summary>
    public required LocalisedText goal;

    /// <summary>The rider on the route bar.</summary>
    public required Sprite icon;

    /// <summary>For how long cars are announced.</summary>
    public float warningSeconds = 1.4f;

    /// <summary>Multiplies the camera's distance, for a larger vehicle.</summary>
    public float cameraReach = 1f;

    public IReadOnlyList<Crossing> Crossings => field ??= Owner.AllInChildren<Crossing>(inactive: true);

    /// <summary>The metres between which there is a street.</summary>
    public (float From, float To) Street => route.IsLoop ? (0f, route.Length) : (-LeadIn, route.Length + RunOut);

    protected override void OnWake()
    {
        var steps = (int)(route.Length / PointSpacing);
        rider.splineFollower.Points = [.. Enumerable.Range(0, steps + 1).Select(step => route.At(route.Length * step / steps).Position)];
    }
}
