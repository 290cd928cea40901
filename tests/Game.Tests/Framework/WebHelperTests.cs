using Engine.Runtime;
using Engine.Storage;
using Engine.Testing;
using Kestrum.Utility;
using Kestrum.Web;
using Microsoft.AspNetCore.Http;
using Simulation;
using Simulation.Backend;

namespace Game.Tests.Framework;

public sealed class WebHelperTests : IDisposable
{
    private const string Server = "https://test.invalid";

    private readonly GameHarness _game = GameHarness.Start(WholeGame.Setup with { Scene = null });
    private readonly List<string> _heard = [];

    public WebHelperTests()
    {
        _game.Backend.Map("file", "/file.bin", context =>
        {
            context.Response.ContentLength = 40_000;
            return context.Response.Body.WriteAsync(new byte[40_000]).AsTask();
        });
        _game.Backend.Map("echo", "/echo", async context =>
        {
            var (request, body) = (context.Request, await new StreamReader(context.Request.Body).ReadToEndAsync());
            await context.Response.WriteAsync($"{request.Method} {request.QueryString}{body} {request.Headers.UserAgent}");
        });
    }

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(false, "none", "Succeeded Executed 200 GET ?a=x%20y&b=1 Tester")]
    [InlineData(true, "none", """Succeeded Executed 200 POST {"a":"x y","b":"1"} Tester""")]
    [InlineData(false, "404", "Failed Executed 404")]
    [InlineData(false, "stalled", "Failed Executed 0")]
    public void A_request_reports_on_the_main_thread_when_asked_to(bool posts, string fault, string outcome)
    {
        var values = new Dictionary<string, string> { ["a"] = "x y", ["b"] = "1" };
        var request = new WebRequest($"{Server}/echo", posts ? JsonPayload.CreatePostFromObject(values) : UrlEncodedPayload.CreateFromDictionary(values))
        {
            DispatchEventsInMainThread = true,
            Timeout = 500,
        };
        request.SetRequestHeader("User-Agent", "Tester");
        request.Succeeded += Note("Succeeded");
        request.Failed += Note("Failed");
        request.Executed += Note("Executed");
        _game.Backend.Set("echo", Fault.Parse(fault));

        request.Send(sent => _heard.Add(sent.Response is { success: true } answer ? $"{answer.code} {answer.Text}" : $"{sent.Response?.code}"));
        _game.StepUntil(() => _heard.Count == 3);

        Assert.Equal(outcome, string.Join(' ', _heard));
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
        Files.SimulateDiskFull = trouble == "disk full";
        _game.Backend.Set("file", trouble switch { "disk full" => Fault.None, "cancelled" => Fault.Stalled, _ => Fault.Parse(trouble) });
        var download = new FileDownloadRequest($"{Server}/file.bin", TargetDirectory.Cache, timeout: 2000);

        download.StartDownload();
        if (trouble == "cancelled")
        {
            download.CancelDownload();
        }

        _game.StepUntil(() => download.Completed);

        Assert.Equal(code, download.StatusCode);
        Assert.Equal(code == 0 ? [40_000] : [], Directory.GetFiles(Files.Cache).Select(path => new FileInfo(path).Length));
    }

    [Fact]
    public void A_download_onto_an_existing_file_fails_without_a_request()
    {
        FileUtility.WriteTextFile("file.bin", "mine", TargetDirectory.Cache);
        var download = new FileDownloadRequest($"{Server}/file.bin", TargetDirectory.Cache);
        download.Failed += Note("Failed");
        download.Executed += Note("Executed");

        download.StartDownload();

        Assert.Equal(["Failed", "Executed"], _heard);
        Assert.Equal(FileDownloaderStatusCode.FileAlreadyExist, download.StatusCode);
        Assert.Empty(_game.Backend.Requests);
    }

    private Action Note(string what) => () => _heard.Add(MainThread.IsCurrent ? what : $"{what} on a worker");
}
