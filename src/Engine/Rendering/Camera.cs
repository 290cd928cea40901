using Engine.Hosting;
using Engine.Rendering.Drawing;

namespace Engine.Rendering;

public enum CameraBackground
{
    Sky,

    /// <summary>The clear colour; where that is see-through, what was drawn before shows.</summary>
    Colour,
}

/// <summary>Draws the world as seen along its object's +z, onto the screen or into a <see cref="RenderTarget"/>.</summary>
public sealed class Camera : Component
{
    /// <summary>The lens that places are staged for.</summary>
    public const float StageFieldOfView = 33f;

    /// <summary>The upper half of the portrait picture.</summary>
    public const float StageAspect = 1080f / 1170f;

    /// <summary>In shares of the target from its bottom left. It reads back as written; what sticks out is cut off.</summary>
    public Rect Viewport { get; set; } = new(0f, 0f, 1f, 1f);

    /// <summary>Vertical, in degrees, at the <see cref="FramedAspect"/>.</summary>
    public float FieldOfView { get; set; } = StageFieldOfView;

    /// <summary>
    /// Width by height of the picture that the shot was framed for. A taller viewport shows more above and below, a wider one
    /// more at the sides, so nobody drops out of the picture. 0: the vertical field of view always holds.
    /// </summary>
    public float FramedAspect { get; set; } = StageAspect;

    /// <summary>Half the height of the view in metres for a camera without perspective; 0 for one with.</summary>
    public float OrthographicSize { get; set; }

    public float Near { get; set; } = 0.1f;

    public float Far { get; set; } = 200f;

    public int LayerMask { get; set; } = Layers.Everything;

    public CameraBackground Background { get; set; }

    public Colour ClearColour { get; set; } = Colour.Clear;

    /// <summary>Low first. Cameras with a target come before all others.</summary>
    public int Order { get; set; }

    /// <summary>A light for this camera alone, such as a portrait's. None: <see cref="SceneSettings.Current"/>.</summary>
    public SceneSettings? Settings { get; set; }

    /// <summary>None: the screen.</summary>
    public RenderTarget? Target { get; set; }

    /// <summary>The viewport in whole pixels, clipped to the target. An empty one draws nothing.</summary>
    public Rect PixelRect
    {
        get
        {
            var size = Target != null ? new Vector2(Target.Width, Target.Height) : new Vector2(Screen.Width, Screen.Height);
            var clipped = Viewport.Intersect(new Rect(0f, 0f, 1f, 1f));
            return Rect.Between(Vector2.Round(clipped.Min * size), Vector2.Round(clipped.Max * size));
        }
    }

    public float Aspect => PixelRect is { IsEmpty: false } pixels ? pixels.Width / pixels.Height : 1f;

    /// <summary>From the world into the camera's space; the object's scale has no say.</summary>
    public Matrix4x4 View =>
        Matrix4x4.CreateTranslation(-Placement.Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Placement.Rotation));

    /// <summary>From the camera's space into the cube from −1 to 1.</summary>
    public Matrix4x4 Projection
    {
        get
        {
            var aspect = Aspect;
            var depth = Far - Near;
            var half = OrthographicSize > 0f ? OrthographicSize : float.TanPi(Math.Clamp(FieldOfView, 0.1f, 179f) / 360f);
            var y = 1f / (half * Math.Max(1f, FramedAspect / aspect));
            return OrthographicSize > 0f
                ? new Matrix4x4(y / aspect, 0, 0, 0, 0, y, 0, 0, 0, 0, 2f / depth, 0, 0, 0, -(Far + Near) / depth, 1)
                : new Matrix4x4(y / aspect, 0, 0, 0, 0, y, 0, 0, 0, 0, (Far + Near) / depth, 1, 0, 0, -2f * Far * Near / depth, 0);
        }
    }

    /// <summary>Pixels from the target's bottom left, and as z the metres in front of the camera; behind it, that is negative.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var seen = WorldToViewport(point);
        var pixels = PixelRect;
        return new Vector3(pixels.Min + (seen.AsVector2() * pixels.Size), seen.Z);
    }

    /// <summary>As <see cref="WorldToScreen"/>, in shares of the viewport.</summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        var local = Vector3.Transform(point, View);
        var clip = Vector4.Transform(local, Projection);
        return new Vector3(clip.W == 0f ? Vector2.Zero : ((clip.AsVector2() / clip.W) + Vector2.One) / 2f, local.Z);
    }

    /// <summary>The reverse of <see cref="WorldToScreen"/>.</summary>
    public Vector3 ScreenToWorld(Vector3 point)
    {
        var pixels = PixelRect;
        var projection = Projection;
        var spot = pixels.IsEmpty ? Vector2.Zero : (point.AsVector2() - pixels.Centre) / pixels.Size * 2f;
        var across = spot / new Vector2(projection.M11, projection.M22) * (OrthographicSize > 0f ? 1f : point.Z);
        return Placement.Position + Placement.Rotation.Turn(new Vector3(across, point.Z));
    }

    /// <summary>Takes over another camera's settings, place and turn.</summary>
    public void CopyFrom(Camera other)
    {
        (Viewport, FieldOfView, FramedAspect, OrthographicSize) =
            (other.Viewport, other.FieldOfView, other.FramedAspect, other.OrthographicSize);
        Near = other.Near;
        Far = other.Far;
        LayerMask = other.LayerMask;
        Order = other.Order;
        Background = other.Background;
        ClearColour = other.ClearColour;
        Settings = other.Settings;
        Target = other.Target;
        Placement.SetPose(other.Placement.Position, other.Placement.Rotation);
    }

    internal bool Sees(int layer) => (LayerMask & (1 << layer)) != 0;

    internal bool IsOpaque => Background == CameraBackground.Sky || ClearColour.A >= 1f;

    protected internal override void OnEnabled()
    {
        Session.State<WorldRenderer>();
        Stage.Current.Cameras.Add(this);
    }

    protected internal override void OnDisabled() => Stage.Current.Cameras.Remove(this);
}

/// <summary>The cameras that are live.</summary>
public static class Cameras
{
    public const string MainTag = "MainCamera";

    /// <summary>In the order they were enabled.</summary>
    public static IReadOnlyList<Camera> All => Stage.Current.Cameras;

    /// <summary>The first whose object is tagged "MainCamera", or none.</summary>
    public static Camera? Main => Stage.Current.Cameras.Find(static camera => !camera.IsMarked && camera.Owner.Tag == MainTag);
}
