namespace Engine.Rendering;

/// <summary>A picture that a camera draws into.</summary>
public sealed class RenderTarget : DataAsset
{
    public int Width { get; set; } = 256;

    public int Height { get; set; } = 256;
}
