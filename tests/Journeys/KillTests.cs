/*
 * Kills the program again and again on one profile and one cloud folder, by turns during a restore
 * and during a push, and reads what each side holds afterwards. Saves carry numbers:
 * PlayAndKillAsync returns the number that was on its way, while ReadDevice and ReadCloud collect
 * the probe keys from which NumberOf derives the number stored. Those numbers are compared with
 * each other and with the ones left by the previous kill, so the runs depend on their order.
 */
using System.Globalization;
using System.Text.Json;
using Engine.Testing;
using Rig.Accounts;

namespace Journeys;

/// <summary>
/// The real program, killed during its pushes and restores. MARVANE_KILLS=200 makes it the long test, of which several can run at once.
/// </summary>
public sealed class KillTests : IDisposable
{
    /// <summary>
    /// 128 + 9, the exit code of a process ended by SIGKILL.
    /// </summary>
    private const int KilledCode = 137;

    private static readonly TimeSpan LongestRebuilding = TimeSpan.FromSeconds(20);

    /// <summary>
    /// Two by default, which gives one restore and one push.
    /// </summary>
    private static readonly int Kills = int.Parse(Environment.GetEnvironmentVariable("MARVANE_KILLS") ?? "2", CultureInfo.InvariantCulture);

    private readonly TemporaryFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public async Task Device_and_cloud_each_hold_one_whole_save_and_neither_goes_back()
    {
        // The numbers found after the previous kill; they start at zero so that the first run
        // passes with any save.
        var before = (Device: 0, Cloud: 0);
        foreach (var kill in Enumerable.Range(1, Kills))
        {
            // The first run has to leave a save on both sides.
            var during = kill % 2 == 1 ? "restore" : "push";
            var begun = await PlayAndKillAsync(kill, during);
            var device = NumberOf(ReadDevice());
            var cloud = NumberOf(ReadCloud());
            Console.WriteLine(FormattableString.Invariant($"kill {kill} in {during}: device {device - begun}, cloud {cloud - begun}"));

            Assert.True(device >= before.Device && cloud >= before.Cloud, "A save has gone back.");
            // A start that had taken up the older of the two saves could number its next one no
            // higher than the newer.
            Assert.True(begun > Math.Max(before.Device, before.Cloud), "The start has not taken up the newer save.");
            // The save on its way may be lost, but the one before it had ended: with 7 begun, the
            // cloud may hold 6 or 7 and not 5.
            Assert.True(cloud >= begun - 1, "A push that had ended is lost.");
            before = (device, cloud);
        }
    }

    /// <summary>Fails unless the probe keys are exactly those of one save.</summary>
    private static int NumberOf(Dictionary<string, int> probes)
    {
        // Each probe of a save holds that save's number, so a mixture of two saves shows two
        // values and fails, as does having no probes at all.
        var number = Assert.Single(probes.Values.Distinct());
        // Equal values are not enough: a key that is missing, or left over from another save,
        // shows only in the names.
        Assert.Equal(Churn.KeysOf(number).Order(), probes.Keys.Order());
        return number;
    }

    private static bool IsProbe(string? key) => key?.StartsWith(Churn.Probe, StringComparison.Ordinal) == true;

    /// <returns>The number of the save that was on its way.</returns>
    private async Task<int> PlayAndKillAsync(int kill, string during)
    {
        // A folder for each kill, so that marks from an earlier run cannot end the wait too soon.
        var marks = Directory.CreateDirectory(PathOf(FormattableString.Invariant($"marks-{kill}")));
        // Rewritten for each run. Only the first chooses a day; later ones leave that line blank
        // and go on from what the last kill left in the profile and the cloud.
        File.WriteAllLines(PathOf("churn.journey"),
        [
            kill == 1 ? "start at day 3" : "",
            "give this device an account",
            FormattableString.Invariant($"move device clock by {kill} hours"),
            $"push and restore 20 times noting each in \"{marks.FullName}\"",
        ]);
        using var game = new GameProcess(
            AppContext.BaseDirectory,
            ["--offscreen", "--profile", PathOf("device"), "--cloud", PathOf("cloud"), "--journey", PathOf("churn.journey")]);
        var ended = game.EndAsync();
        FileInfo? mark = null;
        // The condition also keeps the mark it finds. If the program ends first the mark can stay
        // null, which the assertion after the kill reports with the output.
        SpinWait.SpinUntil(() => ended.IsCompleted || (mark = marks.GetFiles(during + " *").FirstOrDefault()) is not null);

        if (mark is not null && during is "restore")
        {
            // The rebuilding begins before the restored keys are written, and no kill before that could do harm.
            using var preferences = new FileSystemWatcher(PathOf("device/preferences"));
            // Blocks until something in the folder changes. A timeout is not an error here: the
            // kill then simply follows.
            preferences.WaitForChanged(WatcherChangeTypes.All, LongestRebuilding);
        }

        // Up to a second: within the write or the transfer, or in what follows them.
        await Task.Delay(TimeSpan.FromMilliseconds(Math.Pow(1000, Random.Shared.NextDouble()) - 1));
        // The delay before this is 1000 to a random power between 0 and 1, less 1, in
        // milliseconds. A power of 0.5 gives about 31, so half of the kills fall within the first
        // 31 ms and the rest spread out to a second.
        game.Kill();
        var (code, output) = await ended;
        Assert.True(code == KilledCode && mark is not null, output);
        // A mark is named after the step and the save, so \"restore 12\" gives 12.
        return int.Parse(mark.Name.Split(' ')[1], CultureInfo.InvariantCulture);
    }

    private Dictionary<string, int> ReadDevice()
    {
        using var file = JsonDocument.Parse(File.ReadAllText(PathOf("device/preferences/preferences.json")));
        var probes = file.RootElement.GetProperty("ints").EnumerateObject()
            .Where(pair => IsProbe(pair.Name))
            .ToDictionary(pair => pair.Name, pair => pair.Value.GetInt32());
        var list = file.RootElement.GetProperty("texts").GetProperty("__TRACKED_KEYS__").GetString();
        var tracked = JsonSerializer.Deserialize<string[]>(list ?? "") ?? [];
        // The device keeps its values and the list of tracked keys separately, and a kill between
        // writing the two would leave them at odds.
        Assert.Equal(probes.Keys.Order(), tracked.Where(IsProbe).Order());
        return probes;
    }

    private Dictionary<string, int> ReadCloud()
    {
        using var file = JsonDocument.Parse(File.ReadAllText(PathOf("cloud/saved-games/game_playerprefs.json")));
        // The cloud file holds a list of key and text pairs in which the type precedes the value:
        // \"int:12\" is read as 12 once the prefix is cut off.
        return file.RootElement.GetProperty("data").EnumerateArray()
            .Select(item => (Key: item.GetProperty("key").GetString() ?? "", Value: item.GetProperty("val").GetString() ?? ""))
            .Where(item => IsProbe(item.Key))
            .ToDictionary(item => item.Key, item => int.Parse(item.Value["int:".Length..], CultureInfo.InvariantCulture));
    }

    private string PathOf(string name) => Path.Combine(_folder.Path, name);
}
