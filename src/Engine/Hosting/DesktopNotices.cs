using System.ComponentModel;
using System.Diagnostics;
using System.Security;

namespace Engine.Hosting;

/// <summary>
/// Shows a notice through the desktop's notification service. It waits on a timer of its own, since a minimised game runs no frames.
/// </summary>
public static class DesktopNotices
{
    private const double NapSeconds = 10;

    private static readonly TimeSpan LongestDelay = TimeSpan.FromDays(30);

    /// <summary>False when it was called off, when no service took it, and always in tests and journeys.</summary>
    public static Task<bool> ShowAfterAsync(TimeSpan delay, string title, string text, CancellationToken cancel)
    {
        var isPossible = Session.State<State>().ReachesDesktop && OperatingSystem.IsLinux() && delay < LongestDelay;
        return isPossible ? CallAfterAsync(delay, CallOf(AppInfo.Product, title, text), cancel) : Task.FromResult(false);
    }

    internal static void ReachDesktop() => Session.State<State>().ReachesDesktop = true;

    /// <summary>Servers' texts reach it: each is one quoted value, and the body's markup is escaped.</summary>
    internal static ProcessStartInfo CallOf(string product, string title, string text) => new("gdbus",
    [
        "call", "--session", "--timeout", "5", "--dest", "org.freedesktop.Notifications", "--object-path", "/org/freedesktop/Notifications",
        "--method", "org.freedesktop.Notifications.Notify", "--",
        Quoted(product), "uint32 0", "''", Quoted(title), Quoted(SecurityElement.Escape(text)), "@as []", "@a{sv} {}", "int32 -1",
    ])
    {
        RedirectStandardOutput = true,
        RedirectStandardError = true,
    };

    private static string Quoted(string text) => $"'{text.Replace(@"\", @"\\").Replace("'", @"\'").Replace("\0", "")}'";

    private static async Task<bool> CallAfterAsync(TimeSpan delay, ProcessStartInfo call, CancellationToken cancel)
    {
        try
        {
            await SleepAsync(delay, cancel).ConfigureAwait(false);
            using var process = Process.Start(call);
            if (process is null)
            {
                return false;
            }

            await process.WaitForExitAsync(CancellationToken.None).ConfigureAwait(false);
            return process.ExitCode == 0;
        }
        catch (Exception failure) when (failure is OperationCanceledException or Win32Exception)
        {
            return false;
        }
    }

    private static async Task SleepAsync(TimeSpan delay, CancellationToken cancel)
    {
        // The standard library's delays stand still while the computer sleeps, so none may be long.
        var due = Uptime.Seconds + delay.TotalSeconds;
        while (due - Uptime.Seconds is > 0 and var left)
        {
            await Task.Delay(TimeSpan.FromSeconds(Math.Min(left, NapSeconds)), cancel).ConfigureAwait(false);
        }
    }

    private sealed class State
    {
        public bool ReachesDesktop { get; set; }
    }
}
