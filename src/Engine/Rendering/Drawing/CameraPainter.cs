using System.Diagnostics.CodeAnalysis;
using Engine.Hosting;
using Silk.NET.OpenGL;

namespace Engine.Rendering.Drawing;

/// <summary>The pixels of a camera's target that are drawn, the view that they must fit, and what may be kept of it.</summary>
internal readonly record struct PicturePart(Rect Area, Matrix4x4 ViewProjection, Scenery? Scenery);

/// <summary>
/// Draws one camera after another: solids, sky, blobs, see-through things, glows; then lays the picture onto its viewport.
/// </summary>
internal sealed class CameraPainter
{
    private readonly GraphicsDevice _device;
    private readonly GL _gl;
    private readonly View _view = new();
    private readonly DrawList _list = new();
    private readonly RehearsalPace _pace = new();
    private readonly MeshPainter _meshes;
    private readonly SoftPainter _soft;
    private readonly SkyShader _sky;
    private readonly ShaderProgram _compose;
    private readonly GpuObject _noVertices;
    private WorkBuffer? _work;

    public CameraPainter(GraphicsDevice device)
    {
        _device = device;
        _gl = device.Gl;
        var textures = new TextureCache(device);
        _meshes = new MeshPainter(device, _view, textures);
        _soft = new SoftPainter(device, _view);
        _sky = new SkyShader(device, _view, textures);
        _compose = new ShaderProgram(device, "screen", "compose");
        _noVertices = device.Own(GpuKind.VertexArray, _gl.GenVertexArray());
    }

    /// <summary>A rehearsal makes the same calls as the real picture, but for one pixel.</summary>
    public void Draw(Camera camera, PicturePart part, uint framebuffer, RenderQuality quality, bool isRehearsal)
    {
        var pixels = camera.PixelRect;
        var scale = ScaleOf(pixels, quality);
        var (width, height) = SizeOf(pixels, quality);
        if (!PrepareWork(width, height, quality.Samples, isRehearsal))
        {
            return;
        }

        var work = _work;
        _view.Begin(camera, part.ViewProjection, height);
        if (isRehearsal)
        {
            width = 1;
            height = 1;
            pixels = new Rect(pixels.X, pixels.Y, 1f, 1f);
        }

        // Stretching reads a little beyond what it writes.
        var spare = new Vector2(scale < 1f ? 2f : 0f);
        var isPart = part.Area != camera.PixelRect;
        var all = new Rect(0f, 0f, width, height);
        var area = !isPart ? all : all.Intersect(
            PixelsOf(((part.Area.Min - pixels.Min) * scale) - spare, ((part.Area.Max - pixels.Min) * scale) + spare));
        part.Scenery?.Fit(work, area);
        _list.Collect(_view, quality, part.Scenery);
        _pace.Begin(isRehearsal);
        if (part.Scenery is { } scenery)
        {
            LayScenery(scenery, camera, work, all, area);
        }

        Confine(isPart, area);
        work.Begin(width, height, isRehearsal || part.Scenery is not null ? null : camera.ClearColour);
        _gl.Enable(EnableCap.DepthTest);
        _gl.DepthFunc(camera.Target is { HasDepth: false } ? DepthFunction.Always : DepthFunction.Lequal);
        _meshes.Draw(_list.Solid, _pace);
        _gl.DepthFunc(DepthFunction.Lequal);
        if (camera.Background == CameraBackground.Sky && part.Scenery is null && _pace.TakesStep())
        {
            DrawSky();
        }

        if (_pace.TakesStep())
        {
            _soft.DrawBlobs();
        }

        _meshes.Draw(_list.SeeThrough, _pace);
        if (_pace.TakesStep())
        {
            _soft.DrawGlowsAndParticles();
        }

        _gl.Disable(EnableCap.DepthTest);
        _list.Clear();
        _view.End();
        if (!_pace.TakesStep())
        {
            return;
        }

        // Nothing to blend and nothing to stretch: that saves a software driver one pass over every pixel.
        if (work.IsMultisampled && scale == 1f && camera.IsOpaque && (width, height) == ((int)pixels.Width, (int)pixels.Height))
        {
            Confine(isPart, part.Area);
            work.ResolveInto(framebuffer, (int)pixels.X, (int)pixels.Y, width, height);
        }
        else
        {
            _gl.BindTexture(TextureTarget.Texture2D, work.Resolve(width, height));
            Confine(isPart, part.Area);
            Compose(work, width, height, framebuffer, pixels);
        }

        _gl.Disable(EnableCap.ScissorTest);
    }

