using System.IO.Compression;
using Engine.Runtime;
using Engine.Storage;
using Engine.Testing;
using Kestrum;
using Kestrum.Config;
using Kestrum.Serialization.Json;

namespace Framework.Tests;

public sealed class PatchTests : IDisposable
{
    private const string Package = FrameworkRun.Talkative + """
        ,"a":{"x":1,"y":2,"name":null,"fixedSize":[1,2],"growing":[1],"prices":{"tea":3},"inner":{"x":4}}
        ,"glossary":{"words":["a","b"]}
        """;

    private const string PatchA = """{"a":{"x":5,"z":7}}""";
    private const string PatchB = """{"a":{"y":9}}""";

    private readonly TemporaryFolder _profile = new();
    private readonly GameHarness _game;

    public PatchTests() => _game = GameHarness.Start(FrameworkRun.Setup(Package, typeof(NeedsHost)) with { ProfileFolder = _profile.Path });

    private static Node Record => Core.Config.GetConfigNode<Node>("a") ?? throw new InvalidOperationException("The node can't be read.");

    private static string Values =>
        $"{Core.Config.GetProperty("a/x")} {Core.Config.GetProperty("a/y")} {Core.Config.GetProperty("a/z")}".Trim();

    public void Dispose()
    {
        _game.Dispose();
        _profile.Dispose();
    }

    [Fact]
    public void Each_patch_undoes_the_last_also_across_a_restart()
    {
        ConfigTools.ApplyPatch(PatchA, permanent: true);
        Assert.Equal("""{"a":{"x":1,"z":null}}""", File.ReadAllText(Stored(ConfigTools.LastCounterPatchFilename)));
        _game.Restart();
        Assert.Equal("5 2 7", Values);

        ConfigTools.ApplyPatch(PatchB, permanent: true);
        Assert.Equal("1 9 null", Values);
        ConfigTools.ApplyPatch(PatchB, permanent: true);
        Assert.Single(_game.Lines("New patch is identical to currently applied one"));

        ConfigTools.ApplyPatch("""{"a":{"x":8}}""", permanent: false);
        Assert.Equal("8 2 null", Values);
        _game.Restart();
        Assert.Equal("1 9", Values);
    }

    [Fact]
    public void A_quoted_null_in_a_list_is_text_in_the_live_record_as_after_a_restart()
    {
        var record = Core.Config.GetConfigNode<Glossary>("glossary");

        ConfigTools.ApplyPatch("""{"glossary":{"words":["null",null]}}""", permanent: true);

        Assert.Equal(["null", null], record?.words);
        _game.Restart();
        Assert.Equal(["null", null], Core.Config.GetConfigNode<Glossary>("glossary")?.words);
    }

    [Theory]
    [InlineData("framewrightHostServiceType", "No.Such.Host", true)]
    [InlineData("loggerConfiguratorServiceType", "System.String", false)]
    public void A_stored_patch_that_fails_the_start_twice_is_not_stored_again(string service, string type, bool retries)
    {
        var harmful = $$"""{"a":{"x":5},"servicesFacade":{"servicesConfig":{"{{service}}":"{{type}}"} } }""";
        for (var round = 0; round < 2; round++)
        {
            ConfigTools.ApplyPatch(harmful, permanent: true);
            _game.Restart();
            Assert.True(Core.HasFailed);

            if (retries)
            {
                _game.Finish(Core.InitializeAsync());
            }
            else
            {
                _game.Restart();
            }

            Assert.Equal((true, "1 2"), (Core.IsInitialized, Values));
        }

        ConfigTools.ApplyPatch(harmful, permanent: true);
        Assert.Equal("5 2", Values);
        _game.Restart();
        Assert.Equal((true, "1 2"), (Core.IsInitialized, Values));

        ConfigTools.ApplyPatch(harmful, permanent: true);
        ConfigTools.ApplyPatch(PatchB, permanent: true);
        Assert.Equal("1 9", Values);
        _game.Restart();
        Assert.Equal("1 9", Values);
    }

