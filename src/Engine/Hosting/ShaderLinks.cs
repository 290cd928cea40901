using System.Runtime.InteropServices;

namespace Engine.Hosting;

/// <summary>
/// Stands between whoever links a shader, Skia included, and the driver, so that shaders take less memory. Native code calls it without any
/// context, so its state belongs to the process, as the driver's entry points do.
/// </summary>
internal static unsafe class ShaderLinks
{
    private const int MostShaders = 4;

    private static delegate* unmanaged<uint, void> _link;
    private static delegate* unmanaged<uint, int, int*, uint*, void> _readShaders;
    private static delegate* unmanaged<uint, uint, void> _detach;

    /// <summary>The address to call for a GL function.</summary>
    public static nint Wrap(string name, Func<string, nint> findFunction)
    {
        var driver = findFunction(name);
        if (name != "glLinkProgram" || driver == 0)
        {
            return driver;
        }

        _link = (delegate* unmanaged<uint, void>)driver;
        _readShaders = (delegate* unmanaged<uint, int, int*, uint*, void>)findFunction("glGetAttachedShaders");
        _detach = (delegate* unmanaged<uint, uint, void>)findFunction("glDetachShader");
        return (nint)(delegate* unmanaged<uint, void>)&Link;
    }

    [UnmanagedCallersOnly]
    private static void Link(uint program)
    {
        // Mesa keeps a shader in several copies, each in half a dozen blocks that it fills to a tenth.
        NativeHeap.AvoidHoles();
        _link(program);
        NativeHeap.UseHoles();

        // Until they are detached, the driver keeps the sources and what it has made of them, even of deleted shaders.
        var count = 0;
        var shaders = stackalloc uint[MostShaders];
        _readShaders(program, MostShaders, &count, shaders);
        for (var i = 0; i < count; i++)
        {
            _detach(program, shaders[i]);
        }
    }
}
