/*
 * Copies its fields into the current scene settings and the sky material, on being enabled and
 * again in late frames, so a changed field shows without a further call. Values that something
 * else wrote to the same settings earlier in the frame are replaced. Disabling it restores
 * nothing: what was written last stays.
 */
namespace Game.Cutscenes.Effects;

/// <summary>Mixes two painted skies and writes them, the ambient light and the fog over the scene's light in every frame.</summary>
public sealed class EnvironmentController : Component
{
    private static readonly Colour Grey = new(0.5f, 0.5f, 0.5f);

    /// <summary>With the shader <see cref="Shaders.BlendedSky"/>. None leaves the sky alone.</summary>
    public Material? skyboxMaterial;

    public float blending;

    public Sprite? cubemap1;
    public Colour color1 = Colour.White;
    public float rotation1;
    public float power1 = 1f;

    public Sprite? cubemap2;
    public Colour color2 = Colour.White;
    public float rotation2;
    public float power2 = 1f;

    public AmbientMode lightingMode = AmbientMode.Trilight;
    public Colour skyColor = Grey;
    public Colour equatorColor = Grey;
    public Colour groundColor = Grey;

    public bool enableFog = true;
    public Colour fogColor = Grey;
    public FogMode fogMode = FogMode.Linear;
    public float fogStart;
    public float fogEnd = 300f;

    // So that the first picture after a cut has this sky already.
    protected override void OnEnabled() => OnLateFrame();

    protected override void OnLateFrame()
    {
        var scene = SceneSettings.Current;
        if (skyboxMaterial.Alive() is { } sky)
        {
            // The layers are written into the assigned material itself, not into a copy, so
            // whatever else uses that material changes with it.
            scene.SkyMaterial = sky;
            sky.Numbers[SkyLayerNames.Blending] = blending;
            Paint(sky, SkyLayerNames.First, cubemap1, color1, rotation1, power1);
            Paint(sky, SkyLayerNames.Second, cubemap2, color2, rotation2, power2);
        }

        scene.AmbientMode = lightingMode;
        // Flat light has a single colour, which goes into the sky slot. In modes other than these
        // two the scene keeps the ambient colours it had.
        if (lightingMode == AmbientMode.Flat)
        {
            scene.AmbientSky = skyColor;
        }
        else if (lightingMode == AmbientMode.Trilight)
        {
            scene.AmbientSky = skyColor;
            scene.AmbientEquator = equatorColor;
            scene.AmbientGround = groundColor;
        }

        scene.FogOn = enableFog;
        scene.FogColour = fogColor;
        scene.FogMode = fogMode;
        // The other modes work by density, which is not written here, so the scene's own value
        // stays in force.
        if (fogMode == FogMode.Linear)
        {
            scene.FogStart = fogStart;
            scene.FogEnd = fogEnd;
        }
    }

    /// <summary>
    /// Fills one of the two layers, with the shader's property names for it taken from names. A
    /// missing picture is written as well, so it replaces the one before.
    /// </summary>
    private static void Paint(Material sky, SkyLayerNames names, Sprite? picture, Colour tint, float rotation, float power)
    {
        sky.Textures[names.Picture] = picture;
        sky.Colours[names.Colour] = tint;
        sky.Numbers[names.Rotation] = rotation;
        sky.Numbers[names.Power] = power;
    }
}
