using System.Diagnostics;
using Engine.Testing;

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
    [InlineData("--offscreen --scene nowhere", 1, "There is no scene \"nowhere\"")]
    [InlineData("--scene gallery", 1, "There is no desktop to open a window on")]
    [InlineData("--offscreen --scene gallery", 1, "The game needs OpenGL 3.3", "MESA_GL_VERSION_OVERRIDE")]
    public async Task What_cant_be_done_ends_in_a_sentence(string arguments, int code, string sentence, string? oldDriver = null)
    {
        using var game =
            new GameProcess(["--profile", _profile.Path, .. arguments.Split(' ')], oldDriver is null ? [] : [(oldDriver, "2.1")]);

        var end = await game.EndAsync();

        Assert.Contains(sentence, end.Output);
        Assert.DoesNotContain("   at ", end.Output);
        Assert.DoesNotContain("error:", end.Output);
        Assert.Equal(code, end.Code);
    }

    [Fact]
    public async Task A_signal_quits_in_good_order()
    {
        var log = Path.Combine(_profile.Path, "logs", "game.log");
        using var game = new GameProcess(["--offscreen", "--scene", "gallery", "--profile", _profile.Path]);
        Assert.True(SpinWait.SpinUntil(() => File.Exists(log), TimeSpan.FromMinutes(1)));

        using var kill = Process.Start("sh", ["-c", $"kill -TERM {game.Id}"]);
        var end = await game.EndAsync();

        Assert.True(end.Code == 0, end.Output);
        Assert.Contains("The game quits.", File.ReadAllText(log));
    }
}
