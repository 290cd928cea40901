using System.Globalization;
using Engine.Ui.Painting;

namespace Engine.Rendering;

public enum AmbientMode
{
    /// <summary>From the colours of the sky.</summary>
    Skybox = 0,

    /// <summary>Sky above, ground below, equator between.</summary>
    Trilight = 1,

    /// <summary>The ambient sky colour all round.</summary>
    Flat = 3,

    /// <summary>Drawn like <see cref="Trilight"/>.</summary>
    Custom = 4,
}

public enum FogMode
{
    Linear = 1,
    Exponential = 2,
    ExponentialSquared = 3,
}

public enum ReflectionSource
{
    Skybox = 0,
    Custom = 1,
}

/// <summary>The sky's colour at a height, which is the sine of the angle above the horizon. Written "#F2A674 0.05".</summary>
public readonly record struct SkyStop(Colour Colour, float Height)
{
    public static SkyStop Parse(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var colour, var height]
        ? new SkyStop(Colour.FromHex(colour), float.Parse(height, CultureInfo.InvariantCulture))
        : throw new FormatException($"\"{text}\" is not a colour and a height like \"#F2A674 0.05\".");
}

/// <summary>
/// The light of a scene. <see cref="Current"/> is what cameras draw with, and anyone may write it each frame; the others are
/// presets. Directions point towards the light. A new one is dusk.
/// </summary>
public sealed class SceneSettings : DataAsset
{
    public const int SkyStopCount = 6;

    public static SceneSettings Current => Stage.Current.Settings;

    public Vector3 KeyDirection { get; set; } = new(-0.6f, 0.45f, -0.6f);

    public Colour KeyColour { get; set; } = Colour.FromHex("#FFB98A");

    public float KeyIntensity { get; set; } = 0.62f;

    public AmbientMode AmbientMode { get; set; } = AmbientMode.Trilight;

    public Colour AmbientSky { get; set; } = Colour.FromHex("#6F98A6");

    /// <summary>Clear: halfway between sky and ground.</summary>
    public Colour AmbientEquator { get; set; } = Colour.Clear;

    public Colour AmbientGround { get; set; } = Colour.FromHex("#5D4047");

    public float AmbientIntensity { get; set; } = 0.46f;

    public Vector3 RimDirection { get; set; } = new(0.6f, 0.25f, 0.7f);

    public Colour RimColour { get; set; } = Colour.FromHex("#FF8340");

    public float RimIntensity { get; set; } = 1.1f;

    /// <summary>Multiplies the light and glow of all lamps.</summary>
    public float Lamps { get; set; } = 1f;

    /// <summary>Laid over the evening view that is painted into windows, as strongly as its alpha says.</summary>
    public Colour WindowWash { get; set; } = Colour.Clear;

    public bool FogOn { get; set; } = true;

    public FogMode FogMode { get; set; } = FogMode.Exponential;

    public Colour FogColour { get; set; } = Colour.FromHex("#80574C");

    /// <summary>Where fog begins, in metres from the camera, in every mode.</summary>
    public float FogStart { get; set; } = 9f;

    /// <summary>Where linear fog hides everything.</summary>
    public float FogEnd { get; set; } = 300f;

    public float FogDensity { get; set; } = 0.035f;

    /// <summary>Up to six stops, from the horizon up.</summary>
    public SkyStop[] Sky { get; set; } =
    [
        new(Colour.FromHex("#F2A674"), -0.05f), new(Colour.FromHex("#EA8F68"), 0.05f), new(Colour.FromHex("#C37A6D"), 0.13f),
        new(Colour.FromHex("#86707A"), 0.24f), new(Colour.FromHex("#4D6670"), 0.4f), new(Colour.FromHex("#29434D"), 0.75f),
    ];

    /// <summary>
    /// Drawn instead of <see cref="Sky"/> when it has "_TopColor", "_HorizonColor" and "_BottomColor"; "_HorizonOffset",
    /// "_HorizonBlend" and "_Exposure" shape it. With <see cref="Shaders.BlendedSky"/>, its two panoramas are drawn.
    /// </summary>
    public Material? SkyMaterial { get; set; }

    public Vector3 SunDirection { get; set; } = new(0.2f, 0.08f, 1f);

    /// <summary>The sun disc's radius in degrees; 0 for none.</summary>
    public float SunSize { get; set; }

