/*
 * Checks the web request and file download helpers against a simulated backend, from the headers
 * and payloads sent to the events raised and the file left in the cache. The constructor maps two
 * routes, "file" and "echo"; a test then sets a fault on a route or maps its own, starts a request
 * and steps the game until it has ended. Event handlers made by `Note` write into one shared list,
 * whose order and wording are then compared. Routes and faults must be in place before the request
 * is sent.
 */
using System.IO.Compression;
using Engine.Runtime;
using Engine.Storage;
using Engine.Testing;
using Kestrum.Utility;
using Kestrum.Web;
using Microsoft.AspNetCore.Http;
using Rig.Backend;
using Simulation;
using Simulation.Backend;

namespace Game.Tests.Framework;

public sealed class WebHelperTests : IDisposable
{
    /// <summary>
    /// The .invalid top-level domain is reserved and resolves to nothing, so the answers can only
    /// come from the routes mapped on the backend.
    /// </summary>
    private const string Server = "https://test.invalid";

    /// <summary>
    /// Field initializers run before the constructor body, so the backend exists when the routes
    /// are mapped. xUnit creates a new instance for each test case, which gives it a game and a
    /// list of its own.
    /// </summary>
    private readonly GameHarness _game = GameHarness.Start(WholeGame.Setup with { Scene = null });
    private readonly List<string> _heard = [];

