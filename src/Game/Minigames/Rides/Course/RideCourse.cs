using Game.Minigames.Rides.Hazards;

namespace Game.Minigames.Rides.Course;

/// <summary>The root of a ride's template.</summary>
public sealed class RideCourse : Streetscape
{
    public required PlayerControllerDelivaryMinigame rider;
    public required SceneObject pedestrians;
    public required Clip music;

    /// <summary>What the ride is for.</summary>
    public required LocalisedText goal;

    /// <summary>The rider on the route bar.</summary>
    public required Sprite icon;

    /// <summary>What else than a car can end this ride.</summary>
    public RideHazard? hazard;

    /// <summary>For how long cars are announced.</summary>
    public float warningSeconds = 1.4f;

    /// <summary>Multiplies the camera's distance, for a larger vehicle.</summary>
    public float cameraReach = 1f;

    protected override void OnWake() => rider.splineFollower.Points = Points();
}
