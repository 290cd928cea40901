/*
 * Pushes its fields into the current scene settings through ApplySettings, which runs on enabling,
 * in late frames and when a timeline has driven the fields of a live component. The sky is either
 * the assigned material or a gradient material that GradientSky makes on first need and refills on
 * later calls. That generated material belongs to this component and goes with it; the scene
 * settings are not put back.
 */
using System.ComponentModel.DataAnnotations;

namespace Game.Cutscenes.Effects;

/// <summary>Writes a sky of three colours, or a given one, with ambient light, reflections and fog over the scene's light.</summary>
public sealed class EnvironmentController_Gradient : Component
{
    private static readonly Colour Grey = new(0.5f, 0.5f, 0.5f);

    public SkyboxMode skyboxMode;

    /// <summary>Without it, the gradient is shown in either mode.</summary>
    public Material? skyboxMaterial;

    public Colour gradientTopColor = new(0.1f, 0.4f, 0.8f);
    public Colour gradientHorizonColor = new(0.5f, 0.7f, 1f);
    public Colour gradientBottomColor = new(0.3f, 0.3f, 0.3f);

    /// <summary>
    /// The ranges on these fields are metadata: ApplySettings passes the values on without clamping
    /// them.
    /// </summary>
    [Range(-0.5, 0.5)]
    public float horizonOffset;

    [Range(0.01, 1)]
    public float horizonBlend = 0.3f;

    [Range(0, 8)]
    public float gradientExposure = 1.3f;

    public AmbientMode ambientMode = AmbientMode.Skybox;

    [Range(0, 8)]
    public float ambientIntensity = 1f;

    public Colour ambientLightColor = Grey;
    public Colour ambientSkyColor = new(0f, 0f, 1f);
    public Colour ambientEquatorColor = Grey;
    public Colour ambientGroundColor = Colour.Black;

    public ReflectionSource reflectionSource;
    public float reflectionIntensity = 1f;

    [Range(1, 5)]
    public int reflectionBounces = 1;

    public Sprite? customReflectionCubemap;

    public bool fogEnabled;
    public Colour fogColor = Grey;
    public FogMode fogMode = FogMode.Exponential;
    public float fogDensity = 0.01f;
    public float fogStartDistance;
    public float fogEndDistance = 300f;

    /// <summary>
    /// Null until a gradient is first needed, so a component that shows its assigned material
    /// throughout never creates one.
    /// </summary>
    private Material? _generatedGradientMaterial;

    public enum SkyboxMode
    {
        Cubemap = 0,
        Gradient = 1,
    }

    public void ApplySettings()
    {
        var scene = SceneSettings.Current;
        // The order matters: the assigned material in Cubemap mode, else the gradient, else the
        // sky that the scene has already. So Cubemap with a missing or destroyed material falls to
        // the gradient, and a missing shader leaves the scene's sky as it was.
        scene.SkyMaterial = (skyboxMode == SkyboxMode.Cubemap ? skyboxMaterial.Alive() : null) ?? GradientSky() ?? scene.SkyMaterial;

        scene.AmbientMode = ambientMode;
        scene.AmbientIntensity = ambientIntensity;

        // Flat ambient light takes its one colour from here too.
        scene.AmbientSky = ambientMode == AmbientMode.Flat ? ambientLightColor : ambientSkyColor;
        scene.AmbientEquator = ambientEquatorColor;
        scene.AmbientGround = ambientGroundColor;

        scene.ReflectionSource = reflectionSource;
        scene.ReflectionIntensity = reflectionIntensity;
        scene.ReflectionBounces = reflectionBounces;
        // For other sources the scene keeps its earlier custom picture.
        if (reflectionSource == ReflectionSource.Custom)
        {
            scene.CustomReflection = customReflectionCubemap;
        }

        scene.FogOn = fogEnabled;
        scene.FogColour = fogColor;
        scene.FogMode = fogMode;
        // Density and distances are written whatever the mode, so a change of fogMode alone is
        // enough to switch between them.
        scene.FogDensity = fogDensity;
        scene.FogStart = fogStartDistance;
        scene.FogEnd = fogEndDistance;
    }

    protected override void OnEnabled() => ApplySettings();

    protected override void OnLateFrame() => ApplySettings();

    protected override void OnFieldsDriven()
    {
        // A timeline also keys the skies of sets that are not up.
        if (IsLive)
        {
            ApplySettings();
        }
    }

    protected override void OnDestroyed()
    {
        // The assigned skyboxMaterial is left alone, as it was not made here. The field must be
        // cleared too, because ??= tests the bare reference and would otherwise go on using a
        // destroyed material.
        Things.Destroy(_generatedGradientMaterial);
        _generatedGradientMaterial = null;
    }

    private Material? GradientSky()
    {
        // When no material can be made the field stays null, so the next call tries again.
        if ((_generatedGradientMaterial ??= Shaders.NewMaterial(Shaders.GradientSky, "Generated Gradient Skybox")) is not { } sky)
        {
            EngineLog.Error("Gradient Skybox shader not found! Make sure 'Skybox/Gradient' shader is in the project.");
            return null;
        }

        sky.Colours["_TopColor"] = gradientTopColor;
        sky.Colours["_HorizonColor"] = gradientHorizonColor;
        sky.Colours["_BottomColor"] = gradientBottomColor;
        sky.Numbers["_HorizonOffset"] = horizonOffset;
        sky.Numbers["_HorizonBlend"] = horizonBlend;
        sky.Numbers["_Exposure"] = gradientExposure;
        return sky;
    }
}
