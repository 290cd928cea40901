namespace Engine.Rendering;

/// <summary>
/// What <see cref="Shaders.BlendedSky"/> reads for one of its two skies. The picture is a panorama: once round from left to right
/// with +z in the middle, and from top to bottom the sine of the height, from 1 to −0.1.
/// </summary>
/// <param name="Rotation">Degrees about y.</param>
/// <param name="Power">Multiplies the brightness.</param>
public sealed record SkyLayerNames(string Picture, string Colour, string Rotation, string Power)
{
    /// <summary>0 shows the first sky, 1 the second.</summary>
    public const string Blending = "_Blending";

    public static SkyLayerNames First { get; } = new("_Cubemap1", "_Color_1", "_Rotation1", "_Power1");

    public static SkyLayerNames Second { get; } = new("_Cubemap2", "_Color2", "_Rotation2", "_Power2");
}
