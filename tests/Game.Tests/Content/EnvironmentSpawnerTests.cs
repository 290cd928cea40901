/*
 * Checks how a day's environments are loaded from bundles, placed under their folders, retried,
 * and released again. Start publishes one small bundle per place and builds an inactive day with a
 * "Sets" parent; Spawner then attaches a manager whose Initialize does the work. Faults and slow
 * transfers on single bundles exercise the time limits and the retries. The outcome is read from
 * Standing, the download counts, the log and the bundles still loaded.
 */
using Engine.Content;
using Engine.Objects;
using Game.Content.Downloads;
using Game.Content.Environments;
using Rig.Backend;
using Simulation.Backend;

using static Game.Content.Environments.EnvTYPE;

namespace Game.Tests.Content;

public sealed class EnvironmentSpawnerTests : ContentHostTest
{
    /// <summary>
    /// The places that have both a bundle and a table record; Mansion is left out so that a test
    /// can ask for something unknown.
    /// </summary>
    private static readonly EnvTYPE[] Places = [Bar, Motel, Parking];

    // Made by Start.
    private SceneObject _day = null!;
    private SceneObject _sets = null!;

    protected override void Start()
    {
        base.Start();
        foreach (var place in Places)
        {
            // The Z position of 3 is the mark by which Standing tells a spawned place from a plain
            // folder.
            Host.Publish($"test-{place}", [], ($"test/{place}.xml", $"""<template><object name="{place}" position="1 2 3"/></template>"""));
        }

        Announce();
        _day = new SceneObject("Day") { ActiveSelf = false };
        _sets = new SceneObject("Sets", _day.Placement);
        // The lower-case name shows that folders are matched regardless of case. Parking gets no
        // folder, so it ends up directly under Sets.
        _ = new SceneObject("bar", _sets.Placement);
        _ = new SceneObject("Motel", _sets.Placement);
    }

    /// <summary>
    /// The query runs anew each time it is read, so it shows the tree as it is at that moment.
    /// </summary>
    private IEnumerable<string> Standing =>
        _sets.Walk(inactive: true).Where(item => item.Placement.LocalPosition.Z == 3).Select(item => item.Path);

