using System.ComponentModel;
using System.Diagnostics;

namespace Engine.Hosting;

/// <summary>Hands web and mail addresses to the player's own programs. Servers' data reaches it, so it opens nothing else.</summary>
public static class Opener
{
    /// <summary>The addresses that were accepted. In tests and journeys this is all that happens to them.</summary>
    public static IReadOnlyList<string> Opened => Session.State<State>().Opened;

    /// <summary>Shows an address whose host ends in ".invalid": it lives inside this process, and no browser would find it.</summary>
    public static Action<Uri>? OwnPages
    {
        get => Session.State<State>().OwnPages;
        set => Session.State<State>().OwnPages = value;
    }

    /// <summary>Is offered every address first, and says whether an app inside this process has taken it: a store, a deep link.</summary>
    public static Func<Uri, bool>? AppLinks
    {
        get => Session.State<State>().AppLinks;
        set => Session.State<State>().AppLinks = value;
    }

    /// <summary>False, with a warning, for anything but an absolute http, https or mailto address, or when no program takes it.</summary>
    public static bool Open(string? address)
    {
        var state = Session.State<State>();
        if (Uri.TryCreate(address, UriKind.Absolute, out var target) && state.AppLinks?.Invoke(target) == true)
        {
            state.Opened.Add(target.AbsoluteUri);
            return true;
        }

        if (target is not { Scheme: "http" or "https" or "mailto" })
        {
            EngineLog.Warning("An address was not opened: only http, https and mailto addresses are.");
            return false;
        }

        state.Opened.Add(target.AbsoluteUri);
        if (target.Host.EndsWith(".invalid", StringComparison.Ordinal) && state.OwnPages is { } show)
        {
            show(target);
            return true;
        }

        return !state.ReachesDesktop || Launch(target.AbsoluteUri);
    }

    internal static void ReachDesktop() => Session.State<State>().ReachesDesktop = true;

    private static bool Launch(string address)
    {
        var start = OperatingSystem.IsWindows()
            ? new ProcessStartInfo("rundll32.exe", ["url.dll,FileProtocolHandler", address])
            : new ProcessStartInfo(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [address]);
        try
        {
            Process.Start(start)?.Dispose();
            return true;
        }
        catch (Win32Exception failure)
        {
            EngineLog.Warning($"An address was not opened, since {start.FileName} could not be started: {failure.Message}");
            return false;
        }
    }

    private sealed class State
    {
        public bool ReachesDesktop { get; set; }

        public Action<Uri>? OwnPages { get; set; }

        public Func<Uri, bool>? AppLinks { get; set; }

        public List<string> Opened { get; } = [];
    }
}
