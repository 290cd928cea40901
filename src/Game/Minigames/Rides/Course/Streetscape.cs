namespace Game.Minigames.Rides.Course;

/// <summary>The root of a street that is laid out along a route. Everything below it finds its place by metres along that route.</summary>
public class Streetscape : Component
{
    private const float PointSpacing = 2f;
    private const float LeadIn = 12f;
    private const float RunOut = 12f;

    public required Route route;

    public IReadOnlyList<Crossing> Crossings => field ??= Owner.AllInChildren<Crossing>(inactive: true);

    /// <summary>The metres between which there is a street.</summary>
    public (float From, float To) Street => route.IsLoop ? (0f, route.Length) : (-LeadIn, route.Length + RunOut);

    /// <summary>The route from its start to its end, in this object's space.</summary>
    public Vector3[] Points()
    {
        var steps = (int)(route.Length / PointSpacing);
        return [.. Enumerable.Range(0, steps + 1).Select(step => route.At(route.Length * step / steps).Position)];
    }
}

/// <summary>A component somewhere below a <see cref="Streetscape"/>.</summary>
public abstract class StreetPart : Component
{
    public Streetscape Course => field = field.Alive() ?? Owner.InParents<Streetscape>(inactive: true)
        ?? throw new InvalidOperationException($"\"{Owner.Path}\" belongs to no street.");
}
