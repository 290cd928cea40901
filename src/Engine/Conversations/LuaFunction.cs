/*
 * Wraps a delegate of the game for scripts. Its signature is checked once, at registration;
 * LuaSandbox then looks it up by name, skips it when it is not alive and runs Call within the
 * budget. Call casts the arguments, invokes the delegate and converts its result with ToLua.
 */
using System.Reflection;
using MoonSharp.Interpreter;

namespace Engine.Conversations;

/// <summary>A function of the game as scripts call it. Only plain values cross over, so no script ever holds an object.</summary>
internal sealed class LuaFunction
{
    private readonly string _name;
    private readonly Delegate _body;
    private readonly Type[] _parameters;

    public LuaFunction(string name, Delegate body)
    {
        _name = name;
        _body = body;
        _parameters = Array.ConvertAll(body.Method.GetParameters(), parameter => parameter.ParameterType);
        if (!_parameters.All(IsPlain) || !(IsPlain(body.Method.ReturnType) || body.Method.ReturnType == typeof(void)))
        {
            throw new ArgumentException($"The Lua function {name} may take and give only double, string and bool.", nameof(body));
        }
    }

    /// <summary>
    /// Looks only at the delegate's own target; a static method has none and so stays alive.
    /// </summary>
    public bool IsAlive => _body.Target is not Thing { IsDestroyed: true };

    public static DynValue ToLua(object? value) => value switch
    {
        double number => DynValue.NewNumber(number),
        string text => DynValue.NewString(text),
        bool flag => DynValue.NewBoolean(flag),
        _ => DynValue.Nil,
    };

    /// <summary>Gives nil, after logging why, when an argument does not fit or the function throws.</summary>
    public DynValue Call(CallbackArguments given)
    {
        var arguments = new object?[_parameters.Length];
        for (var i = 0; i < arguments.Length; i++)
        {
            // A missing argument casts to null unless a flag is wanted, so f("a") on a function of
            // (string, double) logs argument 2 and invokes nothing.
            arguments[i] = FromLua(given[i], _parameters[i]);
            if (arguments[i] is null)
            {
                EngineLog.Error($"[Dialogue] Argument {i + 1} of the Lua function {_name} must be a {_parameters[i].Name}.");
                return DynValue.Nil;
            }
        }

        try
        {
            return ToLua(_body.DynamicInvoke(arguments));
        }
        catch (TargetInvocationException failure)
        {
            EngineLog.Exception(failure.InnerException ?? failure);
            return DynValue.Nil;
        }
    }

    private static bool IsPlain(Type type) => type == typeof(double) || type == typeof(string) || type == typeof(bool);

    /// <summary>
    /// Lua's loose casts apply: the text "5" passes for a number. A flag cannot fail: nil or a
    /// missing argument gives false, and 0 gives true.
    /// </summary>
    private static object? FromLua(DynValue value, Type type) =>
        type == typeof(double) ? value.CastToNumber() : type == typeof(string) ? value.CastToString() : value.CastToBool();
}
