using System.Reflection;
using Engine.Hosting;
using Engine.Runtime;
using Engine.Storage;
using Game;
using Simulation.Backend;

namespace Simulation;

/// <summary>The one place where the game is put together with all that stands in for the world outside.</summary>
public static class WholeGame
{
    public static IReadOnlyList<Assembly> Assemblies { get; } = [.. GameAssemblies.All, typeof(WholeGame).Assembly];

    /// <summary>What players, journeys and tests start from; each changes what it needs with <c>with</c>.</summary>
    public static GameSetup Setup { get; } = new()
    {
        Product = new ProductInfo("Marvane", "Kestrum", "com.kestrum.marvane", Version),
        Assemblies = Assemblies,
        DataFolder = BuiltContent.Nearest.Data,
        Scene = "boot",
        Prepare = Prepare,
    };

    private static string Version => typeof(WholeGame).Assembly.GetName().Version?.ToString(3) ?? "0.0.0";

    private static void Prepare()
    {
        // Made first, so that they are closed last and keep what anything else writes on its way out.
        _ = Preferences.Store;
        var backend = LocalBackend.Start(BuiltContent.Nearest.Server);
        if (Session.Find<GameSetup>() is { RealTime: true })
        {
            backend.WarmUp();
        }
    }
}
