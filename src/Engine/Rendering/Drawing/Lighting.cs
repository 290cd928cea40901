/*
 * Fills the toon shader's uniforms in two portions: WriteScene sets what holds for a whole view,
 * WriteLights what depends on a mesh's layer and bounds. MeshPainter calls the first when a
 * program has not yet had the current view, and the second whenever it places a renderer. Colours
 * are made linear before intensity scales them, and nothing is kept here between calls.
 */
namespace Engine.Rendering.Drawing;

/// <summary>Turns scene settings and lights into the numbers of the toon shader.</summary>
internal static class Lighting
{
    /// <summary>That light one mesh.</summary>
    public const int MostLamps = 4;

    public static void WriteScene(ShaderProgram shader, View view)
    {
        var settings = view.Settings;
        var (sky, ground) = settings.AmbientMode switch
        {
            AmbientMode.Flat => (settings.AmbientSky, settings.AmbientSky),
            AmbientMode.Skybox => (settings.Stop(SceneSettings.SkyStopCount - 2).Colour, settings.Stop(0).Colour),
            _ => (settings.AmbientSky, settings.AmbientGround),
        };
        var (above, below) = (Linear(sky), Linear(ground));
        // The equator colour's alpha is its weight: 0 gives the midpoint of sky and ground, 1 the
        // equator colour itself.
        var equatorShare = settings.AmbientMode is AmbientMode.Flat or AmbientMode.Skybox ? 0f : settings.AmbientEquator.A;
        shader.Set("u_sky", above * settings.AmbientIntensity);
        shader.Set("u_ground", below * settings.AmbientIntensity);
        shader.Set(
            "u_equator", Vector3.Lerp((above + below) / 2f, Linear(settings.AmbientEquator), equatorShare) * settings.AmbientIntensity);
        shader.Set("u_rim_direction", settings.RimDirection.Direction());
        shader.Set("u_rim", Linear(settings.RimColour) * settings.RimIntensity);
        shader.Set("u_fog", Linear(settings.FogColour));
        // Start, linear slope, density and squared density; a mode leaves the terms it doesn't use
        // at 0. Fog from 10 to 30 has a slope of 1 / 20 = 0.05, and the floor of 0.001 keeps the
        // division finite when the end is not past the start.
        shader.Set("u_fog_shape", !settings.FogOn ? Vector4.Zero : settings.FogMode switch
        {
            FogMode.Linear => new Vector4(settings.FogStart, 1f / MathF.Max(settings.FogEnd - settings.FogStart, 0.001f), 0f, 0f),
            FogMode.ExponentialSquared => new Vector4(settings.FogStart, 0f, 0f, settings.FogDensity * settings.FogDensity),
            _ => new Vector4(settings.FogStart, 0f, settings.FogDensity, 0f),
        });
        shader.Set("u_eye", view.Eye);
        shader.Set("u_view_projection", view.ViewProjection);
        shader.Set("u_colourfulness", view.Colourfulness);
    }

    /// <summary>The sun and the lamps of one mesh: of those that reach it, the nearest to it and to the middle of the shot.</summary>
    public static void WriteLights(ShaderProgram shader, View view, int layer, Bounds bounds)
    {
        var settings = view.Settings;
        var direction = settings.KeyDirection.Direction();
        var key = Linear(settings.KeyColour) * settings.KeyIntensity;
        Span<Vector4> lamps = stackalloc Vector4[2 * MostLamps];
        Span<float> remoteness = stackalloc float[MostLamps];
        var count = 0;
        foreach (var light in Stage.Current.Lights)
        {
            if (light.IsMarked || (light.LayerMask & (1 << layer)) == 0)
            {
                continue;
            }

            var place = light.Source;
            if (light.Kind == LightKind.Sun)
            {
                // A sun replaces the key light of the settings, and the last one that lights this
                // layer wins. Forward is negated to point towards the light.
                direction = -light.Placement.Forward;
                key = Linear(light.Colour) * light.Intensity;
            }
            else if (light.Intensity * settings.Lamps > 0f && bounds.DistanceTo(place) is var gap && gap < light.Range)
            {
                // Lower is better: a gap of 1, a focus 8 away and a range of 6 give (1 + 2) / 6 =
                // 0.5.
                var own = (gap + (Vector3.Distance(place, view.Focus) / 4f)) / light.Range;
                // Once the slots are full, a lamp replaces the most remote one only if its own
                // score is strictly lower; -1 drops it.
                var slot = count < MostLamps ? count++ : IndexOfLargest(remoteness, above: own);
                if (slot >= 0)
                {
                    remoteness[slot] = own;
                    lamps[2 * slot] = new Vector4(place, 1f / light.Range);
                    lamps[(2 * slot) + 1] = light.Colour.ToLinear() * light.Intensity * settings.Lamps;
                }
            }
        }

        shader.Set("u_key_direction", direction);
        shader.Set("u_key", key);
        shader.Set("u_lamp_count", count);
        shader.Set("u_lamps", lamps);
    }

    /// <summary>
    /// The bar rises to each larger value met, so the first of equals wins, and -1 means that none
    /// exceeded it.
    /// </summary>
    private static int IndexOfLargest(ReadOnlySpan<float> values, float above)
    {
        var index = -1;
        for (var i = 0; i < values.Length; i++)
        {
            (index, above) = values[i] > above ? (i, values[i]) : (index, above);
        }

        return index;
    }

    private static Vector3 Linear(Colour colour) => colour.ToLinear().AsVector3();
}
