using Engine.Hosting;
using Engine.Plugins;

namespace Simulation.Plugins;

/// <summary>The game's own screen on the phone. What it starts shows in the journal and nowhere else.</summary>
[PluginClass("com.vantry.player.VantryPlayer")]
public sealed class SimulatedActivity : Plugin
{
    public SimulatedActivity CurrentActivity => this;

    public string GetPackageName() => AppInfo.PackageId;

    public SimulatedWindow GetWindow() => new();

    public void StartActivity(SimulatedIntent intent) => Journal.Write($"The system opens {intent.Action} for {intent.Data.Text}.");
}

[PluginClass("android.content.Intent")]
public sealed class SimulatedIntent(string action, SimulatedUri data) : Plugin
{
    public string Action => action;

    public SimulatedUri Data => data;
}

[PluginClass("android.net.Uri")]
public sealed class SimulatedUri : Plugin
{
    public string Text { get; private init; } = "";

    public SimulatedUri FromParts(string scheme, string part, string? fragment) =>
        new() { Text = $"{scheme}:{part}{(fragment is null ? "" : "#" + fragment)}" };
}
