namespace Game.Minigames.Rides.Course;

/// <summary>A component somewhere below a <see cref="RideCourse"/>.</summary>
public abstract class CoursePart : Component
{
    public RideCourse Course => field = field.Alive() ?? Owner.InParents<RideCourse>(inactive: true)
        ?? throw new InvalidOperationException($"\"{Owner.Path}\" belongs to no ride.");
}
