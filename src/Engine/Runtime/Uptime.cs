using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine.Runtime;

/// <summary>The machine's own count of time: nobody can set it, and it goes on while the machine sleeps. Any thread.</summary>
internal static class Uptime
{
    private const int BootTimeClock = 7;

    // On Linux the stopwatch stands still during sleep.
    public static double Seconds => OperatingSystem.IsLinux() && ReadClock(BootTimeClock, out var time) == 0
        ? time.Seconds + (time.Nanoseconds / 1e9)
        : (double)Stopwatch.GetTimestamp() / Stopwatch.Frequency;

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int ReadClock(int clock, out Reading time);

    private readonly record struct Reading(nint Seconds, nint Nanoseconds);
}
