/*
 * Runs the built game as a process of its own and judges it by its exit code, its output and the
 * logs in its profile folder. xUnit makes a new instance for each case, so each starts on an empty
 * temporary profile that Dispose removes afterwards. Tests that need a running game wait for
 * logs/game.log to appear before they act on it. Signals go through sh and kill, so those tests
 * need a Unix-like system.
 */
using System.Diagnostics;
using Engine.Testing;
using Simulation;

namespace Journeys;

public sealed class ProgramTests : IDisposable
{
    private readonly TemporaryFolder _profile = new();

    public void Dispose() => _profile.Dispose();

    [Theory]
    [InlineData("--help", 0, "--journey FILE")]
    [InlineData("--fullscreen", 2, "There is no option \"--fullscreen\".")]
    [InlineData("--window huge", 2, "a size like 450x975")]
    [InlineData("--scene", 2, "needs a value")]
    [InlineData("--profile ", 2, "needs a value")]
    [InlineData("--profile --offscreen", 2, "needs a value")]
    [InlineData("--profile README.md", 2, "The folder \"README.md\" can't be made.")]
    [InlineData("--journey nowhere.journey", 2, "There is no journey")]
    [InlineData("--offscreen --journey tests/Journeys/start.journey", 0, "The journey start went well.")]
    [InlineData("--offscreen --journey README.md", 1, "README.md(")]
    [InlineData("--offscreen --scene nowhere", 1, "There is no scene \"nowhere\"")]
    [InlineData("--scene gallery", 1, "There is no desktop to open a window on")]
    [InlineData("--offscreen --scene gallery", 1, "The game needs OpenGL 3.3", "MESA_GL_VERSION_OVERRIDE")]
    public async Task What_cant_be_done_ends_in_a_sentence(string arguments, int code, string sentence, string? oldDriver = null)
    {
        // The test's own profile goes first, so the cases about --profile pass that option a
        // second time. Split keeps empty pieces: "--profile " becomes the option and an empty
        // value, not the option alone. MESA_GL_VERSION_OVERRIDE with 2.1 makes Mesa report a
        // version below the 3.3 that the sentence asks for.
        using var game = new GameProcess(
            AppContext.BaseDirectory, ["--profile", _profile.Path, .. arguments.Split(' ')], oldDriver is null ? [] : [(oldDriver, "2.1")]);

        var end = await game.EndAsync();

        Assert.Contains(sentence, end.Output);
        // A .NET stack trace has lines that begin this way, so a crash fails here even if its
        // message holds the right sentence.
        Assert.DoesNotContain("   at ", end.Output);
        Assert.DoesNotContain("error:", end.Output);
        Assert.Equal(code, end.Code);
    }

    [Fact]
    public async Task A_second_copy_on_a_profile_says_so_and_ends_until_the_first_is_killed()
    {
        string[] arguments = ["--offscreen", "--scene", "gallery", "--profile", _profile.Path];
        var logs = Path.Combine(_profile.Path, "logs");
        using var first = new GameProcess(AppContext.BaseDirectory, arguments);
        // The log shows that the first copy has got hold of the profile. Without this wait the
        // second could start sooner and be the one that runs.
        Assert.True(SpinWait.SpinUntil(() => File.Exists(Path.Combine(logs, "game.log")), TimeSpan.FromMinutes(1)));

        using var second = new GameProcess(AppContext.BaseDirectory, [.. arguments, "--first-picture"]);
        var refused = await second.EndAsync();
        Assert.Equal(1, refused.Code);
        Assert.StartsWith("The game is already running", refused.Output);
        // A refused copy must leave the logs of the running one as they are, with no older log set
        // aside.
        Assert.False(File.Exists(Path.Combine(logs, "game.previous.log")));

        // KILL can't be caught, so the first copy gets no chance to tidy up, and the third must
        // start on whatever it left behind. The end of the first is awaited, or the third could
        // still meet it alive.
        using var kill = Process.Start("sh", ["-c", $"kill -KILL {first.Id}"]);
        await first.EndAsync();
        using var third = new GameProcess(AppContext.BaseDirectory, [.. arguments, "--first-picture"]);
        Assert.Equal(0, (await third.EndAsync()).Code);
    }

    [Fact]
    public Task A_signal_quits_in_good_order() => StartAndQuitAsync(AppContext.BaseDirectory);

    [Fact]
    public async Task A_copy_needs_its_content_beside_it_and_no_test_rig()
    {
        using var copy = new TemporaryFolder();
        Copy(AppContext.BaseDirectory, copy.Path);
        File.Delete(Path.Combine(copy.Path, "Rig.dll"));
        File.Delete(Path.Combine(copy.Path, "Engine.Testing.dll"));
        var content = Path.Combine(copy.Path, "content");

        // The block ends this process before the content is linked in, so the next start is the
        // only one to see it.
        using (var bare = new GameProcess(copy.Path, ["--offscreen", "--profile", _profile.Path]))
        {
            var end = await bare.EndAsync();
            Assert.Equal(1, end.Code);
            // Equal, not Contains: beside this sentence nothing else may be printed.
            Assert.Equal($"The game's content is missing: \"{content}\" should hold the folders data and server.", end.Output.Trim());
        }

        Directory.CreateSymbolicLink(content, BuiltContent.Nearest.Folder);
        await StartAndQuitAsync(copy.Path);
    }

    /// <summary>Without the start profiles: games that other tests start replace them meanwhile.</summary>
    private static void Copy(string from, string to)
    {
        foreach (var file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories).Where(file => !file.Contains(".profile")))
        {
            // The path relative to the source keeps subfolders in place. File.Copy makes no
            // folders, so the parent is created first.
            var target = new FileInfo(Path.Combine(to, Path.GetRelativePath(from, file)));
            target.Directory?.Create();
            File.Copy(file, target.FullName);
        }
    }

    private async Task StartAndQuitAsync(string folder)
    {
        var log = Path.Combine(_profile.Path, "logs", "game.log");
        using var game = new GameProcess(folder, ["--offscreen", "--scene", "gallery", "--profile", _profile.Path]);
        // A signal sent before the game has started up would test the runtime's handling of it,
        // not the game's.
        Assert.True(SpinWait.SpinUntil(() => File.Exists(log), TimeSpan.FromMinutes(1)));

        using var kill = Process.Start("sh", ["-c", $"kill -TERM {game.Id}"]);
        var end = await game.EndAsync();

        // The output is the assertion's message, so a failed run shows what the game said.
        Assert.True(end.Code == 0, end.Output);
        Assert.Contains("The game quits.", File.ReadAllText(log));
    }
}
