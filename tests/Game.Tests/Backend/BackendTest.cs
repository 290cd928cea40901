/*
 * Gives each backend test a game session with a local backend that serves a small folder. The
 * constructor writes the files, starts the game on a profile inside the same temporary folder and
 * then starts the backend. Requests run through the game's own HTTP client while the harness steps
 * the game until they finish.
 */
using Engine.Hosting;
using Engine.Net;
using Engine.Runtime;
using Engine.Testing;
using Simulation.Backend;

namespace Game.Tests.Backend;

/// <summary>A session whose backend serves a small folder, beside a file that it must not serve.</summary>
public abstract class BackendTest : IDisposable
{
    /// <summary>
    /// The .invalid domain is reserved and does not resolve, so an answer can come from the local
    /// backend alone.
    /// </summary>
    protected const string Host = "https://any.marvane.invalid";
    protected const int BigSize = 1_000_000;

    private readonly TemporaryFolder _root = new();

    protected BackendTest()
    {
        Write("secret.txt", "secret");
        Write("server/story/DAY01.json", """{"conversations":[]}""");
        Write("server/story/DAY02.json", """{"conversations":[]}""");
        Write("server/big.bin", new string('x', BigSize));
        Game = GameHarness.Start(new GameSetup { ProfileFolder = Path.Combine(_root.Path, "profile") });
        Backend = LocalBackend.Start(Path.Combine(_root.Path, "server"));
    }

    protected GameHarness Game { get; }

    protected LocalBackend Backend { get; }

    protected string Root => _root.Path;

    public void Dispose()
    {
        // The game goes first, since its profile lies in the folder that is deleted next.
        Game.Dispose();
        _root.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Takes a path relative to the root, creates missing folders and overwrites an existing file.
    /// </summary>
    protected void Write(string path, string text)
    {
        var file = new FileInfo(Path.Combine(Root, path));
        file.Directory?.Create();
        File.WriteAllText(file.FullName, text);
    }

    protected HttpResult Send(HttpRequest request) => Game.Finish(Http.SendAsync(request));

    /// <summary>From the host that serves this path.</summary>
    protected HttpResult Get(string path) => Send(HttpRequest.Get(path.Split('/').ElementAtOrDefault(1) switch
    {
        "story" => "https://story.marvane.invalid" + path,
        "marvane" => "https://content.marvane.invalid" + path,
        "remote-values" => "https://config.marvane.invalid" + path,
        _ => Host + path,
    }));

    protected (HttpResult Result, double Seconds) Timed(HttpRequest request)
    {
        var start = GameClock.RealNow;
        // The tuple is evaluated from left to right, so the clock is read after the request has
        // finished.
        return (Send(request), GameClock.RealNow - start);
    }
}
