/*
 * Checks what the local backend serves and how its faults behave over time. The tests cover its
 * clock, the limits of its folder, the merging of remote values and faults set for one route, one
 * file or all routes. Durations are taken from the session's clock, which the harness drives while
 * a request runs.
 */
using System.Globalization;
using Engine.Net;
using Engine.Runtime;
using Engine.Serialisation;
using Simulation.Backend;

namespace Game.Tests.Backend;

public sealed class LocalBackendTests : BackendTest
{
    [Fact]
    public void The_servers_time_is_the_sessions()
    {
        // Moves the session six hours away from the machine's clock, so an answer with the
        // machine's time would fail.
        Game.Loop.Skip(6 * 3600);
        Game.Step();
        var now = GameClock.DeviceUtc;

        var head = Send(HttpRequest.Head("https://accounts.marvane.invalid/Client/GetTime"));
        var account = Send(HttpRequest.Post("https://accounts.marvane.invalid/Client/GetTime", "{}"));

        // This format has whole seconds, so the text can match exactly, while the JSON time below
        // is allowed a tenth of a second.
        Assert.Equal(now.ToString("R", CultureInfo.InvariantCulture), head.Header("date"));
        Assert.Equal(now, Json.Read<Dictionary<string, DateTime>>(account.Text)?["Time"] ?? default, TimeSpan.FromSeconds(0.1));
        Assert.True(Send(HttpRequest.Head(Host)).IsSuccess);
    }

    /// <summary>
    /// The paths try to leave the folder by dots, plain or encoded, by an encoded backslash, by an
    /// absolute path, through the content route and through a link. A folder itself is not served
    /// either.
    /// </summary>
    [Theory]
    [InlineData("/../secret.txt")]
    [InlineData("/%2e%2e/secret.txt")]
    [InlineData("/story/..%2f..%2fsecret.txt")]
    [InlineData("/..%5csecret.txt")]
    [InlineData("/{root}/secret.txt")]
    [InlineData("/marvane/Addressables/..%2f..%2fsecret.txt")]
    [InlineData("/link.txt")]
    [InlineData("/story")]
    public void Nothing_outside_its_folder_is_served(string path)
    {
        // The link's own path lies inside the served folder, so checking the requested path alone
        // would let it through.
        File.CreateSymbolicLink(Path.Combine(Root, "server", "link.txt"), Path.Combine(Root, "secret.txt"));

        Assert.Equal(404, Get(path.Replace("{root}", Root, StringComparison.Ordinal)).Status);
    }

    /// <summary>
    /// Both files are merged and each value becomes text, with objects and arrays as compact JSON.
    /// The profile's file then overrules gems and removes old by a null, and the value set in code
    /// beats AV1 from the file.
    /// </summary>
    [Fact]
    public void Remote_values_are_flat_text_and_a_tester_has_the_last_word()
    {
        Write("server/remote/a.json", """{ "gems": 40, "login": { "enable": true }, "version": "AV1", "old": 1 }""");
        Write("server/remote/b.json", """{ "ads": [1, 2] }""");
        Write("profile/remote-values.json", """{ "gems": 900, "old": null }""");
        Backend.RemoteValues.Set("version", "AV2");

        Assert.Equal("""{"ads":"[1,2]","gems":"900","login":"{\"enable\":true}","version":"AV2"}""", Get("/remote-values").Text);
    }

    /// <summary>
    /// The megabyte at speed 244, in KiB a second, takes 1,000,000 / 249,856, about 4 seconds. An
    /// answer due after 11 seconds meets the limit of 10 with no status yet, while one that stalls
    /// halfway has already delivered its 200.
    /// </summary>
    [Theory]
    [InlineData("none", HttpOutcome.Success, 200, 0)]
    [InlineData("offline", HttpOutcome.ConnectionError, 0, 0)]
    [InlineData("404", HttpOutcome.StatusError, 404, 0)]
    [InlineData("500", HttpOutcome.StatusError, 500, 0)]
    [InlineData("slow 3", HttpOutcome.Success, 200, 3)]
    [InlineData("slow 11", HttpOutcome.TimedOut, 0, 10)]
    [InlineData("speed 244", HttpOutcome.Success, 200, 4)]
    [InlineData("stalled", HttpOutcome.TimedOut, 0, 10)]
    [InlineData("stalled-at-half", HttpOutcome.TimedOut, 200, 10)]
    public void A_fault_plays_out_on_the_sessions_clock(string fault, HttpOutcome outcome, int status, double seconds)
    {
        Backend.Set("files", Fault.Parse(fault));

        var (result, took) = Timed(HttpRequest.Get(Host + "/big.bin", timeLimit: 10));

        Assert.Equal((outcome, status), (result.Outcome, result.Status));
        // Leaves room for the steps in which the session's clock advances.
        Assert.InRange(took, seconds - 0.05, seconds + 0.06);
        // The fault is set for the files route alone, so stories still arrive and even "offline"
        // does not make the session count as offline.
        Assert.True(Get("/story/DAY01.json").IsSuccess);
        Assert.True(Reachability.IsOnline);
    }

    /// <summary>
    /// The broken body keeps its length of 20 characters: the first ten are right and the rest are
    /// question marks. A route name that does not exist throws, so a misspelt one cannot pass for a
    /// fault that has no effect.
    /// </summary>
    [Fact]
    public void A_fault_can_be_narrowed_to_one_file()
    {
        Backend.Set("dialogue", Fault.BrokenBody, only: "DAY02");

        Assert.Equal("""{"conversations":[]}""", Get("/story/DAY01.json").Text);
        Assert.Equal("""{"conversa??????????""", Get("/story/DAY02.json").Text);
        Assert.Throws<ArgumentException>(() => Backend.Set("dialog", Fault.NotFound));
    }

    /// <summary>
    /// The fault is looked at again while a download hangs, so one step after the switch it either
    /// breaks off or completes. Being offline on all routes also shows in Reachability.
    /// </summary>
    [Theory]
    [InlineData("offline", HttpOutcome.ConnectionError, false)]
    [InlineData("none", HttpOutcome.Success, true)]
    public void A_stalled_download_feels_the_next_switch(string fault, HttpOutcome outcome, bool isOnline)
    {
        Backend.Set(LocalBackend.AllRoutes, Fault.StalledAtHalf);
        using var call = new HttpCall(HttpRequest.Get(Host + "/big.bin")).Send();
        Game.Wait(5);
        Assert.Equal((false, 0.5f), (call.IsDone, call.Progress));

        Backend.Set(LocalBackend.AllRoutes, Fault.Parse(fault));
        Game.Step();

        Assert.Equal((outcome, isOnline), (call.Result.Outcome, Reachability.IsOnline));
    }
}