    /// <summary>Kept for the scenes that write it: the toon shader mirrors nothing.</summary>
    public ReflectionSource ReflectionSource { get; set; }

    public float ReflectionIntensity { get; set; } = 1f;

    public int ReflectionBounces { get; set; } = 1;

    public Sprite? CustomReflection { get; set; }

    /// <summary>Becomes the light between two others. Modes and switches change halfway.</summary>
    public void Blend(SceneSettings a, SceneSettings b, float t)
    {
        t = Maths.Clamp01(t);
        var nearer = t < 0.5f ? a : b;
        AmbientMode = nearer.AmbientMode;
        FogOn = nearer.FogOn;
        FogMode = nearer.FogMode;
        SkyMaterial = nearer.SkyMaterial;
        ReflectionSource = nearer.ReflectionSource;
        ReflectionBounces = nearer.ReflectionBounces;
        CustomReflection = nearer.CustomReflection;

        KeyDirection = Vector3.Lerp(a.KeyDirection, b.KeyDirection, t);
        KeyColour = Colour.Lerp(a.KeyColour, b.KeyColour, t);
        KeyIntensity = float.Lerp(a.KeyIntensity, b.KeyIntensity, t);
        AmbientSky = Colour.Lerp(a.AmbientSky, b.AmbientSky, t);
        AmbientEquator = Fade(a.AmbientEquator, b.AmbientEquator, t);
        AmbientGround = Colour.Lerp(a.AmbientGround, b.AmbientGround, t);
        AmbientIntensity = float.Lerp(a.AmbientIntensity, b.AmbientIntensity, t);
        RimDirection = Vector3.Lerp(a.RimDirection, b.RimDirection, t);
        RimColour = Colour.Lerp(a.RimColour, b.RimColour, t);
        RimIntensity = float.Lerp(a.RimIntensity, b.RimIntensity, t);
        Lamps = float.Lerp(a.Lamps, b.Lamps, t);
        WindowWash = Fade(a.WindowWash, b.WindowWash, t);
        FogColour = Colour.Lerp(a.FogColour, b.FogColour, t);
        FogStart = float.Lerp(a.FogStart, b.FogStart, t);
        FogEnd = float.Lerp(a.FogEnd, b.FogEnd, t);
        FogDensity = float.Lerp(a.FogDensity, b.FogDensity, t);
        SunDirection = Vector3.Lerp(a.SunDirection, b.SunDirection, t);
        SunSize = float.Lerp(a.SunSize, b.SunSize, t);
        ReflectionIntensity = float.Lerp(a.ReflectionIntensity, b.ReflectionIntensity, t);

        var sky = Sky.Length == SkyStopCount ? Sky : new SkyStop[SkyStopCount];
        for (var i = 0; i < SkyStopCount; i++)
        {
            var (from, to) = (a.Stop(i), b.Stop(i));
            sky[i] = new SkyStop(Colour.Lerp(from.Colour, to.Colour, t), float.Lerp(from.Height, to.Height, t));
        }

        Sky = sky;
    }

    public void CopyFrom(SceneSettings other) => Blend(other, other, 0f);

    /// <summary>One of the six stops that are drawn; the last one written stands for those left out.</summary>
    internal SkyStop Stop(int index)
    {
        if (SkyMaterial.Alive() is not { } material || !material.Colours.TryGetValue("_TopColor", out var top))
        {
            return Sky.Length == 0 ? new SkyStop(Colour.Black, 0f) : Sky[Math.Min(index, Sky.Length - 1)];
        }

        var colour = index >= 2 ? top : material.Colours.GetValueOrDefault(index == 0 ? "_BottomColor" : "_HorizonColor", top);
        var (exposure, blend) =
            (material.Numbers.GetValueOrDefault("_Exposure", 1f), material.Numbers.GetValueOrDefault("_HorizonBlend", 0.3f));
        return new SkyStop(colour * new Colour(exposure, exposure, exposure),
            material.Numbers.GetValueOrDefault("_HorizonOffset") + ((index - 1) * blend));
    }

    // A clear colour has no hue to pass through on the way.
    private static Colour Fade(Colour a, Colour b, float t) =>
        Colour.Lerp(a.A == 0f ? b.WithAlpha(0f) : a, b.A == 0f ? a.WithAlpha(0f) : b, t);
}
