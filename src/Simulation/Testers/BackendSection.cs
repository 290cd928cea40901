/*
 * Fills the tester panel with controls that set a fault on one route or on all of them, and shows
 * the faults in force and the latest requests. The fields are read when the button is pressed, so
 * choosing a route or fault changes nothing by itself.
 */
using Kestrum.TesterGui;
using Simulation.Backend;

namespace Simulation.Testers;

/// <summary>Sets the backend's faults, in the words of the journeys.</summary>
internal static class BackendSection
{
    private const int RequestsShown = 12;

    /// <summary>
    /// Each text goes to Fault.Parse as it stands, so a new one must be in a form that it
    /// understands.
    /// </summary>
    private static readonly string[] Faults =
        ["offline", "slow 3", "slow 15", "speed 100", "speed 1000", "stalled", "stalled-at-half", "broken", "404", "500", "none"];

    public static void Fill(IElementFactory section, LocalBackend backend)
    {
        var route = section.AddDropdownField("Route", null, [LocalBackend.AllRoutes, .. backend.RouteNames]);
        var fault = section.AddDropdownField("Fault", null, [.. Faults]);
        var only = section.AddTextField("Only for file");
        // A blank or whitespace-only file name becomes null, so the fault is not tied to a file.
        section.AddButton("Set the fault", () =>
            backend.Set(route.Value, Fault.Parse(fault.Value), only.Value.Trim() is { Length: > 0 } file ? file : null));
        section.AddButton("Clear all faults", backend.ClearFaults);
        section.AddLiveLabel(() => string.Join('\n', backend.Faults.DefaultIfEmpty("No fault is set.")));
        section.AddSubFactory("Latest requests").AddLiveLabel(() => backend.Requests.Newest(RequestsShown, whenEmpty: "None yet."));
    }
}