    public WebHelperTests()
    {
        // The length is announced, so a download can work out its share of the 40,000 bytes.
        _game.Backend.Map("file", "/file.bin", context =>
        {
            context.Response.ContentLength = 40_000;
            return context.Response.Body.WriteAsync(new byte[40_000]).AsTask();
        });
        // Answers with what arrived: method, query string directly followed by body, and user
        // agent. A GET here has no body and the JSON POST no query, so one of the two is blank.
        _game.Backend.Map("echo", "/echo", async context =>
        {
            var (request, body) = (context.Request, await new StreamReader(context.Request.Body).ReadToEndAsync());
            await context.Response.WriteAsync($"{request.Method} {request.QueryString}{body} {request.Headers.UserAgent}");
        });
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The outcome fixes the order too: Succeeded or Failed, then Executed, then the callback's
    /// status code and text. A stalled server never gives a status, so the timeout ends that
    /// request with code 0.
    /// </summary>
    [Theory]
    [InlineData(false, "none", "Succeeded Executed 200 GET ?a=x%20y&b=1 Tester")]
    [InlineData(true, "none", """Succeeded Executed 200 POST {"a":"x y","b":"1"} Tester""")]
    [InlineData(false, "404", "Failed Executed 404")]
    [InlineData(false, "stalled", "Failed Executed 0")]
    public void A_request_reports_on_the_main_thread_when_asked_to(bool posts, string fault, string outcome)
    {
        var values = new Dictionary<string, string> { ["a"] = "x y", ["b"] = "1" };
        var request = new WebRequest(
            $"{Server}/echo", posts ? JsonPayload.CreatePostFromObject(values) : UrlEncodedPayload.CreateFromDictionary(values))
        {
            DispatchEventsInMainThread = true,
            Timeout = 500,
        };
        request.SetRequestHeader("User-Agent", "Tester");
        request.Succeeded += Note("Succeeded");
        request.Failed += Note("Failed");
        request.Executed += Note("Executed");
        _game.Backend.Set("echo", Fault.Parse(fault));

        // The answer's text is added only on success; a failure leaves just its code.
        request.Send(sent =>
            _heard.Add(sent.Response is { success: true } answer ? $"{answer.code} {answer.Text}" : $"{sent.Response?.code}"));
        // Three entries are due: one of Succeeded or Failed, then Executed, then this callback.
        _game.StepUntil(() => _heard.Count == 3);

        Assert.Equal(outcome, string.Join(' ', _heard));
    }

    /// <summary>
    /// The time 14:00 at +02:00 must arrive as 12:00 GMT, and a Keep-Alive of false as "Connection:
    /// close". The stated length of 99 gives way to the real one, 2 for the body "{}". A date that
    /// can't be read, or a value with a line break in it, must fail the whole request.
    /// </summary>
    [Theory]
    [InlineData("if-modified-since", "2027-03-01 14:00 +02:00", "If-Modified-Since", "Mon, 01 Mar 2027 12:00:00 GMT")]
    [InlineData("Keep-Alive", "false", "Connection", "close")]
    [InlineData("Content-Length", "99", "Content-Length", "2")]
    [InlineData("Content-Type", "text/csv", "Content-Type", "text/csv")]
    [InlineData("Date", "soon", "Date", null)]
    [InlineData("X-Name", "a\r\nX-Admin: yes", "X-Admin", null)]
    public void A_header_arrives_as_its_type_demands_or_the_request_fails(string name, string value, string arrivesAs, string? arrives)
    {
        // Sends the received header back as the body. A header that was merely dropped would give
        // a successful, empty answer, so the null cases demand a real failure.
        _game.Backend.Map("header", "/header", context => context.Response.WriteAsync(context.Request.Headers[arrivesAs].ToString()));
        var request = new WebRequest($"{Server}/header", new JsonPayload("{}"));
        request.SetRequestHeader(name, value);

        request.Send();
        _game.StepUntil(() => request.HasResponse);

        Assert.Equal((arrives is not null, arrives), (request.Response?.success, request.Response?.Text));
    }

    /// <summary>
    /// "deflate" has to work both with a zlib wrapper and as a bare stream, whatever the letter
    /// case of its name. Bare deflate data announced as gzip can't be unpacked and must fail
    /// without text.
    /// </summary>
    [Theory]
    [InlineData("gzip", "gzip", "Grüße")]
    [InlineData("deflate", "zlib", "Grüße")]
    [InlineData("Deflate", "bare", "Grüße")]
    [InlineData("gzip", "bare", null)]
    public void A_compressed_answer_is_unpacked(string announced, string packing, string? text)
    {
        var body = new MemoryStream();
        // Leaving this block flushes the writer and completes the compressed stream. It closes
        // `body` as well, but `ToArray` still works on a closed MemoryStream.
        using (var writer = new StreamWriter(packing switch
        {
            "gzip" => new GZipStream(body, CompressionLevel.Fastest),
            "zlib" => new ZLibStream(body, CompressionLevel.Fastest),
            _ => (Stream)new DeflateStream(body, CompressionLevel.Fastest),
        }))
        {
            writer.Write("Grüße");
        }

        _game.Backend.Map("packed", "/packed", context =>
        {
            context.Response.Headers.ContentEncoding = announced;
            return context.Response.Body.WriteAsync(body.ToArray()).AsTask();
        });
        var request = new WebRequest($"{Server}/packed") { AutomaticDecompression = true };

        request.Send();
        _game.StepUntil(() => request.HasResponse);

        Assert.Equal((text is not null, text), (request.Response?.success, request.Response?.Text));
    }

    [Fact]
    public void An_aborted_request_ends_as_a_failure()
    {
        _game.Backend.Set("echo", Fault.Stalled);
        var request = new WebRequest($"{Server}/echo");
        request.Send();
        _game.Wait(0.2);
        // Shows that the request is still pending, so its end below is due to the abort.
        Assert.False(request.HasResponse);

        request.Abort();
        _game.StepUntil(() => request.HasResponse);

        // A null response would fail here too, so an aborted request must carry a response that
        // says it failed.
        Assert.False(request.Response?.success);
    }

    [Fact]
    public void A_cancelled_download_can_be_started_again()
    {
        // The stalled server keeps the first download open until it is cancelled.
        _game.Backend.Set("file", Fault.Stalled);
        var download = new FileDownloadRequest($"{Server}/file.bin", TargetDirectory.Cache);
        download.StartDownload();
        download.CancelDownload();
        _game.StepUntil(() => download.Completed);

        _game.Backend.Set("file", Fault.None);
        download.StartDownload();
        // This wait only works if starting again resets `Completed`; otherwise it would return at
        // once with the cancelled state.
        _game.StepUntil(() => download.Completed);

        Assert.Equal((FileDownloaderStatusCode.Success, null, 1f), (download.StatusCode, download.Error, download.DownloadProgress));
    }

    [Theory]
    [InlineData("none", FileDownloaderStatusCode.Success)]
    [InlineData("speed 10", FileDownloaderStatusCode.Success)]
    [InlineData("404", FileDownloaderStatusCode.BadWebRequest)]
    [InlineData("503", FileDownloaderStatusCode.ServerError)]
    [InlineData("stalled-at-half", FileDownloaderStatusCode.Timeout)]
    [InlineData("disk full", FileDownloaderStatusCode.NoSpaceOnDisk)]
    [InlineData("cancelled", FileDownloaderStatusCode.WebRequestCanceled)]
    public void A_download_leaves_the_whole_file_or_none(string trouble, int code)
    {
        // Set to true or false in each case, so no earlier value carries over into this one.
        Files.SimulateDiskFull = trouble == "disk full";
        // Two of the troubles aren't server faults. A full disk needs a healthy server, and a
        // cancellation needs a stalled one, so that the download is still running when it is
        // called off.
        _game.Backend.Set("file", trouble switch { "disk full" => Fault.None, "cancelled" => Fault.Stalled, _ => Fault.Parse(trouble) });
        var download = new FileDownloadRequest($"{Server}/file.bin", TargetDirectory.Cache, timeout: 2000);

        download.StartDownload();
        if (trouble == "cancelled")
        {
            download.CancelDownload();
        }

        _game.StepUntil(() => download.Completed);

        Assert.Equal(code, download.StatusCode);
        // Code 0 is the success case: exactly one file of 40,000 bytes. Any other code must leave
        // the cache folder empty, without even a partial file.
        Assert.Equal(code == 0 ? [40_000] : [], Directory.GetFiles(Files.Cache).Select(path => new FileInfo(path).Length));
    }

    [Fact]
    public void A_download_raises_its_progress_and_then_its_success()
    {
        // Slows the transfer so that it spans several frames; arriving in one go, it might show no
        // share between 0.2 and 0.8.
        _game.Backend.Set("file", Fault.SpeedLimit(40_000));
        var download = new FileDownloadRequest($"{Server}/file.bin", TargetDirectory.Cache) { DispatchEventsInMainThread = true };
        var shares = new List<float>();
        download.DownloadProgressChanged += Note("Progress");
        download.DownloadProgressChangedTo += shares.Add;
        download.Succeded += Note("Succeded");
        download.Failed += Note("Failed");
        download.Executed += Note("Executed");

        download.StartDownload();
        _game.StepUntil(() => _heard.Contains("Executed"));

        // Both progress events must have fired equally often, before the success. Equality also
        // rules out a Failed entry or one raised on a worker thread.
        Assert.Equal([.. shares.Select(_ => "Progress"), "Succeded", "Executed"], _heard);
        Assert.Equal(shares.Order(), shares);
        Assert.Contains(shares, share => share is > 0.2f and < 0.8f);
        Assert.Equal(1f, shares[^1]);
    }

    /// <summary>
    /// In the first case 100 bytes are announced but the four of "page" arrive, as when a
    /// connection breaks. The others are complete answers, yet with a status that doesn't deliver
    /// the file; 304 has no body.
    /// </summary>
    [Theory]
    [InlineData(200, 100)]
    [InlineData(300, 4)]
    [InlineData(302, 4)]
    [InlineData(304, 0)]
    public void A_broken_connection_or_an_answer_that_is_not_the_file_fails_and_keeps_the_old_one(int status, int announcedLength)
    {
        _game.Backend.Map("file", "/file.bin", context =>
        {
            context.Response.StatusCode = status;
            context.Response.ContentLength = announcedLength;
            return announcedLength > 0 ? context.Response.WriteAsync("page") : Task.CompletedTask;
        });
        // With overwriting allowed the request does go out, so the old file survives only if it
        // isn't replaced before the new one is complete.
        FileUtility.WriteTextFile("file.bin", "good", TargetDirectory.Cache);
        var download = new FileDownloadRequest($"{Server}/file.bin", TargetDirectory.Cache) { OverwriteIfExists = true };

        download.StartDownload();
        _game.StepUntil(() => download.Completed);

        Assert.Equal(FileDownloaderStatusCode.BadWebRequest, download.StatusCode);
        Assert.Equal("good", FileUtility.ReadTextFile("file.bin", TargetDirectory.Cache));
    }

    [Fact]
    public void A_download_onto_an_existing_file_fails_without_a_request()
    {
        FileUtility.WriteTextFile("file.bin", "mine", TargetDirectory.Cache);
        var download = new FileDownloadRequest($"{Server}/file.bin", TargetDirectory.Cache);
        download.Failed += Note("Failed");
        download.Executed += Note("Executed");

        download.StartDownload();

        // No frame is stepped after the start, so the failure and both events must come from
        // within `StartDownload` itself.
        Assert.Equal(["Failed", "Executed"], _heard);
        Assert.Equal(FileDownloaderStatusCode.FileAlreadyExist, download.StatusCode);
        Assert.DoesNotContain("GET /file.bin", _game.Backend.Requests);
    }

    /// <summary>
    /// Checks the thread when the event fires, not when the handler is made. An event from
    /// elsewhere is recorded as, say, "Failed on a worker" and breaks the comparison.
    /// </summary>
    private Action Note(string what) => () => _heard.Add(MainThread.IsCurrent ? what : $"{what} on a worker");
}