    [Fact]
    public void Starts_that_fail_for_another_reason_now_and_then_leave_no_mark_on_the_patch()
    {
        _game.Dispose();
        var isBroken = false;
        var setup = FrameworkRun.Setup(Package, typeof(Moody)) with { ProfileFolder = _profile.Path };
        using var game = GameHarness.Start(setup.Then(() => Session.State<Moody.Mood>().IsBad = isBroken));
        ConfigTools.ApplyPatch(PatchA, permanent: true);

        for (var round = 0; round < 3; round++)
        {
            isBroken = true;
            game.Restart();
            Assert.True(Core.HasFailed);

            isBroken = false;
            game.Restart();
            ConfigTools.ApplyPatch(PatchA, permanent: true);
            game.Restart();
            Assert.Equal("5 2 7", Values);
        }
    }

    [Fact]
    public void After_a_kill_just_behind_a_patch_the_one_before_can_come_back()
    {
        ConfigTools.ApplyPatch(PatchA, permanent: true);
        _game.Step();
        ConfigTools.ApplyPatch(PatchB, permanent: true);
        _game.Restart(kill: true);
        Assert.Equal("1 9", Values);

        ConfigTools.ApplyPatch(PatchA, permanent: true);

        Assert.Equal("5 2 7", Values);
    }

    [Fact]
    public void The_stored_patch_undoes_a_later_one_that_could_not_be_stored()
    {
        ConfigTools.ApplyPatch(PatchA, permanent: true);
        Files.SimulateDiskFull = true;
        ConfigTools.ApplyPatch(PatchB, permanent: true);

        ConfigTools.ApplyPatch(PatchA, permanent: true);

        Assert.Equal("5 2 7", Values);
    }

    [Fact]
    public void What_two_patches_in_a_row_added_is_undone_by_the_third()
    {
        ConfigTools.ApplyPatch("""{"a":{"extra":{"k":1}}}""", permanent: true);
        ConfigTools.ApplyPatch("""{"a":{"extra":{"k":2}}}""", permanent: true);
        ConfigTools.ApplyPatch(PatchB, permanent: true);

        Assert.Null(Core.Config.GetPropertyTree("a/extra"));
    }

    [Fact]
    public void A_start_after_a_stop_loads_the_configuration_afresh()
    {
        ConfigTools.ApplyPatch(PatchB, permanent: true);
        ConfigTools.ApplyPatch(PatchA, permanent: false);

        Core.Deinitialize();
        Assert.Equal("5 2 7", Values);
        Core.Initialize();
        Assert.Equal("1 9", Values);
    }

    [Fact]
    public void A_package_may_hold_its_configuration_compressed()
    {
        const string text = """{"a":{"x":"é"}}""";
        _game.Dispose();
        using var package = new TemporaryFolder();
        Directory.CreateDirectory(Path.Combine(package.Path, "Core"));
        File.WriteAllText(Path.Combine(package.Path, Kestrum.Data.Config.ConfigHash.ResourcePath), ConfigTools.GetChecksum(text));
        using (var packed =
            new GZipStream(File.Create(Path.Combine(package.Path, ConfigTools.RelativeCompressedConfigPath)), CompressionLevel.Fastest))
        {
            packed.Write(System.Text.Encoding.UTF8.GetBytes(text));
        }

        using var game = GameHarness.Start(FrameworkRun.Setup() with { DataFolder = package.Path });

        Assert.Equal((true, true, "é"), (Core.IsInitialized, ConfigTools.IsHashValid, Values));
        Assert.Same(Core.Config, ConfigTools.LoadConfig());
    }

    [Fact]
    public void A_new_package_drops_the_stored_patch()
    {
        ConfigTools.ApplyPatch(PatchA, permanent: true);
        _game.Dispose();

        using var updated = GameHarness.Start(FrameworkRun.Setup(Package + ",\"b\":{}") with { ProfileFolder = _profile.Path });

        Assert.Equal("1 2", Values);
        Assert.Empty(Directory.GetFiles(Files.Persistent));
    }

