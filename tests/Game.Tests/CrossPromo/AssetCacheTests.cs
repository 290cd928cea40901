/*
 * Exercises the asset cache through Core.Assets against a local backend, from download and
 * metadata to expiry, cancellation and loading. Download runs a temporary file to its end, good or
 * bad, while Configure puts a variant into the live configuration for the tests of named
 * resources. The tests then look at the folder through OnDisk and at the backend's request log
 * through Downloads. PromoRun keeps its profile folder over a restart, so files written before are
 * there for the next start.
 */
using System.IO.Compression;
using Engine.Loading;
using Kestrum;
using Kestrum.Assets;
using Kestrum.Serialization.Json;
using Rig.Backend;
using Simulation.Backend;
using Disk = Engine.Storage.Files;

namespace Game.Tests.CrossPromo;

public sealed class AssetCacheTests : IDisposable
{
    private const string Icon = PromoRun.Files + "plumtide/icon.png";
    private const string Film = PromoRun.Files + "plumtide/film.mp4";
    private const double Day = 24 * 3600;

    private readonly PromoRun _run = new();

    private static IAssetsService Service => Core.Assets!;

    private static string[] OnDisk =>
        [.. Cache.AllBelow("Temp", "*").Select(path => Path.GetExtension(path)).Order(StringComparer.Ordinal)];

    private int Downloads => _run.Game.Backend.Requests.Count(request => request.StartsWith("GET /promo/", StringComparison.Ordinal));

    [Fact]
    public void A_file_is_downloaded_once_for_each_version_and_gets_the_extension_of_its_type()
    {
        var path = Download(Icon).DestinationPath!;
        // Cuts the four characters of .png, since the metadata of a temporary file shares its base
        // name: x.png has x.meta.
        Assert.Equal("""{"fileVersion":1,"mimeType":"image/png","fileExtension":".png"}""", File.ReadAllText(path[..^4] + ".meta"));
        Assert.Equal(path, Download(Icon).DestinationPath);
        Assert.Equal(1, Downloads);

        Assert.Equal(path, Download(Icon, version: 2).DestinationPath);
        Assert.Equal(2, Downloads);
        Assert.Equal([".meta", ".png"], OnDisk);
        Assert.Equal(["Temp/abc_1099313834", "Temp/_371857150"], new[] { "abc", "" }.Select(AssetsUtility.GetTemporaryBasePath));

        Assert.Equal(path, Service.GetCachedTemporaryResourcePath(Icon));
        Service.DeleteTemporaryResource(Icon);
        Assert.Null(Service.GetCachedTemporaryResourcePath(Icon));
        Assert.Empty(OnDisk);
    }

    [Theory]
    [InlineData("/a/..")]
    [InlineData(@"/..\..\..\escaped.png")]
    [InlineData("/%2e%2e%2f%2e%2e%2fescaped.png")]
    [InlineData("/a?b=../../escaped.meta.png")]
    [InlineData("/C:\u0001\ud83d\ude00*.png")]
    [InlineData("/long")]
    public void No_address_names_a_file_outside_the_cache(string path)
    {
        _run.Game.Backend.Map("any", "https://any.invalid/*", _ => Task.CompletedTask);
        // Only the last case contains the word long. It becomes 600 euro signs, 1800 bytes in
        // UTF-8, more than common file systems allow in one name.
        var url = "https://any.invalid" + path.Replace("long", new string('\u20ac', 600), StringComparison.Ordinal);

        var file = Download(url);

        Assert.True(file.IsSuccessful, file.Error);
        // GetFullPath resolves any dot segments first, so a name that climbs out shows a different
        // folder here.
        Assert.Equal(Path.Combine(Disk.Persistent, "Temp"), Path.GetDirectoryName(Path.GetFullPath(file.DestinationPath!)));
        // Where the backslash is no separator, GetFullPath leaves it in the name, so it needs its
        // own check.
        Assert.DoesNotContain('\\', Path.GetFileName(file.DestinationPath!));
        Assert.True(Service.IsTemporaryResourceUpToDate(url, 1));
    }

