namespace Engine.Rendering.Drawing;

/// <summary>What holds for everything that one camera draws in one frame.</summary>
internal sealed class View
{
    private readonly Plane[] _sides = new Plane[6];
    private float _pixelsPerMetre;

    public Camera Camera { get; private set; } = null!; // Set by Begin, before any use.

    public SceneSettings Settings { get; private set; } = null!; // Likewise.

    public Matrix4x4 Projection { get; private set; }

    public Matrix4x4 ViewProjection { get; private set; }

    public Vector3 Eye { get; private set; }

    /// <summary>About where the people of a shot stand.</summary>
    public Vector3 Focus { get; private set; }

    /// <summary>1, less the flashback.</summary>
    public float Colourfulness { get; private set; }

    /// <summary>Rises with each camera drawn.</summary>
    public long Number { get; private set; }

    public void Begin(Camera camera, in Matrix4x4 viewProjection, int pixelHeight)
    {
        const float FocusDistance = 5.6f;
        Camera = camera;
        Settings = camera.Settings.Alive() ?? SceneSettings.Current;
        Projection = camera.Projection;
        ViewProjection = viewProjection;
        Eye = camera.Placement.Position;
        Focus = Eye + (camera.Placement.Forward * FocusDistance);
        Colourfulness = 1f - Maths.Clamp01(ShaderGlobals.Get(ShaderNames.Flashback));
        _pixelsPerMetre = Projection.M22 * pixelHeight / 2f;
        Number++;

        var columns = Matrix4x4.Transpose(ViewProjection);
        for (var axis = 0; axis < 3; axis++)
        {
            _sides[2 * axis] = new Plane(columns.W + columns.GetRow(axis));
            _sides[(2 * axis) + 1] = new Plane(columns.W - columns.GetRow(axis));
        }
    }

    /// <summary>Lets go of the camera, and with it of its scene.</summary>
    public void End() => (Camera, Settings) = (null!, null!); // Not read until the next Begin.

    /// <summary>False only when all of the box lies outside the view.</summary>
    public bool MaySee(Bounds bounds)
    {
        var centre = bounds.Centre;
        var half = bounds.Size / 2f;
        foreach (var side in _sides)
        {
            if (Plane.DotCoordinate(side, centre) + Vector3.Dot(Vector3.Abs(side.Normal), half) < 0f)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>How many pixels a metre at this point covers.</summary>
    public float PixelsPerMetreAt(Vector3 point) =>
        Camera.OrthographicSize > 0f ? _pixelsPerMetre : _pixelsPerMetre / MathF.Max(Vector3.Distance(Eye, point), 0.01f);
}
