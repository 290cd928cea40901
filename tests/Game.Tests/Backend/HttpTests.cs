/*
 * Pins down how the HTTP client ends a request: which outcome it reports, what it keeps of the
 * answer and what it leaves on disk. Most tests map a route or set a fault on the backend, send
 * one request and compare the result. Those about time start a request without waiting for it,
 * move the session's clock and then look at the outcome.
 */
using Engine.Net;
using Engine.Storage;
using Microsoft.AspNetCore.Http;
using Simulation.Backend;
using HttpRequest = Engine.Net.HttpRequest;

namespace Game.Tests.Backend;

public sealed class HttpTests : BackendTest
{
    /// <summary>
    /// The body comes back as sent, non-ASCII letters included, and the header is found whatever
    /// its case. A post without a content type of its own goes out as application/json, and the
    /// server sees the host that the caller named.
    /// </summary>
    [Fact]
    public void A_failure_keeps_its_headers_and_body()
    {
        Backend.Map("echo", "/echo", async context =>
        {
            var body = await new StreamReader(context.Request.Body).ReadToEndAsync();
            context.Response.StatusCode = 422;
            context.Response.Headers["Seen"] = $"{context.Request.Host} {context.Request.ContentType} {context.Request.Headers["Key"]}";
            await context.Response.WriteAsync(body);
        });

        var result = Send(HttpRequest.Post(Host + "/echo", "Zoë") with { Headers = new() { ["Key"] = "k" } });

        Assert.Equal((HttpOutcome.StatusError, 422, "Zoë"), (result.Outcome, result.Status, result.Text));
        Assert.Equal("any.marvane.invalid application/json k", result.Header("seen"));
    }

    /// <summary>
    /// The first row announces no length and sends 65 MiB into memory, so the limit has to be
    /// noticed while reading. The second sends one byte to a file but announces 257 MiB, and the
    /// announced length is enough to refuse it. No partial file stays in the cache.
    /// </summary>
    [Theory]
    [InlineData(null, 65 << 20, null)]
    [InlineData(257L << 20, 1, "flood")]
    public void An_answer_cannot_fill_the_memory_or_the_disk(long? announced, int sent, string? file)
    {
        Backend.Map("flood", "/flood", async context =>
        {
            context.Response.ContentLength = announced;
            await context.Response.Body.WriteAsync(new byte[sent]);
        });

        var result = Send(HttpRequest.Get(Host + "/flood") with { ToFile = file is null ? null : Path.Combine(Files.Cache, file) });

        Assert.Equal((HttpOutcome.OtherError, "The answer is too long."), (result.Outcome, result.Error));
        Assert.Empty(Directory.GetFiles(Files.Cache));
    }

    /// <summary>
    /// The first hop is relative and the second names another host, yet both reach the local
    /// backend. On the way the post becomes a GET and the Key header is dropped, hence "GET []". A
    /// redirect to itself ends in an error instead of running on, and so does one to a file
    /// address.
    /// </summary>
    [Fact]
    public void Redirects_go_through_the_host_map_and_leave_the_callers_headers_behind()
    {
        Redirect("/first", "second?a=%20b");
        Redirect("/second", "https://other.invalid/last");
        Redirect("/loop", "/loop");
        Redirect("/local", "file:///etc/passwd");
        Backend.Map("last", "/last", context =>
            context.Response.WriteAsync($"{context.Request.Method} [{context.Request.Headers["Key"]}]"));

        Assert.Equal("GET []", Send(HttpRequest.Post(Host + "/first", "{}") with { Headers = new() { ["Key"] = "k" } }).Text);
        Assert.Equal("second?a=%20b", Send(HttpRequest.Get(Host + "/first") with { FollowRedirects = false }).Header("Location"));
        Assert.Equal(HttpOutcome.OtherError, Get("/loop").Outcome);
        Assert.Equal(HttpOutcome.OtherError, Get("/local").Outcome);
    }