    [Fact]
    public void Places_go_into_their_folders_and_what_the_table_lacks_is_left_out()
    {
        Start();
        Game.Finish(Spawner(Bar, Mansion, Bar, Motel, Parking).Initialize());

        Assert.Equal(["Day/Sets/bar/Bar", "Day/Sets/Motel/Motel", "Day/Sets/Parking"], Standing);
        Assert.All(
            ["Bar environment already spawned.", "No prefab found for Mansion", "Invalid Addressable reference for Mansion",
                "[Env] 3 environment(s) ready"],
            line => Assert.Equal(1, Logged(line)));
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void Places_hide_and_show_with_the_spawner_and_let_go_of_their_bundles_with_the_day()
    {
        Start();
        var spawner = Spawner(Bar);
        Game.Finish(spawner.Initialize());
        // The day is built inactive, and a child is active in the tree only if its parents are, so
        // the check on ActiveInTree needs this.
        _day.SetActive(true);
        var bar = Game.Find("bar/Bar");

        spawner.On = false;
        Assert.False(bar.ActiveSelf);
        spawner.On = true;
        Assert.True(bar.ActiveInTree);

        Things.Destroy(_day);
        Game.Step(2);
        Assert.Empty(ContentSystem.LoadedBundles);
    }

    [Fact]
    public void A_place_that_its_owner_releases_keeps_its_bundle_until_then()
    {
        Start();
        Game.Finish(Spawner(Bar).Initialize());
        _day.SetActive(true);
        var bar = Game.Find("bar/Bar");
        // From here the destroyed day no longer frees the bundle; it stays loaded until
        // ReleaseInstance is called for the place.
        bar.Require<AddressableInstanceReleaseOnDestroy>().DisableAutoRelease();

        Things.Destroy(_day);
        Game.Step(2);
        Assert.Single(ContentSystem.LoadedBundles);

        Assert.True(ContentSystem.ReleaseInstance(bar));
        Game.Step(2);
        Assert.Empty(ContentSystem.LoadedBundles);
    }

    [Fact]
    public void A_slow_load_holds_its_slice_for_20_seconds_and_is_never_started_twice()
    {
        Start();
        Trickle(Bar, seconds: 25);
        var spawning = Spawner(Places).Initialize();
        Game.Wait(19);
        // At 19 seconds Bar is still loading, Motel has been requested and Parking has not: two
        // places make a slice, and the next slice waits.
        Assert.Equal((1, 0), (Downloads("test-Motel"), Downloads("test-Parking")));

        Game.Finish(spawning);
        Assert.Equal(1, Logged("[Env] Bar still loading after 20s -- will keep waiting."));
        // Bar takes 25 seconds and so outlasts its 20, but the running load is kept and a single
        // download brings it in.
        Assert.Equal((3, 1), (Standing.Count(), Downloads("test-Bar")));
    }

    [Fact]
    public void What_arrives_after_the_last_attempt_is_destroyed()
    {
        Start();
        Trickle(Bar, seconds: 70);
        // Three attempts of 20 seconds end at 60, so 61 is enough for giving up, while the bundle
        // itself needs 70.
        Game.Finish(Spawner(Bar).Initialize(), seconds: 61);
        Assert.Equal("[Env] gave up on Bar after 3 attempts -- the day continues without them.", Assert.Single(Game.Errors).Text);

        // The load goes on after the spawner has given up, so its instance turns up later and must
        // be destroyed and its bundle let go.
        Game.StepUntil(() => Logged("[Addressables] Abandoned instance 'Bar") == 1);
        Game.Step(2);
        Assert.Empty(Standing);
        Assert.Empty(ContentSystem.LoadedBundles);
    }

    [Fact]
    public void A_load_that_keeps_failing_is_tried_three_times_and_the_rest_stands()
    {
        Start();
        Game.Backend.Set("bundles", Fault.NotFound, only: "test-Bar");
        Game.Finish(Spawner(Bar, Motel).Initialize());

        // Here each attempt fails outright and asks again, so there are three downloads, unlike a
        // slow load, which is asked for once.
        Assert.Equal((3, 3, 1), (Downloads("test-Bar"), Logged("[Env] Bar failed to spawn: "), Logged("gave up on Bar after")));
        Assert.Equal(["Day/Sets/Motel/Motel"], Standing);
    }

    [Fact]
    public void An_offline_device_holds_the_second_attempt_until_it_is_back()
    {
        Start();
        Game.Backend.Set(LocalBackend.AllRoutes, Fault.Offline);
        var spawning = Spawner(Bar).Initialize();
        // 90 seconds is longer than three attempts of 20, so time spent offline must not use the
        // attempts up.
        Game.Wait(90);
        Assert.False(spawning.IsCompleted);

        Game.Backend.ClearFaults();
        Game.Finish(spawning);
        Assert.Single(Standing);
    }

    [Fact]
    public void A_day_that_is_torn_down_meanwhile_leaves_nothing_loaded()
    {
        Start();
        Game.Backend.Set("bundles", Fault.Slow(3));
        var spawning = Spawner(Places).Initialize();
        Game.Wait(1);
        Things.Destroy(_day);
        // The spawner has to stop within a second of the teardown instead of waiting for the slow
        // answers.
        Game.Finish(spawning, seconds: 1);
        // Gives the answers still under way time to arrive, so that anything they load would show
        // up below.
        Game.Wait(5);

        Assert.Equal(0, Downloads("test-Parking"));
        Assert.Empty(ContentSystem.LoadedBundles);
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void A_side_storys_spawner_matches_folders_by_name_and_warns_where_there_is_none()
    {
        Start();
        var spawner = _day.Add<MainEnviromentManager>();
        spawner.enviromentDatabase = new MainEnviromentSO { enviromentList = [Record(MainEnvType.Bar), Record(MainEnvType.Parking)] };
        spawner.environmentsParent = _sets;
        spawner.environmentsToSpawn = [MainEnvType.Bar];
        Game.Finish(spawner.Initialize());
        // Initialize placed one environment and this call places a second, so the "2
        // environment(s) ready" line counts both.
        Game.Finish(spawner.SpawnByType(MainEnvType.Parking));

        Assert.Equal(["Day/Sets/bar/Bar", "Day/Sets/Parking"], Standing);
        Assert.Equal(1, Logged("[MainEnviromentManager] No child named 'Parking' under 'Sets' -- spawning it there"));
        Assert.Equal(1, Logged("[GenericEnviromentManager] 2 environment(s) ready"));
    }

    /// <summary>
    /// The address has to match the path published in Start, without its ".xml". Being generic, it
    /// serves both kinds of place enum.
    /// </summary>
    private static EnvData<T> Record<T>(T place) where T : struct, Enum =>
        new() { envType = place, prefabAddressableReference = new($"test/{place}") };

    /// <summary>
    /// The table holds the same three records whatever is asked for; the arguments only choose what
    /// to spawn. Start must have run, since the day and its sets are made there.
    /// </summary>
    private EnviromentManager Spawner(params EnvTYPE[] places)
    {
        var spawner = _day.Add<EnviromentManager>();
        spawner.enviromentDatabase = new EnviromentSO { enviromentList = [.. Places.Select(Record)] };
        spawner.environmentsParent = _sets;
        spawner.environmentsToSpawn = [.. places];
        return spawner;
    }

    // A late answer would run into the limit on silence, so the bytes come slowly instead.
    private void Trickle(EnvTYPE place, double seconds)
    {
        var bundle = ContentSystem.Catalogue.Bundles.Single(bundle => bundle.Name == $"test-{place}");
        // Spreads the bundle evenly over the wanted time: 1000 bytes in 25 seconds would give a
        // limit of 40 bytes a second.
        Game.Backend.Set("bundles", Fault.SpeedLimit(bundle.Size / seconds), only: bundle.Name);
    }
}