    [Fact]
    public void A_patch_that_could_not_be_stored_is_stored_the_next_time()
    {
        ConfigTools.ApplyPatch(PatchA, permanent: true);
        Files.SimulateDiskFull = true;
        ConfigTools.ApplyPatch(PatchB, permanent: true);
        Files.SimulateDiskFull = false;
        Assert.Equal("1 9 null", Values);
        Assert.Equal(PatchA, File.ReadAllText(Stored(ConfigTools.LastPatchFilename)));
        Assert.Equal(2, Directory.GetFiles(Files.Persistent).Length);

        ConfigTools.ApplyPatch(PatchB, permanent: true);
        _game.Restart();

        Assert.Equal("1 9", Values);
    }

    [Fact]
    public void A_forgotten_patch_holds_for_the_run_and_can_be_stored_again()
    {
        ConfigTools.ApplyPatch(PatchA, permanent: true);
        ConfigTools.DeleteLastConfigPatch();
        Assert.Equal("5 2 7", Values);
        Assert.Empty(Directory.GetFiles(Files.Persistent));

        ConfigTools.ApplyPatch(PatchA, permanent: true);
        Assert.Equal(PatchA, File.ReadAllText(Stored(ConfigTools.LastPatchFilename)));
        ConfigTools.DeleteLastConfigPatch();
        _game.Restart();

        Assert.Equal("1 2", Values);
    }

    [Fact]
    public void A_missing_counter_patch_refuses_new_patches_and_a_damaged_patch_is_dropped()
    {
        ConfigTools.ApplyPatch(PatchA, permanent: true);
        File.Delete(Stored(ConfigTools.LastCounterPatchFilename));
        ConfigTools.ApplyPatch(PatchB, permanent: true);
        Assert.Equal("5 2 7", Values);

        File.WriteAllText(Stored(ConfigTools.LastPatchFilename), "garbage");
        _game.Restart();

        Assert.True(Core.IsInitialized);
        Assert.Equal("1 2", Values);
    }

    [Fact]
    public void A_live_record_changes_in_place_and_is_told_once()
    {
        var (record, told) = (Record, 0);
        record.UpdatedExternally += () => told++;

        ConfigTools.ApplyPatch(
            """{"a":{"x":"oops","why":6,"fixedSize":{"5":9},"growing":{"2":7},"prices":{"tea":4,"new":1},"inner":{"x":8},"nope":1}}""", permanent: false);

        Assert.Same(record, Record);
        Assert.Equal(1, told);
        Assert.Equal(
            """{"x":0,"why":6,"name":null,"fixedSize":[1,2],"growing":[1,0,7],"prices":{"tea":4},"inner":{"x":8}}""", Json.SerializeToString(record));
        Assert.Equal(3, _game.Errors.Count);
    }

    [Theory]
    [InlineData("""{"a":{"inner":null}}""")]
    [InlineData("""{"a":{"name":"x,y}"}}""")]
    [InlineData("""{"a":{"inner":"text","growing":"text"}}""")]
    [InlineData("""{"a":{"growing":{"2000000000":1,"-1":2,"first":3}}}""")]
    [InlineData("""{"a":{"inner":{"core_InstanceType":"System.IO.MemoryStream"}}}""")]
    [InlineData("""{"a":{"x":]}""")]
    [InlineData("deep")]
    public void The_next_patch_leaves_nothing_of_a_strange_one_in_the_record(string strange)
    {
        var record = Record;
        var before = Json.SerializeToString(record);

        var text = strange == "deep" ? "{\"a\":" + new string('[', 200_000) : strange;
        ConfigTools.ApplyPatch(text, permanent: true);
        ConfigTools.ApplyPatch(text + " ", permanent: true);
        ConfigTools.ApplyPatch("{}", permanent: true);

        Assert.Equal(before, Json.SerializeToString(record));
        Assert.DoesNotContain(_game.Log, line => line.Kind == LogKind.Exception);
    }

