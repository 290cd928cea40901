/*
 * Readies the sky's shader program but draws nothing itself. Prepare picks one of four variants
 * from the scene's settings, compiles it at its first use and leaves it as the program in use. The
 * gradient gets its colours from WriteStops, while Bind puts the two panoramas on texture units 1
 * and 0. The view's axes, sun and colourfulness are then written for either kind.
 */
using Engine.Hosting;
using Silk.NET.OpenGL;

namespace Engine.Rendering.Drawing;

/// <summary>Chooses and fills the shader for a view's sky: a gradient or two panoramas, with or without the sun.</summary>
internal sealed class SkyShader(GraphicsDevice device, View view, TextureCache textures)
{
    /// <summary>
    /// Indexed by the value of Variant, 0 to 3, so another flag would need twice the places.
    /// </summary>
    private readonly ShaderProgram?[] _variants = new ShaderProgram?[4];

    [Flags]
    private enum Variant
    {
        Plain = 0,
        Sun = 1,
        Panoramas = 2,
    }

    public void Prepare()
    {
        var settings = view.Settings;
        var camera = view.Camera;
        // Without a living material of the blended kind, the sky falls back to the gradient.
        var blended = settings.SkyMaterial.Alive() is { Shader: Shaders.BlendedSky } material ? material : null;
        var variant = (settings.SunSize > 0f ? Variant.Sun : 0) | (blended is null ? 0 : Variant.Panoramas);
        // The flags' names become the shader's defines: Sun with Panoramas prints as "Sun,
        // Panoramas" and gives SUN and PANORAMAS. Renaming a flag therefore changes what the
        // shader is compiled with.
        var shader = _variants[(int)variant] ??= new(device, "screen", "sky", variant.ToString().ToUpperInvariant().Split(", "));
        shader.Use();
        if (blended is null)
        {
            WriteStops(shader, settings);
        }
        else
        {
            // Unit 0 last: everything else that draws expects it to be the active one.
            var share = Maths.Clamp01(blended.Numbers.GetValueOrDefault(SkyLayerNames.Blending));
            shader.Set("u_second", 1);
            shader.Set("u_second_paint", Bind(1, blended, SkyLayerNames.Second, share));
            shader.Set("u_first_paint", Bind(0, blended, SkyLayerNames.First, 1f - share));
        }

        shader.Set("u_forward", camera.Placement.Forward);
        // Divided by the projection's scale, right and up reach from the middle of the view to its
        // edges at one unit ahead. With an M22 of 2, up has length 0.5.
        shader.Set("u_right", camera.Placement.Right / view.Projection.M11);
        shader.Set("u_up", camera.Placement.Up / view.Projection.M22);
        // The size is taken in degrees and sent as its sine: 30 would give 0.5.
        shader.Set("u_sun", new Vector4(settings.SunDirection.Direction(), float.SinPi(settings.SunSize / 180f)));
        shader.Set("u_colourfulness", view.Colourfulness);
    }

    private static void WriteStops(ShaderProgram shader, SceneSettings settings)
    {
        Span<Vector4> stops = stackalloc Vector4[SceneSettings.SkyStopCount];
        for (var i = 0; i < stops.Length; i++)
        {
            var (colour, height) = settings.Stop(i);
            stops[i] = new Vector4(colour.R, colour.G, colour.B, height);
        }

        shader.Set("u_stops", stops);
    }

    /// <summary>Gives the layer's paint, which is black when it has no picture.</summary>
    private Vector4 Bind(int unit, Material sky, SkyLayerNames names, float share)
    {
        device.Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        // Sampler 0 means none, so the texture's own filtering and wrapping apply.
        device.Gl.BindSampler((uint)unit, 0);
        if (sky.Textures.GetValueOrDefault(names.Picture).Alive() is not { } picture || textures.Bind(picture) is null)
        {
            return Vector4.Zero;
        }

        // A missing colour counts as white, a missing power as 1 and a missing rotation as 0.
        // Rotation goes out in whole turns, so 90 degrees become 0.25.
        var tint = sky.Colours.GetValueOrDefault(names.Colour, Colour.White);
        var strength = share * sky.Numbers.GetValueOrDefault(names.Power, 1f);
        return new Vector4(new Vector3(tint.R, tint.G, tint.B) * strength, sky.Numbers.GetValueOrDefault(names.Rotation) / 360f);
    }
}
