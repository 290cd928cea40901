/*
 * Answers whether an app is installed from a set that is loaded once, when the plugin is created,
 * and written back on each change. A launch intent exists just for packages in that set.
 */
using Engine.Hosting;
using Engine.Plugins;

namespace Simulation.Plugins;

/// <summary>Which apps the phone has. What the simulated store installs stays over a restart.</summary>
[PluginClass("android.content.pm.PackageManager")]
public sealed class SimulatedPackageManager : Plugin
{
    private const string InstalledApps = "installed-apps";

    /// <summary>
    /// With nothing stored, the phone starts with the game itself. A stored empty list is not null,
    /// so it stays empty.
    /// </summary>
    private readonly HashSet<string> _installed = [.. Phone.Memory.Read<List<string>>(InstalledApps) ?? [AppInfo.PackageId]];

    /// <summary>None for an app that is not installed.</summary>
    [Quiet]
    public SimulatedIntent? GetLaunchIntentForPackage(string? packageName) => packageName is not null && _installed.Contains(packageName)
        ? new("android.intent.action.MAIN", new SimulatedUri().FromParts("package", packageName, null))
        : null;

    public bool IsInstalled(string packageName) => _installed.Contains(packageName);

    public void SetInstalled(string packageName, bool isInstalled)
    {
        if (isInstalled)
        {
            _installed.Add(packageName);
        }
        else
        {
            _installed.Remove(packageName);
        }

        // The whole list is written, sorted, even when the call changed nothing, since adding and
        // removing tolerate repeats.
        Phone.Memory.Write(InstalledApps, _installed.Order().ToList());
        Journal.Write($"The phone has {(isInstalled ? "installed" : "removed")} {packageName}.");
    }
}
