using System.Runtime.InteropServices;

namespace Engine.Rendering;

/// <summary>One corner of a mesh, laid out as the graphics card reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex(Vector3 position, Vector3 normal, Vector2 uv = default)
{
    public Vector3 Position = position;

    public Vector3 Normal = normal;

    /// <summary>Linear colour; the fourth number is the baked occlusion (1 = open), not transparency.</summary>
    public Vector4 Colour = Vector4.One;

    /// <summary>From the texture's bottom left.</summary>
    public Vector2 Uv = uv;

    /// <summary>Four bone numbers, a byte each, the first one lowest.</summary>
    public uint Bones;

    /// <summary>Their weights, a byte each, together 255.</summary>
    public uint Weights;
}