    /// <summary>
    /// Nothing is expected to listen on port 1, and /cut announces 100 bytes but sends four. Both
    /// are connection errors, whereas a text that is no address fails as another error.
    /// </summary>
    [Theory]
    [InlineData("http://127.0.0.1:1/", HttpOutcome.ConnectionError)]
    [InlineData(Host + "/cut", HttpOutcome.ConnectionError)]
    [InlineData("no address", HttpOutcome.OtherError)]
    public void Failures_are_told_apart(string url, HttpOutcome outcome)
    {
        Backend.Map("cut", "/cut", async context =>
        {
            context.Response.ContentLength = 100;
            await context.Response.WriteAsync("half");
        });

        Assert.Equal(outcome, Send(HttpRequest.Get(url)).Outcome);
    }

    /// <summary>
    /// At speed 200 the file takes nearly five seconds, far beyond the silence limit of one, and
    /// still succeeds: the limit counts the time without data, not the whole download. The stalled
    /// one does run into it.
    /// </summary>
    [Theory]
    [InlineData("speed 200", false, HttpOutcome.Success)]
    [InlineData("stalled-at-half", false, HttpOutcome.TimedOut)]
    [InlineData("404", false, HttpOutcome.StatusError)]
    [InlineData("none", true, HttpOutcome.OtherError)]
    public void A_download_appears_whole_or_not_at_all(string fault, bool isDiskFull, HttpOutcome outcome)
    {
        Backend.Set("files", Fault.Parse(fault));
        Files.SimulateDiskFull = isDiskFull;

        var result = Send(HttpRequest.Get(Host + "/big.bin") with { ToFile = Path.Combine(Files.Cache, "big"), SilenceLimit = 1 });

        Assert.Equal((outcome, isDiskFull), (result.Outcome, Files.IsDiskFull(result.Cause)));
        // Listing the whole folder also catches a temporary file left by a failed download.
        Assert.Equal(result.IsSuccess
            ? [("big", BigSize)]
            : [], new DirectoryInfo(Files.Cache).GetFiles().Select(file => (file.Name, (int)file.Length)));
    }

    /// <summary>The player closes the laptop, or minimises the window, while an answer is on its way.</summary>
    [Fact]
    public void Time_in_which_the_game_stood_still_uses_up_no_limit()
    {
        // The answer is due after three seconds, within both limits of five. The half hour skipped
        // in between would use up either limit if it counted.
        Backend.Set("files", Fault.Parse("slow 3"));
        var sending = Http.SendAsync(HttpRequest.Get(Host + "/big.bin", timeLimit: 5) with { SilenceLimit = 5 });
        Game.Wait(1);

        Game.Loop.Skip(1800);

        Assert.Equal(HttpOutcome.Success, Game.Finish(sending).Outcome);
    }

    /// <summary>
    /// A cancelled task ends as cancelled, and an aborted call ends as another error rather than as
    /// timed out. Sending the same call again throws.
    /// </summary>
    [Fact]
    public void Cancelling_is_no_time_out_and_a_call_is_sent_once()
    {
        Backend.Set("files", Fault.Stalled);
        using var stop = new CancellationTokenSource();
        var sending = Http.SendAsync(HttpRequest.Get(Host + "/big.bin", timeLimit: 10), stop.Token);
        using var call = new HttpCall(HttpRequest.Get(Host + "/big.bin")).Send();
        Game.Wait(1);

        stop.Cancel();
        call.Abort();
        // Gives the game a frame in which to take note of both.
        Game.Step();

        Assert.True(sending.IsCanceled);
        Assert.Equal(HttpOutcome.OtherError, call.Result.Outcome);
        Assert.Throws<InvalidOperationException>(call.Send);
    }

    /// <summary>
    /// The mappings share one route name and differ in their paths. The target is passed on as
    /// written, so a test can give a relative one.
    /// </summary>
    private void Redirect(string from, string to) => Backend.Map("redirect", from, context =>
    {
        context.Response.Redirect(to);
        return Task.CompletedTask;
    });
}
