/*
 * Plays the life of bundled content from the build to the running game. For each test the
 * constructor builds the sample content, then starts a game with a local backend that serves the
 * build's server folder. A test sets faults on the backend, asks the ContentSystem for something
 * and lets Finish run the game until the handle is done. What happened is then read from the
 * requests the backend saw, the bundle files in the cache and the list of loaded bundles.
 */
using System.Runtime.CompilerServices;
using ContentBuild.Frame;
using Engine.Content;
using Engine.Hosting;
using Engine.Loading;
using Engine.Objects;
using Engine.Storage;
using Engine.Testing;
using Rig.Backend;
using Simulation.Backend;

namespace ContentBuild.Tests;

/// <summary>The whole way: built into bundles, served by the backend, fetched and loaded by the content system.</summary>
public sealed class DeliveryTests : IDisposable
{
    /// <summary>
    /// An address, which is the path without its extension. It serves both as a key for the content
    /// system and, with .xml added, as the name of the file.
    /// </summary>
    private const string Day = "days/one/day";

    /// <summary>
    /// The script makes day1 depend on people, so whatever needs day1 brings in two bundles. The
    /// noise gives day1 some weight, since its progress could hardly be measured otherwise.
    /// </summary>
    private readonly SampleContent _content = new(
        (Day
            + ".xml", """<template><object name="Day" position="1 2 3"><SampleDay script="people/wren" tables="@days/one/goal"/></object></template>"""),
        ("days/one/goal.xml", """<asset type="SampleTable" goal="500"/>"""),
        ("days/one/set.xml", """<scene><object name="Set"/></scene>"""),
        ("days/one/noise.txt", Noise(300_000)),
        ("people/wren.txt", "Wren"),
        ("scenes/main.xml", """<scene><object name="Main"/></scene>"""),
        ("bundles/all.xml", """
            <bundles>
              <bundle name="day1" labels="Day1" files="days/one/**"/>
              <bundle name="people" labels="People" files="people/**"/>
              <bundle name="shipped" labels="Main" files="scenes/*" packaged="true"/>
            </bundles>
            """));

    private readonly GameHarness _game;

    public DeliveryTests()
    {
        // The build has to be done before the game starts, because game and backend read its
        // output. A problem here would make the tests below fail for reasons of no use to the
        // reader.
        Assert.Empty(_content.Build().Problems);
        var setup =
            new GameSetup { DataFolder = _content.Options.DataFolder, ProfileFolder = _content.Profile, Assemblies = [GetType().Assembly] };
        _game = GameHarness.Start(setup.Then(() => LocalBackend.Start(_content.Options.ServerFolder)));
    }

    private LocalBackend Backend => _game.Backend;

    /// <summary>
    /// Counts requests and not successes, so a download that failed or was cancelled is in the
    /// number too.
    /// </summary>
    private int Downloads => Backend.Requests.Count(request => request.EndsWith(".zip", StringComparison.Ordinal));

    /// <summary>
    /// The paths are relative to the content cache. Catalogues are kept in the same place and are
    /// left out, so a test can count bundles alone.
    /// </summary>
    private static List<string> Cached =>
        Folders.List(Path.Combine(Files.Cache, "content")).FindAll(path => !path.StartsWith("catalogues", StringComparison.Ordinal));

    public void Dispose()
    {
        // The game goes first, since it and its backend still use the folders that the content
        // deletes.
        _game.Dispose();
        _content.Dispose();
    }

