using Engine.Plugins;
using Engine.Runtime;
using Engine.Testing;
using Kestrum;
using Kestrum.Firebase;
using Kestrum.WebConfigurator;
using Simulation;
using Simulation.Backend;

namespace Game.Tests.RemoteConfig;

/// <summary>The framework's services with their SDKs and the backend, without a scene, on a profile that outlasts restarts.</summary>
internal sealed class ServicesRun : IDisposable
{
    private readonly TemporaryFolder _profile = new();
    private readonly string? _patch;
    private Action? _arrange;

    /// <param name="patch">In force from the first line of the start that the test sees, which is then the second.</param>
    /// <param name="arrange">Runs before the services start.</param>
    public ServicesRun(string? patch = null, Action? arrange = null)
    {
        _patch = patch;
        _arrange = patch is null ? arrange : null;
        Game = GameHarness.Start((WholeGame.Setup with { Scene = null, ProfileFolder = _profile.Path }).Then(Prepare));
        if (patch is not null)
        {
            Settle();
            Restart(arrange);
        }
    }

    public static LocalBackend Server => Assert.IsType<LocalBackend>(Session.Find<LocalBackend>());

    public static IFirebaseRemoteConfigService Values => Service<IFirebaseRemoteConfigService>();

    public static WebConfiguratorService Diffs => Service<WebConfiguratorService>();

    public static PluginSwitches Fetching => PluginHost.FindSwitches("FirebaseRemoteConfigWrapper.fetch");

    public GameHarness Game { get; }

    public static T Service<T>() where T : class => Assert.IsAssignableFrom<T>(Core.GetService<T>());

    public static string? Setting(string path) => Core.Config.GetProperty(path)?.Value;

    /// <summary>Long enough for all that answers at once.</summary>
    public ServicesRun Settle()
    {
        Game.Wait(1);
        return this;
    }

    public void Restart(Action? arrange = null)
    {
        _arrange = arrange;
        Game.Restart();
    }

    public int Journalled(string part) => Game.Journal.Count(line => line.Contains(part, StringComparison.Ordinal));

    public int Logged(string part) => Game.Log.Count(line => line.Text.Contains(part, StringComparison.Ordinal));

    public void Dispose()
    {
        Game.Dispose();
        _profile.Dispose();
    }

    private void Prepare()
    {
        if (_patch is not null)
        {
            Server.RemoteValues.Set("CORE_CONFIG_DIFF", _patch);
        }

        _arrange?.Invoke();
    }
}
