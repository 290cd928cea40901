/*
 * Checks that preferences keep their values over restarts, crashes, damaged files and full disks.
 * The tests share one pattern: start a harness on the profile folder, set values, end or kill the
 * session, and read again in a new one. Restart(kill: true) stands for a crash, so what is read
 * afterwards was saved while the game ran. One test kills a real child process, which runs
 * WriteForEver on the same profile.
 */
using System.Diagnostics;
using System.Globalization;
using Engine.Hosting;
using Engine.Runtime;
using Engine.Storage;
using Engine.Testing;

namespace Engine.Tests.Storage;

/// <summary>
/// xUnit makes a new instance for each case, so each has its own empty profile folder.
/// </summary>
public sealed class PreferenceTests : IDisposable
{
    private readonly TemporaryFolder _profile = new();

    private string FilePath => Path.Combine(_profile.Path, "preferences", "preferences.json");

    public void Dispose() => _profile.Dispose();

    [Fact]
    public void A_key_keeps_its_type_and_exact_value_over_a_restart()
    {
        using var game = Start();
        Preferences.SetString("day", "nine");
        // The later call wins and changes the key's type. After it, asking for a float or a string
        // gives the caller's fallback, not a converted 9.
        Preferences.SetInt("day", 9);
        Preferences.SetFloat("whole", 2f);
        Preferences.SetFloat("third", 1f / 3f);
        // JSON has no number for infinity, so this value needs a form of its own in the file.
        Preferences.SetFloat("endless", float.NegativeInfinity);
        Preferences.SetString("a \"key\"\n", "12 مرحبا 😀\0");
        Preferences.SetInt("gone", 1);
        Preferences.DeleteKey("gone");

        game.Restart();

        Assert.Equal(
            (9, -1f, "other"), (Preferences.GetInt("day"), Preferences.GetFloat("day", -1f), Preferences.GetString("day", "other")));
        Assert.Equal((2f, -1), (Preferences.GetFloat("whole"), Preferences.GetInt("whole", -1)));
        Assert.Equal((1f / 3f, float.NegativeInfinity), (Preferences.GetFloat("third"), Preferences.GetFloat("endless")));
        Assert.Equal("12 مرحبا 😀\0", Preferences.GetString("a \"key\"\n"));
        Assert.False(Preferences.HasKey("gone"));
    }

    [Theory]
    [InlineData("nothing", 0)]
    [InlineData("a second", 2)]
    [InlineData("flush", 2)]
    [InlineData("pause", 2)]
    public void What_survives_a_crash_after(string moment, int expected)
    {
        using var game = Start();
        Preferences.SetInt("gems", 1);
        if (moment == "flush")
        {
            Preferences.Flush();
        }
        else if (moment == "pause")
        {
            game.Pause();
        }

        Preferences.SetInt("gems", 2);
        // One frame is too short for a save in the row "nothing", so 0 comes back. After a flush
        // or a pause the same single frame is enough for the newer 2, and otherwise 60 frames are.
        game.Step(moment == "a second" ? 60 : 1);
        game.Restart(kill: true);

        Assert.Equal(expected, Preferences.GetInt("gems"));
    }

