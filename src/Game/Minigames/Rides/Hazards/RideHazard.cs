using Game.Minigames.Rides.Course;
using Game.Minigames.Rides.Looks;

namespace Game.Minigames.Rides.Hazards;

/// <summary>A ride's own idea: a gauge that fills while the rider does the wrong thing, and ends the ride when it is full.</summary>
public abstract class RideHazard : CoursePart
{
    /// <summary>Takes the place of the hint about the cars.</summary>
    public required LocalisedText hint;

    public required LocalisedText caption;
    public required LocalisedText failure;
    public required LocalisedText remark;

    /// <summary>From 0 to 1.</summary>
    public float Level { get; private set; }

    public bool HasStruck => Level >= 1f;

    /// <summary>What is shown says: let go now.</summary>
    public abstract bool WarnsOfRiding { get; }

    protected bool IsRiding => Course.rider.splineFollower.Speed > 0f;

    /// <summary>What the level gains in a second, as things are in this frame.</summary>
    protected abstract float Rate();

    protected override void OnEnabled() => Level = 0f;

    protected override void OnFrame()
    {
        var rides = PlayerControllerDelivaryMinigame.Controller;
        if (rides.HasFailed || Course.rider.reachedEnd)
        {
            return;
        }

        Level = Maths.Clamp01(Level + (Rate() * GameClock.Delta));
        if (HasStruck)
        {
            rides.minigameFailedUIScreen.SetActive(true);
            Strike(Course.rider.Owner.Require<RiderMotion>());
        }
    }

    protected abstract void Strike(RiderMotion rider);
}