    [Theory]
    [InlineData("in the download")]
    [InlineData("before the metadata")]
    [InlineData("before the rename")]
    [InlineData("garbled metadata")]
    [InlineData("hostile metadata")]
    public void After_a_kill_a_file_is_absent_and_then_comes_whole(string moment)
    {
        var path = Cache.FullPath(AssetsUtility.GetTemporaryBasePath(Film));
        _run.Game.Backend.Set("promo-files", Fault.StalledAtHalf);
        Service.DownloadTemporaryResource(Film, 1, null, null, null);
        // Waits until the download has put its partial file on disk and nothing else, so the kill
        // falls in its middle.
        _run.Game.StepUntil(() => OnDisk is [".part"]);
        // Without metadata nothing vouches for the file that has no extension yet; with it, the
        // file still lacks its final name. The hostile text gives an extension that would lead out
        // of Temp if it were simply appended.
        var meta = moment switch
        {
            "before the rename" => """{"fileVersion":1,"fileExtension":".mp4"}""",
            "garbled metadata" => "{\"fileVer\0",
            "hostile metadata" => """{"fileVersion":1,"fileExtension":"/../../../preferences/preferences.json"}""",
            _ => null,
        };

        // A kill inside the process still lets the download tidy up, which a real one doesn't.
        _run.Restart(kill: true, arrange: () =>
        {
            File.WriteAllText(moment == "in the download" ? path + ".0123.part" : path, "half");
            if (meta is not null)
            {
                File.WriteAllText(path + ".meta", meta);
            }
        });

        Assert.False(Service.IsTemporaryResourceUpToDate(Film, 1));
        var whole = File.ReadAllBytes(_run.Game.Backend.Folder.Find("promo/plumtide/film.mp4")!);
        Assert.Equal(whole, File.ReadAllBytes(Download(Film).DestinationPath!));
        // The half file without extension would add an empty entry here, and a stray partial file
        // a .part one, so this also proves the clean-up.
        Assert.Equal([".meta", ".mp4"], OnDisk);
    }

    [Theory]
    [InlineData("500", AssetsRequestStatusCode.ServerError)]
    [InlineData("404", AssetsRequestStatusCode.BadWebRequest)]
    [InlineData("stalled-at-half", AssetsRequestStatusCode.UnknownError)]
    [InlineData("none", AssetsRequestStatusCode.NoSpaceOnDisk)]
    public void A_failed_download_says_why_and_leaves_nothing(string fault, int status)
    {
        _run.Game.Backend.Set("promo-files", Fault.Parse(fault));
        Disk.SimulateDiskFull = fault == "none";

        var file = Download(PromoRun.Files + "plumtide/shot-1.jpg");

        Assert.Equal((false, status), (file.IsSuccessful, file.StatusCode));
        Assert.False(Directory.Exists(Cache.FullPath("Temp")));
    }

    [Fact]
    public void A_file_that_was_not_used_for_a_week_goes_at_the_start()
    {
        Download(Icon);
        Download(Film);
        // On day 6 the icon is used again but the film isn't. Two days later the icon has been
        // idle for 2 days and the film for 8, past the default of 7.
        _run.Restart(afterSeconds: 6 * Day);
        Download(Icon);

        _run.Restart(afterSeconds: 2 * Day);

        Assert.Equal([".meta", ".png"], OnDisk);
    }

    [Fact]
    public void A_patch_of_the_retention_reaches_the_record_that_has_already_been_read()
    {
        var node = Core.Config.GetConfigNode<AssetsConfigNode>(AssetsConfigNode.ConfigKey)!;
        Assert.Equal(7, node.TemporaryResourcesRetentionTimeSpan.TotalDays);

        // The node fetched before the patch is read again afterwards, so the update has to change
        // that object and not put a new one in its place.
        Core.Config.Update(Json.GetPropertyTreeFromJson("""{"CoreAssets":{"temporaryResourcesRetention":3}}"""));

        Assert.Equal(3, node.TemporaryResourcesRetentionTimeSpan.TotalDays);
    }

