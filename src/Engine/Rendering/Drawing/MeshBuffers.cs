using Engine.Hosting;
using Silk.NET.OpenGL;

namespace Engine.Rendering.Drawing;

/// <summary>A mesh on the graphics card. Only the mesh holds it, so it goes when the mesh does.</summary>
internal sealed unsafe class MeshBuffers(GraphicsDevice device) : IDisposable
{
    private readonly GpuObject _layout = device.Own(GpuKind.VertexArray, device.Gl.GenVertexArray());
    private readonly GpuObject _vertices = device.Own(GpuKind.Buffer, device.Gl.GenBuffer());
    private readonly GpuObject _indices = device.Own(GpuKind.Buffer, device.Gl.GenBuffer());
    private int _version;
    private bool _readsOtherPositions;

    /// <summary>Makes the mesh ready to be drawn, with the positions of another buffer if that is not 0.</summary>
    public static void Bind(GraphicsDevice device, Mesh mesh, uint positions)
    {
        var buffers = (MeshBuffers)(mesh.Uploaded ??= new MeshBuffers(device));
        var gl = device.Gl;
        gl.BindVertexArray(buffers._layout.Id);
        if (buffers._version != mesh.Version)
        {
            buffers.Upload(mesh);
        }

        if (positions != 0 || buffers._readsOtherPositions)
        {
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, positions != 0 ? positions : buffers._vertices.Id);
            gl.VertexAttribPointer(
                0, 3, VertexAttribPointerType.Float, false, (uint)(positions != 0 ? sizeof(Vector3) : sizeof(Vertex)), null);
            buffers._readsOtherPositions = positions != 0;
        }
    }

    public void Dispose()
    {
        _layout.Dispose();
        _vertices.Dispose();
        _indices.Dispose();
    }

    private void Upload(Mesh mesh)
    {
        var gl = device.Gl;
        _version = mesh.Version;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices.Id);
        var vertices = mesh.ReadVertices();
        gl.BufferData(BufferTargetARB.ArrayBuffer, vertices, BufferUsageARB.StaticDraw);
        if (mesh.Shapes is not [])
        {
            mesh.KeepRest(vertices);
        }

        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indices.Id);
        gl.BufferData(BufferTargetARB.ElementArrayBuffer, mesh.ReadIndices(), BufferUsageARB.StaticDraw);

        // The fields of a vertex, in order: four of floats, then bones and weights in bytes.
        ReadOnlySpan<int> widths = [3, 3, 4, 2, 4, 4];
        for (int i = 0, offset = 0; i < widths.Length; i++)
        {
            var isBytes = i >= 4;
            gl.EnableVertexAttribArray((uint)i);
            var type = isBytes ? VertexAttribPointerType.UnsignedByte : VertexAttribPointerType.Float;
            gl.VertexAttribPointer((uint)i, widths[i], type, normalized: i == 5, (uint)sizeof(Vertex), (void*)offset);
            offset += widths[i] * (isBytes ? 1 : sizeof(float));
        }
    }
}

/// <summary>One renderer's vertex positions with its shapes added. They are worked out again only when a weight has changed.</summary>
internal sealed class ShapedPositions(GraphicsDevice device) : IDisposable
{
    private readonly GpuObject _buffer = device.Own(GpuKind.Buffer, device.Gl.GenBuffer());
    private Vector3[] _positions = [];
    private (int Mesh, int Version, int Shapes) _made;

    /// <summary>0 when no shape has weight.</summary>
    public static uint BufferFor(GraphicsDevice device, SkinnedRenderer renderer, Mesh mesh)
    {
        if (mesh.Shapes is [])
        {
            return 0;
        }

        // There from the first picture on, so that the first blink doesn't stop to make it.
        var shaped = (ShapedPositions)(renderer.Uploaded ??= new ShapedPositions(device));
        if (shaped._positions.Length < mesh.VertexCount)
        {
            shaped._positions = new Vector3[mesh.VertexCount];
        }

        if (!renderer.IsShaped)
        {
            return 0;
        }

        if (shaped._made != (mesh.InstanceId, mesh.Version, renderer.ShapeVersion))
        {
            shaped._made = (mesh.InstanceId, mesh.Version, renderer.ShapeVersion);
            shaped.Upload(mesh, renderer.Weights);
        }

        return shaped._buffer.Id;
    }

    public void Dispose() => _buffer.Dispose();

    private void Upload(Mesh mesh, ReadOnlySpan<float> weights)
    {
        mesh.Deform(weights, _positions);
        device.Gl.BindBuffer(BufferTargetARB.ArrayBuffer, _buffer.Id);
        device.Gl.BufferData<Vector3>(BufferTargetARB.ArrayBuffer, _positions.AsSpan(0, mesh.VertexCount), BufferUsageARB.StreamDraw);
    }
}
