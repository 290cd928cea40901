using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Engine.Hosting;

public enum GpuKind
{
    Texture,
    Buffer,
    VertexArray,
    Framebuffer,
    Renderbuffer,
    Program,
}

/// <summary>What waits to be deleted on the GL thread before the next picture. Any thread may add to it, a finaliser too.</summary>
public sealed class GpuGarbage
{
    private readonly ConcurrentQueue<(GpuKind Kind, uint Id)> _objects = new();
    private readonly ConcurrentQueue<IDisposable> _others = new();

    public void Add(GpuKind kind, uint id) => _objects.Enqueue((kind, id));

    /// <summary>For Skia's images and surfaces that live on the GPU.</summary>
    public void Add(IDisposable resource) => _others.Enqueue(resource);

    internal void Empty(GL gl)
    {
        while (_others.TryDequeue(out var resource))
        {
            resource.Dispose();
        }

        while (_objects.TryDequeue(out var entry))
        {
            switch (entry.Kind)
            {
                case GpuKind.Texture: gl.DeleteTexture(entry.Id); break;
                case GpuKind.Buffer: gl.DeleteBuffer(entry.Id); break;
                case GpuKind.VertexArray: gl.DeleteVertexArray(entry.Id); break;
                case GpuKind.Framebuffer: gl.DeleteFramebuffer(entry.Id); break;
                case GpuKind.Renderbuffer: gl.DeleteRenderbuffer(entry.Id); break;
                case GpuKind.Program: gl.DeleteProgram(entry.Id); break;
            }
        }
    }
}

/// <summary>A GL object that lives as long as whoever holds this. Made by <see cref="GraphicsDevice.Own"/>.</summary>
public sealed class GpuObject : IDisposable
{
    private readonly GpuGarbage _garbage;
    private readonly GpuKind _kind;
    private uint _id;

    internal GpuObject(GpuGarbage garbage, GpuKind kind, uint id) => (_garbage, _kind, _id) = (garbage, kind, id);

    ~GpuObject() => Release();

    /// <summary>0 once disposed.</summary>
    public uint Id => _id;

    /// <summary>Any thread.</summary>
    public void Dispose()
    {
        Release();
        GC.SuppressFinalize(this);
    }

    private void Release()
    {
        if (Interlocked.Exchange(ref _id, 0) is not 0 and var id)
        {
            _garbage.Add(_kind, id);
        }
    }
}