    [Fact]
    public void A_configured_variant_has_one_download_at_a_time_and_goes_when_the_configuration_forgets_it()
    {
        var node = Configure(new() { identifier = "low", serverRelativePath = "/plumtide/icon.png", requiredVersion = 1 });
        Assert.Throws<ArgumentException>(() => Service.LoadTexture("icon"));
        Service.AddDefaultVariant("low");
        Assert.Equal(["low"], Service.GetDefaultVariants());

        var cancelled = Service.LoadTexture("icon");
        // The second request ends at once with its own status and leaves the first one running,
        // which is what CancelDownload then stops.
        Assert.Equal(AssetsRequestStatusCode.AlreadyDownloading, Service.LoadTexture("icon").StatusCode);
        Assert.NotNull(Service.GetCurrentDownloadRequest("icon"));
        Service.CancelDownload("icon");
        _run.Game.StepUntil(() => !Service.IsDownloadingResource("icon"));
        Assert.Equal((true, AssetsRequestStatusCode.ClientClosedRequest), (cancelled.IsDone, cancelled.StatusCode));

        Service.DownloadResource("icon");
        _run.Game.StepUntil(() => Service.IsResourceUpToDate("icon"));
        Assert.True(File.Exists(Service.GetCachedResourcePath("icon") + ".meta"));
        Assert.Equal(192, Service.LoadTexture("icon").LoadedTexture?.Size.X);
        // The node still lists the variant, so the sweep must spare it. After the restart the
        // configuration no longer has what Configure put in, and the start removes the folder.
        CacheSweep.Run(node);
        Assert.True(Service.IsResourceUpToDate("icon"));

        _run.Restart();
        Assert.False(Directory.Exists(Cache.FullPath("AssetBundles")));
    }

    [Fact]
    public void A_configured_name_cannot_leave_the_cache_either()
    {
        Configure(new() { identifier = "../../../preferences/preferences.json" });

        Assert.Throws<ArgumentException>(() => Service.DeleteCachedResource("icon", "../../../preferences/preferences.json"));
    }

    [Fact]
    public void A_bundles_files_can_be_loaded_and_what_is_no_bundle_or_picture_fails()
    {
        using var bytes = new MemoryStream();
        // Disposing the archive writes the zip's directory, so the bytes are complete only after
        // this block.
        using (var archive = new ZipArchive(bytes, ZipArchiveMode.Create, leaveOpen: true))
        using (var entry = archive.CreateEntry("extra/note.txt").Open())
        {
            entry.Write("hello"u8);
        }

        Configure(new() { identifier = "low", serverRelativePath = "/plumtide/icon.png", requiredVersion = 1 });
        _run.Game.Backend.Map("zip", "/extra.zip", context => context.Response.Body.WriteAsync(bytes.ToArray()).AsTask());
        IAssetRequest[] requests =
        [
            Service.LoadTemporaryBundle("https://any.invalid/extra.zip", 1),
            Service.LoadTemporaryBundle(Icon, 1),
            Service.LoadTemporaryTexture(Film, 1),
            Service.LoadBundle("icon", "low"),
        ];
        _run.Game.StepUntil(() => requests.All(request => request.IsDone));

        // The real zip ends with 0. The three with 200 arrived but hold the wrong kind of content:
        // a picture taken as a bundle, a film as a texture, and the picture again as a configured
        // bundle.
        Assert.Equal([0, 200, 200, 200], requests.Select(request => request.StatusCode));
        Assert.Equal("hello", Assets.Require<TextAsset>("extra/note").Text);
    }

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// Changes the live node in memory only, so the change lasts until the next restart.
    /// </summary>
    private static AssetsConfigNode Configure(AssetsResourceVariant variant)
    {
        var node = Core.Config.GetConfigNode<AssetsConfigNode>(AssetsConfigNode.ConfigKey)!;
        node.serverConfig = new() { url = PromoRun.Files };
        node.resources = [new() { identifier = "icon", variants = [variant] }];
        return node;
    }

    /// <summary>
    /// Both callbacks complete the same task, so a failed download is returned for inspection and
    /// doesn't throw. SetResult throws when called twice, so exactly one callback may come. The 90
    /// seconds leave time for a stalled download to give up.
    /// </summary>
    private IAssetFileDownloadRequest Download(string url, uint version = 1)
    {
        var ended = new TaskCompletionSource<IAssetFileDownloadRequest>();
        Service.DownloadTemporaryResource(url, version, null, ended.SetResult, ended.SetResult);
        return _run.Game.Finish(ended.Task, seconds: 90);
    }
}
