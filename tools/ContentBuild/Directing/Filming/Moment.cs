using System.Numerics;
using System.Xml.Linq;
using ContentBuild.Directing.Blocking;
using ContentBuild.Directing.Stock;
using Engine.Animation;

namespace ContentBuild.Directing.Filming;

/// <summary>The picture of one line, with nothing left open.</summary>
internal sealed record Moment(Place Place, string Light, List<Person> People, List<Prop> Props)
{
    public IEnumerable<Staged> All => People.Concat<Staged>(Props);

    public Staged? Find(string? name) => All.FirstOrDefault(one => one.Name == name);
}

/// <param name="Presence">What the directions said.</param>
/// <param name="ToWorld">Where it is once everybody has arrived.</param>
internal abstract record Staged(Presence Presence, Matrix4x4 ToWorld)
{
    public string Name => Presence.Name;

    /// <summary>What a camera aims at.</summary>
    public abstract Vector3 Focus { get; }

    protected Vector3 InWorld(Vector3 point) => Vector3.Transform(point, ToWorld);
}

internal sealed record Person(Presence Presence, Vector3 At, float Yaw, Figure Figure)
    : Staged(Presence, Matrix4x4.CreateRotationY(float.DegreesToRadians(Yaw)) * Matrix4x4.CreateTranslation(At))
{
    public override Vector3 Focus => InWorld(Figure.Face);

    public Vector3 Hips => InWorld(Figure.Hips);

    public string? Outfit { get; init; }

    /// <summary>Played once, or for so many seconds, before the figure's own clip goes on.</summary>
    public (string Clip, float? Seconds)? Gesture { get; init; }

    public (Mood Is, float Strength) Mood { get; init; }

    public string? LooksAt { get; init; }

    /// <summary>Where a walk begins that ends at <see cref="At"/>, and its clip.</summary>
    public (Vector3 From, string? Clip)? Walk { get; init; }

    /// <summary>Seconds for which the mouth moves although the line is the narrator's.</summary>
    public float? Talks { get; init; }
}

/// <param name="Presence">What the directions said.</param>
/// <param name="ToWorld">That of the spot or the bone on which its body stands.</param>
/// <param name="Body">The thing itself, scaled, and set into its grip.</param>
/// <param name="Shape">That of the body.</param>
internal sealed record Prop(Presence Presence, Matrix4x4 ToWorld, XElement Body, Shape Shape) : Staged(Presence, ToWorld)
{
    public override Vector3 Focus => InWorld(Shape.Triangles.IsEmpty ? Vector3.Zero : Shape.Bounds.Centre);

    public Vector3 Size => Shape.Triangles.IsEmpty ? Vector3.One : Shape.Bounds.Transformed(ToWorld).Size;

    public Matrix4x4 FromWorld { get; } = Matrix4x4.Invert(ToWorld, out var inverse) ? inverse : Matrix4x4.Identity;
}
