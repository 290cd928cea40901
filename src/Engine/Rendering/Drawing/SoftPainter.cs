/*
 * Collects camera-facing soft quads on the processor and sends them to the graphics card as
 * blended triangles. Both drawing methods work alike: they begin the shared batch anew, let the
 * visible things of the stage add to it, and call Flush. Where there was something to draw, Flush
 * leaves blending on and depth writes off, so whatever draws next has to set its own state.
 */
using Engine.Hosting;
using Silk.NET.OpenGL;

namespace Engine.Rendering.Drawing;

/// <summary>Draws the soft quads: blob shadows in one call, glows and particles in another.</summary>
internal sealed unsafe class SoftPainter
{
    private static readonly Colour GlowColour = Colour.FromBytes(0xFF, 0xC2, 0x7A).WithAlpha(0.55f);

    private readonly GL _gl;
    private readonly View _view;
    private readonly ShaderProgram _shader;
    private readonly GpuObject _layout;
    private readonly GpuObject _corners;
    private readonly SoftQuadBatch _batch = new();

    public SoftPainter(GraphicsDevice device, View view)
    {
        _gl = device.Gl;
        _view = view;
        _shader = new ShaderProgram(device, "soft", "soft");
        _layout = device.Own(GpuKind.VertexArray, _gl.GenVertexArray());
        _corners = device.Own(GpuKind.Buffer, _gl.GenBuffer());
        _gl.BindVertexArray(_layout.Id);
        // The attribute pointers below remember the buffer that is bound when they are set, so
        // this has to come first.
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _corners.Id);
        // Must match the fields of Corner: three floats at byte 0, three at byte 12 and four at
        // byte 24.
        for (var i = 0u; i < 3; i++)
        {
            _gl.EnableVertexAttribArray(i);
            _gl.VertexAttribPointer(i, i < 2 ? 3 : 4, VertexAttribPointerType.Float, false, (uint)sizeof(SoftQuadBatch.Corner),
                (void*)(i * sizeof(Vector3)));
        }
    }

    public void DrawBlobs()
    {
        _batch.Begin(_view.Camera.Placement);
        foreach (var blob in Stage.Current.Blobs)
        {
            if (Shows(blob))
            {
                blob.AddTo(_batch, _view.Settings.KeyDirection.Direction());
            }
        }

        Flush();
    }

    public void DrawGlowsAndParticles()
    {
        _batch.Begin(_view.Camera.Placement);
        var lamps = Maths.Clamp01(_view.Settings.Lamps);
        foreach (var light in Stage.Current.Lights)
        {
            // Lamps at 0.5 and an intensity of 3, clamped to 1, give a strength of 0.5 and so an
            // alpha of 0.275. At no strength the quad is left out.
            if (light is { Kind: LightKind.Lamp, Glow: > 0f } && Shows(light)
                && lamps * Maths.Clamp01(light.Intensity) is > 0f and var strength)
            {
                _batch.Add(light.Placement.Position, 2f * light.Glow, GlowColour.WithAlpha(GlowColour.A * strength), SoftShape.Glow,
                    additive: true);
            }
        }

        foreach (var source in Stage.Current.QuadSources)
        {
            // A source that isn't a Thing can't be marked, so its layer alone decides.
            if (source is not Thing { IsMarked: true } && _view.Camera.Sees(source.Layer))
            {
                source.AddQuads(_batch);
            }
        }

        Flush();
    }

    private bool Shows(Component component) => !component.IsMarked && _view.Camera.Sees(component.Owner.Layer);

    private void Flush()
    {
        if (_batch.Count == 0)
        {
            return;
        }

        _shader.Use();
        _shader.Set("u_view_projection", _view.ViewProjection);
        _shader.Set("u_colourfulness", _view.Colourfulness);
        _gl.Enable(EnableCap.Blend);
        // The source colour is added whole, and alpha says how much of the background goes. Over
        // 0.5, a colour of 0.3 gives 0.8 with alpha 0 but 0.3 with alpha 1, so light that adds and
        // paint that covers can share one call.
        _gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        // Quads overlap, and one that wrote its depth could cut a hole into those drawn after it.
        _gl.DepthMask(false);
        _gl.BindVertexArray(_layout.Id);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _corners.Id);
        // Fresh storage each time, so the driver needn't wait for an earlier draw that still reads
        // the old corners.
        _gl.BufferData(BufferTargetARB.ArrayBuffer, _batch.Corners, BufferUsageARB.StreamDraw);
        _gl.DrawArrays(PrimitiveType.Triangles, 0, (uint)_batch.Corners.Length);
    }
}
