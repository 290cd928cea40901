using System.Runtime.InteropServices;

namespace Engine.Rendering;

public enum SoftShape
{
    /// <summary>A bright middle that fades fast: lamps, sparks.</summary>
    Glow,

    /// <summary>Even, with a wide soft edge: smoke, rain, shadows.</summary>
    Puff,

    Disc,

    Square,
}

/// <summary>Something drawn as soft quads, such as a particle emitter. It is asked once for each camera that sees its layer.</summary>
public interface ISoftQuadSource
{
    int Layer { get; }

    void AddQuads(SoftQuadBatch batch);
}

/// <summary>The sources that cameras draw after all meshes.</summary>
public static class SoftQuads
{
    public static void Add(ISoftQuadSource source) => Stage.Current.QuadSources.Add(source);

    public static void Remove(ISoftQuadSource source) => Stage.Current.QuadSources.Remove(source);
}

/// <summary>Unlit quads that one draw call paints in the order added. Meshes hide them; they hide nothing.</summary>
public sealed class SoftQuadBatch
{
    private readonly List<Corner> _corners = [];
    private Vector3 _eye;
    private Vector3 _right = Vector3.UnitX;
    private Vector3 _up = Vector3.UnitY;

    public int Count => _corners.Count / 6;

    internal ReadOnlySpan<Corner> Corners => CollectionsMarshal.AsSpan(_corners);

    /// <summary>
    /// A quad that faces the camera, <paramref name="size"/> metres wide and turned by <paramref name="roll"/> degrees.
    /// With a <paramref name="stretch"/>, it lies along that vector and is longer by its length.
    /// </summary>
    public void Add(
        Vector3 position, float size, Colour colour, SoftShape shape = SoftShape.Puff, bool additive = false,
        Vector3 stretch = default, float roll = 0f)
    {
        var (right, up) = (_right, _up);
        if (stretch != default && Vector3.Cross(stretch, position - _eye).Direction() is var across && across != default)
        {
            right = across;
            up = Vector3.Cross(position - _eye, across).Direction();
        }
        else if (roll != 0f)
        {
            var (sin, cos) = float.SinCosPi(roll / 180f);
            right = (_right * cos) + (_up * sin);
            up = (_up * cos) - (_right * sin);
        }

        AddOriented(position, right * size / 2f, ((up * size) + stretch) / 2f, colour, shape, additive);
    }

    /// <summary>A quad that keeps its place in the world, by the ways from its centre to two of its edges.</summary>
    public void AddOriented(
        Vector3 centre, Vector3 right, Vector3 up, Colour colour, SoftShape shape = SoftShape.Puff, bool additive = false)
    {
        // Premultiplied, so that added and blended quads can share a draw call: added light simply covers nothing.
        var alpha = Maths.Clamp01(colour.A);
        var paint = new Vector4(new Vector3(colour.R, colour.G, colour.B) * alpha, additive ? 0f : alpha);
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-1, -1), (-1, 1), (1, 1), (-1, -1), (1, 1), (1, -1)])
        {
            _corners.Add(new Corner(centre + (right * x) + (up * y), new Vector3(x, y, (float)shape), paint));
        }
    }

    internal void Begin(Placement camera)
    {
        _corners.Clear();
        _eye = camera.Position;
        _right = camera.Right;
        _up = camera.Up;
    }

    [StructLayout(LayoutKind.Sequential)]
    internal readonly record struct Corner(Vector3 Position, Vector3 SpotAndShape, Vector4 Paint);
}