    [Fact]
    public void A_null_that_became_a_text_is_stored_in_quotes()
    {
        ConfigTools.ApplyPatch("""{"a":{"name":"x,y}"}}""", permanent: false);
        ConfigTools.ApplyPatch("""{"a":{"name":"other"}}""", permanent: true);

        Assert.Equal("""{"a":{"name":"x,y}"}}""", File.ReadAllText(Stored(ConfigTools.LastCounterPatchFilename)));
    }

    [Fact]
    public void The_throw_policy_follows_its_switch()
    {
        var semaphore = new Kestrum.Semaphore();
        semaphore.Release();
        Assert.Single(_game.Lines("Exception has not been thrown! Semaphore exception"));

        ConfigTools.ApplyPatch("""{"diagnostics":{"throwExceptions":"TRUE"}}""", permanent: false);

        Assert.Throws<InvalidOperationException>(semaphore.Release);

        Exceptions.Deinitialize();
        ConfigTools.ApplyPatch("""{"diagnostics":{"throwExceptions":"FALSE"}}""", permanent: false);
        Assert.Throws<InvalidOperationException>(semaphore.Release);
    }

    [Fact]
    public void A_plain_nodes_key_is_its_types_name_and_the_older_operations_find_the_same_record()
    {
        const string key = "Framework.Tests.PatchTests+Node, Framework.Tests";
        var type = Record.GetType();

        Assert.Equal((key, null), (Config.GetConfigNodeKey<Node>(), Config.GetConfigNodeKey<Inner>()));
        Assert.Equal((key, key), (JsonConfigNode.GetConfigKey<Node>(), JsonConfigNode.GetConfigKey(key)));
        Assert.Same(Record, Core.Config.GetDeserializedContainer<Node>("a"));
        Assert.Same(Record, Core.Config.GetDeserializedContainer(type, "a"));
        Assert.Same(Record, Core.Config.DeserializeContainer(Core.Config.GetPropertyTree("a")!, type));
    }

    [Fact]
    public void Leaves_tell_of_a_change_only_when_their_whole_level_is_merged()
    {
        List<string> heard = [];
        Core.Config.GetProperty("a/x")?.ValueChangedFrom += previous => heard.Add($"x was {previous}, now {Values}");
        Core.Config.GetProperty("a/inner/x")?.ValueChanged += _ => heard.Add("inner");
        Core.Config.GetPropertyTree("a")?.ObjectChanged += () => heard.Add("tree");

        ConfigTools.ApplyPatch("""{"a":{"x":5,"y":6,"z":7,"inner":{"x":0}}}""", permanent: false);

        Assert.Equal(["inner", "x was 1, now 5 6 7", "tree"], heard);
    }

    private static string Stored(string name) => Path.Combine(Files.Persistent, name);

    [ServiceInitializationConfiguration(true)]
    private sealed class Moody : CoreService
    {
        protected override void Initialize() => ObjectDisposedException.ThrowIf(Session.State<Mood>().IsBad, this);

        protected override void Deinitialize()
        {
        }

        public sealed class Mood
        {
            public bool IsBad { get; set; }
        }
    }

    public sealed class Node : JsonConfigNode
    {
        public int x;

        [SerializeToJsonAs("why")]
        public int y;

        public string? name;
        public int[]? fixedSize;
        public List<int>? growing;
        public Dictionary<string, int>? prices;
        public Inner? inner;
    }

    public sealed class Glossary : JsonConfigNode
    {
        public List<string?>? words;
    }

    public sealed class Inner
    {
        public int x;
    }

    [RequiredServices(typeof(Kestrum.Vantry.IFramewrightHostService))]
    private sealed class NeedsHost : CoreService
    {
        protected override void Initialize()
        {
        }

        protected override void Deinitialize()
        {
        }
    }
}