    [Fact]
    public void A_fetched_day_plays_offline_after_a_restart()
    {
        var total = _content.Catalogue.Bundles.Sum(bundle => bundle.Size);
        // The keys overlap, as Day lies in the bundle labelled Day1, but a bundle must be counted
        // once.
        Assert.Equal(total, Finish(ContentSystem.Size("Day1", "People", Day, "Main")));
        // At half the total per second, one second of waiting should bring the progress to about a
        // half.
        Backend.Set("bundles", Fault.SpeedLimit(total / 2.0));

        var fetch = ContentSystem.Fetch("Day1");
        _game.Wait(1);
        // Day1 needs day1 and people, yet its total equals the sum over the whole catalogue. That
        // holds only if the packaged bundle adds nothing to download.
        Assert.Equal(total, fetch.Progress.Total);
        Assert.InRange(fetch.Progress.Fraction, 0.4f, 0.6f);
        // About half is still missing at this point. Letting go of the handle must not stop the
        // fetch, or the size asked for after the restart would not be 0.
        fetch.Release();
        _game.Wait(2);
        _game.Restart();
        // From here on nothing can come over the network, so what loads must come from the cache
        // or the package.
        Backend.Set(LocalBackend.AllRoutes, Fault.Offline);

        Assert.Equal(0, Finish(ContentSystem.Size("Day1")));
        var parent = new SceneObject("Parent").Placement;
        var day = Finish(ContentSystem.Spawn(Day, parent));
        Assert.Equal((parent, new Vector3(1, 2, 3)), (day.Placement.Parent, day.Placement.LocalPosition));
        Assert.Equal("Wren", day.Require<SampleDay>().Script?.Text);
        Assert.Equal(500, Finish(day.Require<SampleDay>().Tables[0].Load()).Goal);
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// The status is 0 where no answer arrived, and 200 where the answer began well but its body
    /// was no good.
    /// </summary>
    [Theory]
    [InlineData("offline", 0)]
    [InlineData("404", 404)]
    [InlineData("500", 500)]
    [InlineData("broken", 200)]
    [InlineData("stalled", 0)]
    [InlineData("stalled-at-half", 200)]
    public void A_failed_download_installs_nothing_and_a_retry_works(string fault, int status)
    {
        // The people bundle is spared, so it arrives, stays in the cache and isn't fetched again
        // by the retry. That makes three requests: people once and day1 twice.
        Backend.Set("bundles", Fault.Parse(fault), only: "day1");
        var failure = Assert.Throws<ContentDownloadException>(() => Finish(ContentSystem.Spawn(Day)));

        Assert.Equal(status, failure.Result.Status);
        Assert.StartsWith("bundles/people/", Assert.Single(Cached));
        Assert.Empty(ContentSystem.LoadedBundles);
        Backend.ClearFaults();
        Assert.True(Finish(ContentSystem.Spawn(Day)).Require<SampleDay>().WasWoken);
        Assert.Equal(3, Downloads);
    }

    [Fact]
    public void A_full_disk_fails_each_bundle_and_leaves_nothing()
    {
        Files.SimulateDiskFull = true;

        var failure = Assert.Throws<AggregateException>(() => Finish(ContentSystem.Fetch("Day1")));

        // One failure is for day1 and one for people, which comes along as its dependency. Both
        // must be reported, not just the first.
        Assert.Equal(2, failure.InnerExceptions.Count(Files.IsDiskFull));
        Assert.Empty(Cached);
    }

    [Fact]
    public void A_small_bundle_that_would_unpack_to_a_huge_one_is_refused()
    {
        // The running game has the old catalogue, so it is ended before the new build and another
        // is started with the same setup. Dispose will later end the first one a second time,
        // which it has to bear.
        _game.Dispose();
        // This makes 20 * 1,048,576 blanks, or 20 MB, which pack down to some KB.
        _content.Write("people/wren.txt", new string(' ', 20 << 20));
        _content.Build();
        using var game = GameHarness.Start(_game.Setup);

        // The helper Finish would run the game that has ended, so the new one is asked directly.
        var failure = Assert.Throws<AssetException>(() => game.Finish(ContentSystem.Load<TextAsset>("people/wren").Task));

        Assert.Matches(@"^people/wren.txt can't be read: Its bundle of \d+ KB would unpack to 20 MB\.$", failure.Message);
    }

    [Fact]
    public void A_bundle_that_rots_in_the_cache_is_fetched_again()
    {
        Finish(ContentSystem.Fetch("People"));
        var path = Path.Combine(Files.Cache, "content", Assert.Single(Cached));
        // Zeros of the same length: a check of the file's size alone would not notice the damage.
        File.WriteAllBytes(path, new byte[new FileInfo(path).Length]);

        Assert.Equal("Wren", Finish(ContentSystem.Load<TextAsset>("people/wren")).Text);
        Assert.Equal(2, Downloads);
    }

    [Fact]
    public void Keys_are_addresses_or_labels_and_only_locating_forgives_an_unknown_one()
    {
        Assert.Empty(Finish(ContentSystem.Locate("Common_Env_Day1")));
        // The four are day, goal, set and noise, whatever their type. LoadAll below narrows the
        // same label to the one SampleTable.
        Assert.Equal(4, Finish(ContentSystem.Locate("Day1")).Count);
        Assert.Equal(500, Assert.Single(Finish(ContentSystem.LoadAll<SampleTable>("Day1"))).Goal);
        Assert.Equal("Main", Finish(ContentSystem.LoadScene("Main")).Scene?.Roots[0].Name);

        // A single unknown key spoils the whole request, even beside a good one as in the first
        // call. The calls themselves must not throw; the error is found on the handle after the
        // game has stepped.
        ContentHandle[] failing =
        [
            ContentSystem.Size("Day1", "Day9"), ContentSystem.Fetch("Day9"), ContentSystem.Load<TextAsset>("Day9"), ContentSystem.Spawn(""),
        ];
        _game.Step(2);
        Assert.All(failing, handle => Assert.IsType<InvalidKeyException>(handle.Error));
    }

    [Fact]
    public void A_reference_shares_its_load_and_a_release_really_drops_it()
    {
        var reference = new ContentRef<TextAsset>("people/wren");
        // The stalled download keeps the first load open, so that the reference can be asked again
        // and released in the middle of it.
        Backend.Set("bundles", Fault.Stalled);
        var first = reference.Load();
        _game.Wait(1);
        Assert.Same(first, reference.Load());

        reference.Release();
        var second = reference.Load();
        _game.Wait(1);
        // The second request is already on its way and now goes through. The count of two below
        // shows that it is neither the first one taken up again nor followed by a third.
        Backend.ClearFaults();

        Assert.Equal("Wren", Finish(second).Text);
        Assert.True(first is { IsValid: false, Task.IsCanceled: true });
        Assert.Equal(2, Downloads);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void One_callers_release_leaves_the_shared_download_to_the_other()
    {
        Backend.Set("bundles", Fault.Slow(2));
        var (leaving, staying) = (ContentSystem.Load<TextAsset>("people/wren"), ContentSystem.Load<TextAsset>("people/wren"));
        _game.Wait(1);

        // Both loads wait for one download. Cancelling it here would fail the other caller or cost
        // a second request.
        leaving.Release();

        Assert.Equal("Wren", Finish(staying).Text);
        Assert.Equal(1, Downloads);
    }

    [Fact]
    public void Releasing_the_last_instance_frees_its_bundles_and_their_memory()
    {
        var other = ContentSystem.Spawn(Day);
        // The other instance is still held, so both bundles must stay loaded although this one has
        // been released.
        var script = SpawnAndRelease();
        Assert.Equal(2, ContentSystem.LoadedBundles.Count);

        other.Release();
        // The game gets two steps to drop its own references before the collector runs; the weak
        // reference would still be alive if something held the script.
        _game.Step(2);
        GC.Collect();

        Assert.Empty(ContentSystem.LoadedBundles);
        Assert.False(Assets.Exists(Day));
        Assert.Empty(Finder.All<SampleDay>(inactive: true));
        Assert.False(script.IsAlive);
    }

    [Fact]
    public void An_instance_whose_parent_has_gone_never_wakes_and_can_be_released()
    {
        var parent = new SceneObject("Parent");
        var late = ContentSystem.Spawn(Day, parent.Placement);
        // The parent goes while the instance is still loading. The spawn must finish all the same,
        // since its caller needs the instance to release the bundles.
        Things.Destroy(parent);

        var day = Finish(late);

        Assert.False(day.Require<SampleDay>().WasWoken);
        Assert.True(ContentSystem.ReleaseInstance(day));
        Assert.Empty(ContentSystem.LoadedBundles);
    }

    [Fact]
    public void A_scene_waits_for_its_activation_and_takes_its_content_with_it()
    {
        var scene = Finish(ContentSystem.LoadScene("days/one/set", activate: false));
        // The scene is loaded by now, and further steps must not bring its objects to life until
        // it is activated.
        _game.Step(3);
        Assert.Null(Finder.FindActive("Set"));
        Assert.Equal(["days/one/set.xml"], ContentSystem.LoadedBundles.SelectMany(bundle => bundle.ScenePaths));

        _game.Finish(scene.ActivateAsync());
        _game.Find("Set");
        // Nobody releases the first scene here. Loading another one in its place has to be enough
        // to free its bundle.
        Scenes.Load("main");
        _game.Step();

        Assert.Empty(ContentSystem.LoadedBundles);
    }

    [Fact]
    public void An_update_is_kept_for_its_version_and_old_bundles_can_be_cleared()
    {
        // The server has no folder for AV1 yet, so the catalogue from the build stays in use and
        // there is no update to find.
        Finish(ContentSystem.Start("AV1"));
        Finish(ContentSystem.Fetch("People"));
        Assert.False(Finish(ContentSystem.CheckForUpdate()));
        var people = PublishPeople("Wren, older");

        Assert.True(Finish(ContentSystem.CheckForUpdate()));
        Finish(ContentSystem.UpdateCatalogue());
        _game.Restart();
        // The update was stored for AV1, so another version must still start with the catalogue
        // from the build.
        Assert.Equal(_content.Catalogue.Hash, Finish(ContentSystem.Start("AV0")).Hash);
        Finish(ContentSystem.Start("AV1"));

        Assert.Equal("Wren, older", Finish(ContentSystem.Load<TextAsset>("people/wren")).Text);
        // Both versions of the people bundle are now in the cache, under different hashes.
        // Clearing keeps the one whose hash is passed in.
        Assert.Equal(2, Cached.Count);
        ContentSystem.ClearOtherVersions(people);
        Assert.Equal($"bundles/people/{people.Hash}.zip", Assert.Single(Cached));
    }

    [Theory]
    [InlineData("\"Name\": \"shipped\"", "\"Name\": \"../../escape\"")]
    [InlineData("\"Hash\": \"\"", "\"Hash\": \"../../escape\"")]
    [InlineData("people/wren.txt", "../wren.txt")]
    [InlineData("people/wren.txt", "/etc/passwd")]
    [InlineData("\"Dependencies\": []", "\"Dependencies\": [\"unknown\"]")]
    [InlineData("\"Dependencies\": []", "\"Dependencies\": null")]
    [InlineData("\"Format\": 1", "\"Format\": 2")]
    public void A_hostile_catalogue_is_refused_and_the_old_one_stays(string honest, string hostile)
    {
        var path = Path.Combine(_content.Options.ServerFolder, "content", Catalogue.FileName);
        File.WriteAllText(path, File.ReadAllText(path).Replace(honest, hostile, StringComparison.Ordinal));
        // The hash is made to fit the changed text. Otherwise the catalogue would be refused for
        // its hash, and what it says would not be tested.
        File.WriteAllText(Path.ChangeExtension(path, ".hash"), Catalogue.HashOf(File.ReadAllBytes(path)));

        Assert.Throws<InvalidDataException>(() => Finish(ContentSystem.UpdateCatalogue()));

        Assert.Equal(_content.Catalogue.Hash, ContentSystem.Catalogue.Hash);
        Assert.Empty(Folders.List(Files.Cache));
    }

    /// <summary>
    /// Random bytes hardly shrink when packed, and Base64 turns them into text, four characters for
    /// three bytes: 300,000 bytes give 400,000 characters. The fixed seed gives the same text on
    /// each run.
    /// </summary>
    private static string Noise(int bytes) =>
        Convert.ToBase64String(new Random(1).GetItems<byte>([.. Enumerable.Range(0, 256).Select(n => (byte)n)], bytes));

    /// <summary>
    /// Runs the game until the task is done, then returns its result or throws its error, which the
    /// tests on failures catch.
    /// </summary>
    private T Finish<T>(ContentHandle<T> handle) => _game.Finish(handle.Task);

    /// <summary>
    /// A method of its own that is not inlined, so that no local variable in the calling test keeps
    /// the instance or its script from being collected.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference SpawnAndRelease()
    {
        var day = Finish(ContentSystem.Spawn(Day));
        ContentSystem.ReleaseInstance(day);
        return new WeakReference(day.Require<SampleDay>().Script);
    }

    // Builds a newer bundle elsewhere and lays it on the server as content version AV1. Unchecked, since a check needs a
    // session of its own.
    private Bundle PublishPeople(string text)
    {
        using var newer =
            new SampleContent(("people/wren.txt", text), ("bundles/a.xml", "<bundle name='people' labels='People' files='people/**'/>"));
        Builder.Run(newer.Options, [new Bundles.BundleClaimStep(), new Bundles.BundleStep()]);
        // The move has to come before the end of the method, where the temporary folder is
        // deleted. The catalogue can still be read afterwards, because it is taken from the data
        // folder.
        Directory.Move(Path.Combine(newer.Options.ServerFolder, "content"), Path.Combine(_content.Options.ServerFolder, "content", "AV1"));
        return newer.Catalogue.Bundles[0];
    }
}
