using System.Runtime.CompilerServices;

namespace Kestrum.Sdks;

/// <summary>Lines of the form "Class :: Method :: message", as attribution and the social network write them.</summary>
internal static class ModuleLog
{
    public static void Info(object writer, string? message = null, [CallerMemberName] string method = "") =>
        Log.Info(Line(writer, method, message));

    public static void Warning(object writer, string message, [CallerMemberName] string method = "") =>
        Log.Warning(Line(writer, method, message));

    public static void Error(object writer, string message, [CallerMemberName] string method = "") =>
        Log.Error(Line(writer, method, message));

    private static string Line(object writer, string method, string? message) =>
        message is null ? $"{writer.GetType().Name} :: {method}" : $"{writer.GetType().Name} :: {method} :: {message}";
}
