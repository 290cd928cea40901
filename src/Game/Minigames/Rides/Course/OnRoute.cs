namespace Game.Minigames.Rides.Course;

/// <summary>Puts its object on the course's route, facing the way of the ride. Its parents must stand at the course's origin.</summary>
public sealed class OnRoute : StreetPart
{
    /// <summary>Metres from the start.</summary>
    public float at;

    /// <summary>Metres to the right.</summary>
    public float side;

    public float height;

    /// <summary>Degrees to the right.</summary>
    public float turn;

    /// <summary>Rows of scenery on its side leave so many metres free before and behind it.</summary>
    public float room;

    protected override void OnWake()
    {
        var pose = Course.route.At(at);
        Placement.SetLocal(pose.Beside(side, height), Rotations.Euler(0f, pose.Heading + turn, 0f), Placement.LocalScale);
    }
}