    /// <summary>Gives back the memory of a larger view than these cameras have, megabytes in software. The next picture fetches what it needs.</summary>
    public void Fit(IReadOnlyCollection<Camera> cameras, RenderQuality quality)
    {
        var (width, height) = WorkBuffer.RoomFor(
            cameras.Max(camera => SizeOf(camera.PixelRect, quality).Width), cameras.Max(camera => SizeOf(camera.PixelRect, quality).Height));
        if (width < _work?.Width || height < _work?.Height)
        {
            _work.Dispose();
            _work = null;
        }
    }

    private static float ScaleOf(Rect pixels, RenderQuality quality) => MathF.Min(1f, MathF.Sqrt(quality.MostPixels / (pixels.Width * pixels.Height)));

    private static (int Width, int Height) SizeOf(Rect pixels, RenderQuality quality)
    {
        var scale = ScaleOf(pixels, quality);
        return (Math.Max(1, Maths.Round(pixels.Width * scale)), Math.Max(1, Maths.Round(pixels.Height * scale)));
    }

    private static Rect PixelsOf(Vector2 min, Vector2 max) =>
        Rect.Between(new Vector2(MathF.Floor(min.X), MathF.Floor(min.Y)), new Vector2(MathF.Ceiling(max.X), MathF.Ceiling(max.Y)));

    /// <summary>Fills the area with what stands still, which is drawn first if need be.</summary>
    private void LayScenery(Scenery scenery, Camera camera, WorkBuffer work, Rect all, Rect area)
    {
        if (scenery.IsDrawn)
        {
            scenery.LayInto(work, area);
            return;
        }

        work.Begin((int)all.Width, (int)all.Height, camera.ClearColour);
        _gl.Enable(EnableCap.DepthTest);
        _gl.DepthFunc(DepthFunction.Lequal);
        _meshes.Draw(_list.Scenery, _pace);
        if (camera.Background == CameraBackground.Sky)
        {
            DrawSky();
        }

        scenery.Keep(work, all, area);
    }

    private void Confine(bool isPart, Rect area)
    {
        if (isPart)
        {
            _gl.Enable(EnableCap.ScissorTest);
            _gl.Scissor((int)area.X, (int)area.Y, (uint)area.Width, (uint)area.Height);
        }
    }

    private void Compose(WorkBuffer work, int width, int height, uint framebuffer, Rect pixels)
    {
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        _gl.Viewport((int)pixels.X, (int)pixels.Y, (uint)pixels.Width, (uint)pixels.Height);
        _gl.Enable(EnableCap.Blend);
        _gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        _compose.Use();
        _compose.Set("u_used",
            new Vector4(width, height, width - 0.5f, height - 0.5f) / new Vector4(work.Width, work.Height, work.Width, work.Height));
        FillViewport();
    }

    /// <summary>
    /// Makes the work buffer fit. In software its colours and its depth take a dozen milliseconds each, so a rehearsal does one a frame,
    /// and draws only when it finds both.
    /// </summary>
    [MemberNotNull(nameof(_work))]
    private bool PrepareWork(int width, int height, int samples, bool isRehearsal)
    {
        var fits = _work?.Holds(width, height, samples) is true;
        var isComplete = fits && _work is { HasDepth: true };
        if (_work is null || !fits)
        {
            _work?.Dispose();
            var room = WorkBuffer.RoomFor(width, height);
            _work = new WorkBuffer(_device, Math.Max(room.Width, _work?.Width ?? 0), Math.Max(room.Height, _work?.Height ?? 0), samples);
        }

        if (!_work.HasDepth && (fits || !isRehearsal))
        {
            _work.AddDepth();
        }

        return isComplete || !isRehearsal;
    }

    // After the solids, so that only the pixels they leave open are worked out.
    private void DrawSky()
    {
        _sky.Prepare();
        _gl.Disable(EnableCap.Blend);
        _gl.DepthMask(false);
        FillViewport();
    }

    private void FillViewport()
    {
        _gl.BindVertexArray(_noVertices.Id);
        _gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }
}
