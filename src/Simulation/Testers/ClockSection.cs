/*
 * Lets a tester shift the device's clock in steps and compare it with the servers' time. All
 * buttons change the one GameClock.DeviceOffset, and the label shows both clocks as they move
 * apart.
 */
using Engine.Runtime;
using Kestrum.TesterGui;
using static System.FormattableString;

namespace Simulation.Testers;

/// <summary>Sets the device's clock as a cheating player would. The servers keep their own time.</summary>
internal static class ClockSection
{
    private static readonly (string Name, TimeSpan Span)[] Steps =
        [("5 min", TimeSpan.FromMinutes(5)), ("1 hour", TimeSpan.FromHours(1)), ("1 day", TimeSpan.FromDays(1))];

    public static void Fill(IElementFactory section)
    {
        section.AddLiveLabel(() =>
            Invariant($"Device {GameClock.DeviceUtc:yyyy-MM-dd HH:mm} UTC\nServers {GameClock.SteadyUtc:yyyy-MM-dd HH:mm} UTC"));
        foreach (var (name, span) in Steps)
        {
            var row = section.AddRow();
            // Steps add up: "+ 1 day" and then "- 1 hour" leaves the device 23 hours further ahead
            // than before.
            row.AddButton($"- {name}", () => GameClock.DeviceOffset -= span);
            row.AddButton($"+ {name}", () => GameClock.DeviceOffset += span);
        }

        section.AddButton("Set it right", () => GameClock.DeviceOffset = TimeSpan.Zero);
    }
}
