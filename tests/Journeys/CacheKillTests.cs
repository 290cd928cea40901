/*
 * Kills the program twice on one profile and inspects the download cache each time. The first run
 * meets a backend that stalls halfway, which leaves drafts behind; the second downloads normally
 * and is killed once several files are described. After that the old drafts must be gone, and each
 * cached file must match one that the server folder holds.
 */
using System.Text.Json.Nodes;
using Engine.Testing;

namespace Journeys;

/// <summary>The real program, killed while the files of house ads arrive.</summary>
public sealed class CacheKillTests : IDisposable
{
    /// <summary>
    /// 128 + 9, the exit code of a process ended by SIGKILL.
    /// </summary>
    private const int KilledCode = 137;

    private readonly TemporaryFolder _folder = new();

    private string Cache => Path.Combine(_folder.Path, "device", "files", "Temp");

    public void Dispose() => _folder.Dispose();

    [Fact]
    public async Task A_cached_file_is_whole_or_absent_and_the_next_start_clears_the_drafts_away()
    {
        await PlayAndKillAsync("start at day 4\nbackend promo-files stalled-at-half", when: () => Files("*.part").Length > 0);
        var drafts = Files("*.part");
        Assert.NotEmpty(drafts);
        // A description must not exist while its file is still a draft.
        Assert.Empty(Files("*.meta"));

        // Three files are on their way at a time, each at another step.
        await PlayAndKillAsync("", when: () => Files("*.meta").Length >= 4);

        Assert.DoesNotContain(drafts, File.Exists);
        var served = Directory.GetFiles(Path.Combine(ProjectFolders.Content, "server", "promo"), "*", SearchOption.AllDirectories);
        // A description can be there without its file, which counts as absent; only files that
        // exist are compared.
        var cached = Files("*.meta").Select(FileOf).Where(File.Exists).ToList();
        Assert.NotEmpty(cached);
        Assert.All(cached, file => Assert.Contains(served, whole => File.ReadAllBytes(whole).SequenceEqual(File.ReadAllBytes(file))));
    }

    /// <summary>
    /// Swaps the .meta ending for the one recorded inside: a.meta holding \".png\" leads to a.png.
    /// </summary>
    private static string FileOf(string meta) =>
        Path.ChangeExtension(meta, null) + (string?)JsonNode.Parse(File.ReadAllText(meta))?["fileExtension"];

    /// <summary>
    /// Polled from the moment the program starts, when the cache folder may not exist yet.
    /// </summary>
    private string[] Files(string pattern) => Directory.Exists(Cache) ? Directory.GetFiles(Cache, pattern) : [];

    private async Task PlayAndKillAsync(string beginning, Func<bool> when)
    {
        var journey = Path.Combine(_folder.Path, "fetch.journey");
        File.WriteAllText(journey, $"{beginning}\nreach home\nwait 50\n");
        using var game = new GameProcess(
            AppContext.BaseDirectory, ["--offscreen", "--profile", Path.Combine(_folder.Path, "device"), "--journey", journey]);
        var ended = game.EndAsync();
        // Also stops when the program ends by itself. Its exit code then differs from the killed
        // one, and the assertion below fails with the program's output.
        SpinWait.SpinUntil(() => ended.IsCompleted || when());
        game.Kill();
        var (code, output) = await ended;
        Assert.True(code == KilledCode, output);
    }
}
