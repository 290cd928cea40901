using Engine.Hosting;
using Engine.Rendering;
using SkiaSharp;

namespace Engine.Ui;

/// <summary>In the order of drawing.</summary>
public enum CanvasMode
{
    /// <summary>Stands in the scene with its own size and placement, and is seen through a camera, in front of all 3D.</summary>
    World,

    /// <summary>Fills the picture, behind every overlay.</summary>
    Camera,

    /// <summary>Fills the picture.</summary>
    Overlay,
}

/// <summary>
/// The top of a tree of rectangles. Inside another it follows that one's mode and scale, and serves to hide a part (switch it
/// off) or to sort it by itself.
/// </summary>
public sealed class Canvas : UiComponent
{
    public CanvasMode Mode { get; set; } = CanvasMode.Overlay;

    /// <summary>The camera that a world canvas is seen through. None: the main one.</summary>
    public Camera? Camera { get; set; }

    /// <summary>Higher is drawn later and hit first.</summary>
    public int SortOrder { get; set; }

    /// <summary>A nested canvas is drawn by its own <see cref="SortOrder"/>, outside the clips above it.</summary>
    public bool OverrideSorting
    {
        get;
        set
        {
            field = value;
            Node.StandsApart = value || (IsAwake && !IsLive);
        }
    }

    /// <summary>The size in canvas units that the UI is authored for.</summary>
    public static Vector2 ReferenceSize => new(1125f, 2436f);

    public bool IsRoot => Rect.Parent == null;

    public Canvas Root => Rect.RootCanvas.Alive() ?? this;

    /// <summary>Pixels a canvas unit; 1 in the world.</summary>
    public float ScaleFactor => Root.Mode == CanvasMode.World
        ? 1f
        : MathF.Sqrt(Screen.Size.X / ReferenceSize.X * (Screen.Size.Y / ReferenceSize.Y));

    /// <summary>From a root canvas's own space to pixels from the bottom left.</summary>
    internal SKMatrix ToScreen
    {
        get
        {
            if (Mode == CanvasMode.World)
            {
                return ThroughCamera();
            }

            var scale = ScaleFactor;
            var centre = (Screen.Size / 2f) - (Rect.Box.Centre * ScaleFactor);
            return SKMatrix.CreateScaleTranslation(scale, scale, centre.X, centre.Y);
        }
    }

    /// <summary>The part of a root canvas's own space that may be on the screen.</summary>
    internal Rect VisibleBox => Mode == CanvasMode.World ? new Rect(-1e6f, -1e6f, 2e6f, 2e6f) : Rect.Box;

    /// <summary>The pixels that a root canvas may cover, from the bottom left.</summary>
    internal Rect Window => Mode != CanvasMode.World ? new Rect(0f, 0f, Screen.Width, Screen.Height) : Viewer.Alive()?.PixelRect ?? default;

    private Camera? Viewer => Camera.Alive() ?? Cameras.Main;

    /// <summary>Settles the layout of every canvas now, for code that needs sizes before the frame's own layout.</summary>
    public static void LayoutNow() => Session.State<Canvases>().Layout();

    protected internal override void OnWake()
    {
        Node.StandsApart = true;
        FitToScreen();
    }

    protected internal override void OnEnabled()
    {
        Node.StandsApart = OverrideSorting;
        Session.State<Canvases>().Add(this);
    }

    protected internal override void OnDisabled()
    {
        Node.StandsApart = true;
        Session.State<Canvases>().Remove(this);
    }

    protected internal override void OnDestroyed() => Node.StandsApart = false;

    /// <summary>Makes world units under a screen canvas equal to pixels, so that positions can pass from one canvas to another.</summary>
    internal void FitToScreen()
    {
        if (IsRoot && Mode != CanvasMode.World)
        {
            Rect.SizeDelta = Screen.Size / ScaleFactor;
            Placement.LocalScale = new Vector3(ScaleFactor);
            Rect.AnchoredPosition = Screen.Size * Rect.Pivot;
        }
    }

    // A plane's picture is fixed by three of its points with their depths. Out of sight, the matrix is all zeros.
    private SKMatrix ThroughCamera()
    {
        const float Reach = 1000f;
        if (Viewer is not { IsLive: true } camera || (camera.LayerMask & (1 << Owner.Layer)) == 0
            || camera.WorldToScreen(Placement.Position).Z < camera.Near)
        {
            return default;
        }

        var origin = Seen(Vector3.Zero);
        var (right, up) = ((Seen(Vector3.UnitX * Reach) - origin) / Reach, (Seen(Vector3.UnitY * Reach) - origin) / Reach);
        return new SKMatrix(right.X, up.X, origin.X, right.Y, up.Y, origin.Y, right.Z, up.Z, origin.Z);

        Vector3 Seen(Vector3 point)
        {
            var seen = camera.WorldToScreen(Placement.PointToWorld(point));
            return (seen with { Z = 1f }) * (camera.OrthographicSize > 0f ? 1f : seen.Z);
        }
    }
}
