/*
 * Checks the building blocks of a download one at a time: which bundle a day belongs to, how a 404
 * is recognised, the size and internet checks, the gate that admits one download at a time, and
 * the list of pending labels. Tests that need the simulated game call Start first; the mapping and
 * the 404 tests work on plain objects.
 */
using Engine.Content;
using Engine.Net;
using Engine.Storage;
using Game.Content.Downloads;
using Rig.Backend;
using Simulation.Backend;

namespace Game.Tests.Content;

public sealed class DownloadHelperTests : ContentHostTest
{
    /// <summary>
    /// The tests write this key directly to plant a messy list, and delete it to see whether a
    /// later call writes it again.
    /// </summary>
    private const string PendingKey = "PendingDownloads.TrackedLabels";

    [Theory]
    [InlineData(0, null)]
    [InlineData(1, "early")]
    [InlineData(5, "early")]
    [InlineData(6, "late")]
    [InlineData(10, null)]
    public void A_day_belongs_to_the_first_range_that_holds_it(int day, string? id)
    {
        // The ranges overlap on 4 and 5, so day 5 shows that the earlier entry wins. Day 6 is only
        // in the second range, and 0 and 10 lie in neither.
        var map = new AddressablesConfig { addressableBundles = [new() { id = "early", minLevel = 1, maxLevel = 5 },
            new() { id = "late", minLevel = 4, maxLevel = 9 }] };
        Assert.Equal(id, map.GetBundleForLevel(day)?.id);
    }

    [Fact]
    public void A_404_is_found_among_several_failures_and_down_to_the_sixteenth()
    {
        static Exception Answer(int status) =>
            new ContentDownloadException("day", new HttpResult(HttpOutcome.StatusError) { Status = status });
        // Wrapped(n) buries the 404 under n other exceptions, which makes it number n + 1 in the
        // chain: Wrapped(15) puts it sixteenth and it is found, Wrapped(16) seventeenth and it is
        // not.
        static Exception Wrapped(int times) => times == 0 ? Answer(404) : new InvalidOperationException("", Wrapped(times - 1));

        Assert.True(AddressableHelper.IsMissingOnServer(new AggregateException(Answer(500), Wrapped(2))));
        Assert.True(AddressableHelper.IsMissingOnServer(Wrapped(15)));
        Assert.False(AddressableHelper.IsMissingOnServer(Wrapped(16)));
        // A message that merely mentions 404 does not count.
        Assert.False(AddressableHelper.IsMissingOnServer(new AggregateException(Answer(500), new IOException("ResponseCode : 404"))));
    }

    [Fact]
    public void An_unknown_label_fails_the_size_check_without_an_exception()
    {
        Start();
        var size = Game.Finish(new AddressableHelper().IsDownloaded(["Nowhere"]));
        Assert.Equal(new AddressableHelper.DownloadSizeResult(ContentStatus.Failed, false, 0), size);
    }

    [Theory]
    [InlineData("none", true)]
    [InlineData("slow 4", true)]
    [InlineData("slow 6", false)]
    [InlineData("503", false)]
    [InlineData("offline", false)]
    public void The_internet_is_there_when_the_ping_is_answered_in_time(string fault, bool expected)
    {
        Start();
        Game.Backend.Set("ping", Fault.Parse(fault));
        // The limit of 5 falls between the "slow 4" and "slow 6" cases. A 503 is an answer, yet it
        // counts as no internet.
        Assert.Equal(expected, Game.Finish(InternetUtility.IsInternetAvailable(5)));
    }

    [Fact]
    public void Each_release_of_the_gate_lets_exactly_one_waiter_through()
    {
        Start();
        var first = Game.Finish(AddressableDownloadGate.AcquireAsync("a"));
        // Neither call is awaited, since both must queue behind the first lease; the logged count
        // of 2 includes "c" itself.
        var (second, third) = (AddressableDownloadGate.AcquireAsync("b"), AddressableDownloadGate.AcquireAsync("c"));
        Assert.Equal(1, Logged("[DownloadGate] 'c' is waiting; another download is in progress (2 queued)."));

        first.Dispose();
        var lease = Game.Finish(second);
        // By now "b" holds the gate, so disposing the first lease again must neither admit "c" nor
        // log another release.
        first.Dispose();
        Game.Step(5);
        Assert.False(third.IsCompleted);
        Assert.Equal(1, Logged("released the gate"));

        lease.Dispose();
        Game.Finish(third).Dispose();
    }

    [Fact]
    public void Pending_labels_survive_a_crash_without_blanks_and_stop_at_256()
    {
        Start();
        Preferences.SetString(PendingKey, "one\n\n  \ntwo");
        // "two" is already stored and the blank and the null are dropped, so only "three" is
        // added.
        PendingDownloads.Track(["two", " ", null, "three"]);
        Game.Step();
        Game.Restart(kill: true);
        Assert.Equal(["one", "two", "three"], PendingDownloads.Tracked);

        PendingDownloads.Track(Enumerable.Range(0, 300).Select(number => $"label{number}"));
        // The list is full at 256, so one more label is refused without a write: the deleted key
        // stays absent while the count still stands.
        Preferences.DeleteKey(PendingKey);
        PendingDownloads.Track("one more");
        Assert.Equal(256, PendingDownloads.Tracked.Count);
        Assert.False(Preferences.HasKey(PendingKey));
    }
}
