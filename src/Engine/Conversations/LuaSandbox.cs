using MoonSharp.Interpreter;

namespace Engine.Conversations;

/// <summary>
/// A Lua interpreter without any library. Nothing but variables outlasts a script: its globals are wiped when it ends,
/// so the limits of one run, and those of the variables, bound the memory of all runs together.
/// </summary>
internal sealed class LuaSandbox
{
    private const int LongestText = 1000;
    private const int MostVariables = 4096;

    /// <summary>
    /// The interpreter never drops compiled code and lists all of it at each new script, so it is replaced after so many.
    /// </summary>
    private const int MostScripts = 48;

    private readonly DialogueVariables _variables;
    private readonly Dictionary<string, LuaFunction> _functions;
    private readonly Script _interpreter = new(CoreModules.None);
    private readonly LuaBudget _budget = new();
    private readonly Dictionary<string, DynValue?> _compiled = [];
    private readonly HashSet<string> _unknownNames = [];
    private readonly Table _globals;
    private readonly DynValue _variableTable;
    private int _depth;
    private bool _isBroken;

    /// <summary>Any thread.</summary>
    public LuaSandbox(DialogueVariables variables, Dictionary<string, LuaFunction> functions)
    {
        _variables = variables;
        _functions = functions;
        _globals = Proxy(ReadGlobal);
        _variableTable = DynValue.NewTable(Proxy(name => LuaFunction.ToLua(_variables.Get(name))));
        _variableTable.Table.MetaTable.Set(
            "__newindex", DynValue.NewCallback((_, arguments) => WriteVariable(NameIn(arguments), arguments[2])));
        _interpreter.AttachDebugger(_budget);

        // Calling an unknown function costs only that call, and not the rest of the script.
        var nil = new Table(_interpreter);
        nil.Set("__call", DynValue.NewCallback((_, _) => CallNil()));
        _interpreter.SetTypeMetatable(DataType.Nil, nil);

        // Has the parser and the machine compiled to native code here rather than at the first line of a day.
        _budget.Begin();
        _interpreter.Call(_interpreter.LoadString("local t = { a = 'a' } t['b'] = 1 return t.a == 1 or t.b ~= 1", _globals));
    }

    public bool IsWornOut => _depth == 0 && (_isBroken || _compiled.Count >= MostScripts);

    /// <summary>Whether the script ran to its end and returned something other than nil or false.</summary>
    public bool Run(string code)
    {
        if (!_compiled.TryGetValue(code, out var chunk) && LuaSyntax.Compile(_interpreter, code, _globals, out chunk) is { } error)
        {
            Report(code, error);
        }

        _compiled[code] = chunk;
        if (chunk is null)
        {
            return false;
        }

        // A function may start a conversation, whose scripts then run inside this one and share its budget.
        if (_depth++ == 0)
        {
            _budget.Begin();
        }

        try
        {
            return _interpreter.Call(chunk).CastToBool();
        }
        catch (InterpreterException failure)
        {
            Report(code, failure.Message);
            return false;
        }
        catch (Exception failure)
        {
            // The machine does not unwind after a fault of its own, so it is not used again.
            Report(code, failure.Message);
            _isBroken = true;
            return false;
        }
        finally
        {
            if (--_depth == 0)
            {
                _globals.Clear();
                _unknownNames.Clear();
            }
        }
    }

    private static void Report(string code, string error) =>
        EngineLog.Error($"[Dialogue] Lua error: {error} in: {code[..Math.Min(code.Length, 200)]}");

    private static string NameIn(CallbackArguments arguments) =>
        arguments[1].CastToString() is { Length: <= LongestText } name
            ? name
            : throw new ScriptRuntimeException("a name must be a short text");

    private Table Proxy(Func<string, DynValue> read)
    {
        var proxy = new Table(_interpreter) { MetaTable = new Table(_interpreter) };
        proxy.MetaTable.Set("__index", DynValue.NewCallback((_, arguments) => read(NameIn(arguments))));
        return proxy;
    }

    private DynValue ReadGlobal(string name)
    {
        if (name == "Variable")
        {
            return _variableTable;
        }

        if (_functions.TryGetValue(name, out var function) && function.IsAlive)
        {
            return DynValue.NewCallback((_, arguments) => _budget.Outside(() => function.Call(arguments)));
        }

        _unknownNames.Add(name);
        return DynValue.Nil;
    }

    // Nil doesn't know what it was called, so the message names whatever has been asked for in vain.
    private DynValue CallNil() => _budget.Outside(() =>
    {
        EngineLog.Error($"[Dialogue] No Lua function is called {string.Join(" or ", _unknownNames.DefaultIfEmpty("nil"))}.");
        _unknownNames.Clear();
        return DynValue.Nil;
    });

    private DynValue WriteVariable(string name, DynValue value)
    {
        switch (value.Type)
        {
            case DataType.Nil or DataType.Void:
                _variables.Remove(name);
                break;
            case var _ when _variables.Count >= MostVariables && !_variables.Has(name):
                throw new ScriptRuntimeException("too many variables");
            case DataType.Number:
                _variables.Set(name, value.Number);
                break;
            case DataType.Boolean:
                _variables.Set(name, value.Boolean);
                break;
            case DataType.String when value.String.Length <= LongestText:
                _variables.Set(name, value.String);
                break;
            default:
                throw new ScriptRuntimeException("a variable holds a number, a flag or a short text");
        }

        return DynValue.Nil;
    }
}
