using System.Runtime.CompilerServices;

namespace Game.Analytics;

// Stand-in
/// <summary>Nothing is sent anywhere: each report becomes one log line, with its operation and arguments.</summary>
internal static class Reports
{
    public static void Note(object?[] arguments, [CallerMemberName] string operation = "") =>
        EngineLog.Info($"[Analytics] {operation}({string.Join(", ", arguments)})");
}
