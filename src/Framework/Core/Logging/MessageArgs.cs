/*
 * Holds a format with its arguments so that the text is built only when GetMessage is called. The
 * constructor keeps up to three arguments in fields and copies more into an array, because a span
 * can't be stored.
 */
namespace Kestrum.FilteredLogger;

/// <summary>A format and its arguments, not yet put together. Up to three arguments need no array.</summary>
public readonly struct MessageArgs
{
    private const short InArray = short.MaxValue;

    public readonly string format;
    public readonly object? arg1;
    public readonly object? arg2;
    public readonly object? arg3;
    public readonly short argsCount;
    public readonly object?[]? parameters;

    public MessageArgs(string format, params ReadOnlySpan<object?> args)
    {
        this.format = format;
        if (args.Length > 3)
        {
            argsCount = InArray;
            parameters = args.ToArray();
            return;
        }

        argsCount = (short)args.Length;
        arg1 = args.Length > 0 ? args[0] : null;
        arg2 = args.Length > 1 ? args[1] : null;
        arg3 = args.Length > 2 ? args[2] : null;
    }

    /// <summary>
    /// Without arguments the format is returned unparsed, so a brace in it stays a brace.
    /// </summary>
    public string GetMessage() =>
        argsCount == 0 ? format : string.Format(CultureInfo.InvariantCulture, format, parameters ?? [arg1, arg2, arg3]);
}
