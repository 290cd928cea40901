using Engine.Hosting;
using Engine.Plugins;

namespace Simulation.Plugins;

/// <summary>The game's own screen on the phone. What it starts shows in the journal and nowhere else.</summary>
[PluginClass("com.vantry.player.VantryPlayer")]
public sealed class SimulatedActivity : Plugin
{
    private const string NextIntent = "next-intent";

    private readonly Dictionary<string, string?>? _extras = Phone.Memory.Read<Dictionary<string, string?>>(NextIntent);

    public SimulatedActivity() => Phone.Memory.Delete(NextIntent);

    [Quiet]
    public SimulatedActivity CurrentActivity => this;

    /// <summary>The next start of the game, and only that, has these extras.</summary>
    public static void LaunchNextWith(Dictionary<string, string?> extras) => Phone.Memory.Write(NextIntent, extras);

    /// <summary>None after an ordinary start.</summary>
    public IReadOnlyDictionary<string, string?>? GetIntentExtras() => _extras;

    public string GetPackageName() => AppInfo.PackageId;

    [Quiet]
    public SimulatedPackageManager GetPackageManager() => PluginHost.Simulated<SimulatedPackageManager>();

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
