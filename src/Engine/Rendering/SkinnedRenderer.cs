namespace Engine.Rendering;

/// <summary>Draws a mesh that follows bones and takes on named shapes.</summary>
public sealed class SkinnedRenderer : MeshRenderer
{
    /// <summary>How far flesh, hair and clothes may reach from the bones, in metres at scale 1.</summary>
    private const float Reach = 0.5f;

    [Authored]
    private float[] _weights = [];

    /// <summary>In the order of the mesh's bind poses. What hangs on a missing bone rests in this object's space.</summary>
    public Placement?[] Bones { get; set; } = [];

    public override Bounds Bounds
    {
        get
        {
            var bounds = Bounds.Empty;
            foreach (var bone in Bones)
            {
                bounds = bone is { IsDestroyed: false } ? bounds.With(bone.Position) : bounds;
            }

            return bounds == Bounds.Empty ? base.Bounds : bounds.Grown(Reach * MathF.Abs(Placement.WorldScale.Y));
        }
    }

    internal ReadOnlySpan<float> Weights => _weights;

    internal bool IsShaped => Array.Exists(_weights, static weight => weight != 0f);

    /// <summary>Rises with each change of a weight.</summary>
    internal int ShapeVersion { get; private set; }

    /// <summary>The shaped vertices on the graphics card.</summary>
    internal IDisposable? Uploaded { get; set; }

    public float GetShape(int index) => (uint)index < _weights.Length ? _weights[index] : 0f;

    public float GetShape(string name) => GetShape(Mesh.Alive()?.ShapeIndex(name) ?? -1);

    /// <summary>The full weight is 1. A shape that the mesh lacks is passed over.</summary>
    public void SetShape(string name, float weight) => SetShape(Mesh.Alive()?.ShapeIndex(name) ?? -1, weight);

    public void SetShape(int index, float weight)
    {
        var count = Mesh.Alive()?.Shapes.Count ?? 0;
        if (_weights.Length < count)
        {
            Array.Resize(ref _weights, count);
        }

        if ((uint)index < count && _weights[index] != weight)
        {
            _weights[index] = weight;
            ShapeVersion++;
        }
    }

    /// <summary>Points each bone at its namesake under <paramref name="skeleton"/>; one without a namesake stays.</summary>
    public void Rebind(Placement skeleton) =>
        Bones = Array.ConvertAll(Bones, bone => bone is null ? null : skeleton.FindBelow(bone.Name).Alive() ?? bone);

    /// <summary>Takes the vertices of one bone from the mesh's space into the world.</summary>
    public Matrix4x4 SkinMatrix(int bone) => bone < Bones.Length && Bones[bone] is { IsDestroyed: false } placement && Mesh is { } mesh
        ? mesh.BindPoses[bone] * placement.ToWorld
        : Placement.ToWorld;

    protected internal override void OnDestroyed() => Uploaded?.Dispose();
}