    [Theory]
    [InlineData(0, "")]
    [InlineData(30, "")]
    [InlineData(0, "\0\0\0\0")]
    [InlineData(0, """{"ints":{"gems":"many"},"floats":{},"texts":{}}""")]
    [InlineData(0, "[]")]
    public void A_damaged_file_gives_way_to_the_last_good_one(int keptLetters, string garbage)
    {
        // Disposing the session saves the value, as nothing is flushed here.
        using (Start())
        {
            Preferences.SetInt("gems", 40);
        }

        // The rows leave an empty file, one cut after 30 letters, zero characters, a text where a
        // number belongs, and a list instead of an object. The last two are valid JSON, so parsing
        // alone doesn't find the damage.
        File.WriteAllText(FilePath, File.ReadAllText(FilePath)[..keptLetters] + garbage);
        using var game = Start();

        Assert.Equal(40, Preferences.GetInt("gems"));
        Assert.Single(game.Log, line => line.Text.EndsWith("is damaged; the last good one is used.", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(false, 40)]
    [InlineData(true, 0)]
    public void A_save_that_cant_be_opened_is_never_overwritten(bool norItsCopy, int playsWith)
    {
        using (Start())
        {
            Preferences.SetInt("gems", 40);
        }

        var holders = Directory.GetFiles(Path.Combine(_profile.Path, "preferences"))
            .Where(path => norItsCopy || path == FilePath)
            .Select(path => File.Open(path, FileMode.Open, FileAccess.Read, FileShare.None))
            .ToList();
        using var game = Start();
        Assert.Equal(playsWith, Preferences.GetInt("gems"));
        Assert.Equal(SaveTrouble.CantRead, Preferences.Store.Trouble);
        holders.ForEach(holder => holder.Dispose());
        // The file can be opened again by now, but this session never read it. Saving its 1 would
        // destroy the 40 that the restart must find.
        Preferences.SetInt("gems", 1);
        game.Wait(2);

        game.Restart();

        Assert.Equal(40, Preferences.GetInt("gems"));
    }

    [Fact]
    public void A_full_disk_is_reported_once_and_the_save_follows_when_there_is_room()
    {
        using var game = Start();
        Files.SimulateDiskFull = true;
        Preferences.SetInt("gems", 40);
        // Long enough for several attempts, of which only one may be reported.
        game.Wait(3);
        Assert.Contains("Disk full", Assert.Single(game.Errors).Text);

        Files.SimulateDiskFull = false;
        // Nothing is set again: the waiting change must be saved by itself, and the kill rules out
        // a save on leaving.
        game.Wait(1);
        game.Restart(kill: true);

        Assert.Equal(40, Preferences.GetInt("gems"));
    }

    [Fact]
    public void Reading_and_writing_the_same_value_allocate_nothing()
    {
        using var game = Start();
        FrameLoop.Register(FrameStep.Frame, () => Preferences.SetInt("gems", Preferences.GetInt("gems", 40)));
        // The first frame stores 40 as a new value. Waiting lets that save finish before
        // allocations are measured.
        game.Wait(2);

        Assert.Equal(0, game.AllocatedPerFrame());
    }

    [Fact]
    public void A_killed_process_loses_at_most_its_last_second_and_never_half_a_step()
    {
        // The profile is kept between rounds, so each child counts on from what the last one
        // saved.
        foreach (var frames in new[] { 75, 91, 108 })
        {
            string[] arguments = [typeof(PreferenceTests).Assembly.Location, nameof(WriteForEver), _profile.Path];
            using var child =
                Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!; // No shell is used.
            var written = Enumerable.Range(0, frames).Select(_ => child.StandardOutput.ReadLine()).ToArray();
            child.Kill();
            child.WaitForExit();

            using var game = Start();
            // Sixty frames are one second. Of 75 lines this is the sixteenth, so in the first
            // round at least 16 must be saved. A missing line puts the words into the parse, which
            // then throws.
            var aSecondAgo = int.Parse(written[^60] ?? "the child ended early", CultureInfo.InvariantCulture);
            Assert.InRange(Preferences.GetInt("gems"), aSecondAgo, int.MaxValue);
            // The child sets both values in the same frame, so a save that mixed two frames would
            // break the pair. The value may exceed the last line read, since the child runs on
            // until it is killed.
            Assert.Equal(-Preferences.GetInt("gems"), Preferences.GetInt("ledger"));
            Assert.DoesNotContain(game.Log, line => line.Kind == LogKind.Warning);
        }
    }

    /// <summary>The child process: changes two values in every frame, and never flushes.</summary>
    internal static void WriteForEver(string profile)
    {
        using var game = GameHarness.Start(new GameSetup { ProfileFolder = profile, RealTime = true });
        // Makes each save large, so that a kill has more chance to hit one half written.
        Preferences.SetString("history", new string('x', 500_000));
        // Ends after 3600 frames, so a child that nobody kills doesn't run on.
        for (var frame = 0; frame < 60 * 60; frame++)
        {
            var gems = Preferences.GetInt("gems") + 1;
            Preferences.SetInt("gems", gems);
            Preferences.SetInt("ledger", -gems);
            game.Step();
            Console.WriteLine(gems);
            if (frame % 15 == 0)
            {
                // Half of the promised second is the disk's, and a busy machine may need more. So that is counted in frames.
                BackgroundWork.WaitUntilIdle();
            }
        }
    }

    /// <summary>
    /// Uses the same folder each time, so a later session finds what an earlier one saved.
    /// </summary>
    private GameHarness Start() => GameHarness.Start(new GameSetup { ProfileFolder = _profile.Path });
}
