using Engine.Content;
using Engine.Testing;
using Rig.Backend;
using Simulation;
using Simulation.Backend;

namespace Game.Tests.Content;

/// <summary>The game's services without any of its scenes, and a content host to publish small bundles on.</summary>
public abstract class ContentHostTest : IDisposable
{
    private readonly TemporaryFolder _profile = new();
    private GameHarness? _game;

    protected GameHarness Game => _game ?? throw new InvalidOperationException("The test has not called Start.");

    protected Republisher Host => field ??= new Republisher(Game.Backend);

    public void Dispose()
    {
        _game?.Dispose();
        _profile.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Each test's first line. In a constructor, xunit would wait for ever for continuations that only a frame can run.</summary>
    protected virtual void Start() =>
        _game = GameHarness.Start(WholeGame.Setup with { Scene = null, ProfileFolder = _profile.Path, RunsStartStages = false });

    /// <summary>Lets the game learn of what was published.</summary>
    protected void Announce() => Game.Finish(ContentSystem.UpdateCatalogue().Task);

    protected int Logged(string part) => Game.Log.Count(line => line.Text.Contains(part, StringComparison.Ordinal));

    protected int Downloads(string bundle) =>
        Game.Backend.Requests.Count(request => request.Contains($"/{bundle}.", StringComparison.Ordinal));
}
