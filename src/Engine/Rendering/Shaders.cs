namespace Engine.Rendering;

/// <summary>The values of <see cref="Material.Shader"/>.</summary>
public static class Shaders
{
    public const string Toon = "Toon";

    /// <summary>Toon, with each picture turned about its foot to face the camera.</summary>
    public const string Billboard = "Toon/Custom/Tilemap Billboard";

    public const string GradientSky = "Skybox/Gradient";

    /// <summary>Two panoramas, mixed; see <see cref="SkyLayerNames"/>.</summary>
    public const string BlendedSky = "Skybox/Blended";

    /// <summary>None when there is no such shader.</summary>
    public static Material? NewMaterial(string shader, string name) =>
        shader is Toon or Billboard or GradientSky or BlendedSky ? new Material { Shader = shader, Name = name } : null;
}
