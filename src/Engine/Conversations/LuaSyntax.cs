using MoonSharp.Interpreter;

namespace Engine.Conversations;

/// <summary>Reads scripts as the game would, without running them. Needs no session.</summary>
public sealed class LuaSyntax
{
    /// <summary>The parser recurses once for each level of nesting; this length keeps it well inside a thread's stack.</summary>
    private const int LongestScript = 1000;

    private readonly Lazy<Script> _interpreter = new(() => new Script(CoreModules.None));

    /// <summary>Why the script would be refused; none when it is sound.</summary>
    public string? ErrorIn(string script) => Compile(_interpreter.Value, script, globals: null, out _);

    internal static string? Compile(Script interpreter, string code, Table? globals, out DynValue? chunk)
    {
        chunk = null;
        if (code.Length > LongestScript)
        {
            return $"longer than {LongestScript} characters";
        }

        try
        {
            // The blank keeps the loader from taking the text for a dump of byte code, which nothing would check.
            chunk = interpreter.LoadString($" {code}", globals);
            return null;
        }
        catch (Exception failure)
        {
            return failure.Message;
        }
    }
}
