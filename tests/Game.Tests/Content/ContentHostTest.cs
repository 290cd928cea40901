using Engine.Content;
using Engine.Hosting;
using Engine.Testing;
using Simulation;
using Simulation.Backend;

namespace Game.Tests.Content;

/// <summary>The game's services without any of its scenes, and a content host to publish small bundles on.</summary>
public abstract class ContentHostTest : IDisposable
{
    private readonly TemporaryFolder _profile = new();

    protected ContentHostTest()
    {
        Game = GameHarness.Start(WholeGame.Setup with { Scene = null, ProfileFolder = _profile.Path, RunsStartStages = false });
        Host = new Republisher(Game.Backend);
    }

    protected GameHarness Game { get; }

    protected Republisher Host { get; }

    public void Dispose()
    {
        Game.Step();
        Game.Dispose();
        _profile.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Lets the game learn of what was published.</summary>
    protected void Announce() => Game.Finish(ContentSystem.UpdateCatalogue().Task);

    protected int Logged(string part) => Game.Log.Count(line => line.Text.Contains(part, StringComparison.Ordinal));

    protected int Downloads(string bundle) => Game.Backend.Requests.Count(request => request.Contains($"/{bundle}.", StringComparison.Ordinal));
}
