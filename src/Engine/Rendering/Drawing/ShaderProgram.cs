/*
 * Compiles and links a vertex and a fragment shader from embedded resources, and writes their
 * uniforms. The constructor does all the building: Attach compiles a stage from the text that
 * Source puts together, and a failed compile or link throws with the driver's log. Use has to come
 * before any setter, since OpenGL writes a uniform to the program in use. The setters find their
 * uniform through Location, which keeps the driver's answer.
 */
using System.Runtime.InteropServices;
using Engine.Hosting;
using Silk.NET.OpenGL;

namespace Engine.Rendering.Drawing;

/// <summary>A pair of the engine's embedded shaders, linked. The setters write to it while it is in use.</summary>
internal sealed unsafe class ShaderProgram
{
    private readonly GL _gl;
    private readonly GpuObject _program;
    private readonly Dictionary<string, int> _locations = new(ReferenceEqualityComparer.Instance);

    public ShaderProgram(GraphicsDevice device, string vertex, string fragment, params IEnumerable<string> defines)
    {
        _gl = device.Gl;
        _program = device.Own(GpuKind.Program, _gl.CreateProgram());
        // GLSL wants the version first, so the defines follow it: "SUN" gives a line "#define
        // SUN". The closing #line makes the driver's messages count from the shader file's own
        // first line, though a pasted include still shifts what follows it.
        var head = "#version 330 core\n" + string.Concat(defines.Select(name => $"#define {name}\n")) + "#line 1\n";
        Attach(ShaderType.VertexShader, vertex + ".vert", head);
        Attach(ShaderType.FragmentShader, fragment + ".frag", head);
        _gl.LinkProgram(_program.Id);
        if (_gl.GetProgram(_program.Id, ProgramPropertyARB.LinkStatus) == 0)
        {
            throw new InvalidOperationException($"The shader \"{fragment}\" can't be linked: {_gl.GetProgramInfoLog(_program.Id)}");
        }
    }

    public void Use() => _gl.UseProgram(_program.Id);

    /// <summary>
    /// A name that the linked program lacks has location -1, which OpenGL ignores, so a variant
    /// compiled without a uniform can still be sent it.
    /// </summary>
    public void Set(string name, int value) => _gl.Uniform1(Location(name), value);

    public void Set(string name, float value) => _gl.Uniform1(Location(name), value);

    public void Set(string name, Vector3 value) => _gl.Uniform3(Location(name), value.X, value.Y, value.Z);

    public void Set(string name, Vector4 value) => _gl.Uniform4(Location(name), value.X, value.Y, value.Z, value.W);

    /// <summary>
    /// Not transposed: the rows that System.Numerics keeps are read as columns, which suits a
    /// shader that multiplies matrix by column vector.
    /// </summary>
    public void Set(string name, Matrix4x4 value) => _gl.UniformMatrix4(Location(name), 1, false, (float*)&value);

    public void Set(string name, ReadOnlySpan<Vector4> values) =>
        _gl.Uniform4(Location(name), (uint)values.Length, MemoryMarshal.Cast<Vector4, float>(values));

    /// <summary>Three rows for each matrix.</summary>
    public void SetAffine(string name, ReadOnlySpan<Vector4> rows) =>
        _gl.UniformMatrix3x4(Location(name), (uint)rows.Length / 3, false, MemoryMarshal.Cast<Vector4, float>(rows));

    /// <summary>
    /// Replaces each line that starts with the include mark by the named resource, itself expanded
    /// the same way, so includes must not form a circle. Trim also takes off a carriage return left
    /// by the split.
    /// </summary>
    private static string Source(string file)
    {
        const string Include = "#include ";
        using var reader =
            new StreamReader(typeof(ShaderProgram).Assembly.GetManifestResourceStream(file) ?? throw new FileNotFoundException(file));
        var lines = reader.ReadToEnd().Split('\n');
        return string.Join('\n',
            lines.Select(line => line.StartsWith(Include, StringComparison.Ordinal) ? Source(line[Include.Length..].Trim()) : line));
    }

    // Names are literals, so they can be told apart by reference.
    private int Location(string name) =>
        _locations.TryGetValue(name, out var location) ? location : _locations[name] = _gl.GetUniformLocation(_program.Id, name);

    private void Attach(ShaderType type, string file, string head)
    {
        var shader = _gl.CreateShader(type);
        _gl.ShaderSource(shader, head + Source(file));
        _gl.CompileShader(shader);
        _gl.AttachShader(_program.Id, shader);
        // An attached shader is only marked for deletion and lives on with the program, so its
        // status and log can still be read below.
        _gl.DeleteShader(shader);
        if (_gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0)
        {
            throw new InvalidOperationException($"The shader {file} can't be compiled: {_gl.GetShaderInfoLog(shader)}");
        }
    }
}
