using Silk.NET.OpenGL;

namespace Engine.Hosting;

/// <summary>What the graphics driver says that it can do.</summary>
/// <param name="MemoryMegabytes">0 where the driver doesn't tell.</param>
/// <param name="ShaderLevel">The GL version times ten.</param>
/// <param name="LargestTexture">In pixels.</param>
public readonly record struct GraphicsLimits(int MemoryMegabytes, int ShaderLevel, int LargestTexture)
{
    private const string MemoryExtension = "GL_NVX_gpu_memory_info";
    private const GLEnum MemoryKilobytes = (GLEnum)0x9047;

    public bool HasComputeShaders => ShaderLevel >= 43;

    internal static GraphicsLimits Of(GL gl) => new(
        gl.IsExtensionPresent(MemoryExtension) ? gl.GetInteger(MemoryKilobytes) / 1024 : 0,
        (gl.GetInteger(GLEnum.MajorVersion) * 10) + gl.GetInteger(GLEnum.MinorVersion),
        gl.GetInteger(GLEnum.MaxTextureSize));
}
