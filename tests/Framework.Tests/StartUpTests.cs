using Engine.Objects;
using Engine.Runtime;
using Kestrum;
using Kestrum.Config;
using Kestrum.Initialization;
using Kestrum.Utility;
using Kestrum.Vantry;

namespace Framework.Tests;

public sealed class StartUpTests
{
    private const string Started = "Initialize service of type ";

    [ServiceIdentifyingType]
    public interface IShop : ICoreService;

    [Obsolete("An alias under test.")]
    public interface IOldShop : IShop;

    [Fact]
    public void Services_start_in_dependency_order_and_stop_in_exact_reverse()
    {
        using var game =
            FrameworkRun.Start(FrameworkRun.Talkative, typeof(IShop), typeof(NeedsShop), typeof(NeedsOldShop), typeof(Shop), typeof(Slow));
        Assert.True(Core.IsInitializing);
        Assert.NotNull(Core.GetModule<NeedsShop>());
        game.StepUntil(() => Core.IsInitialized);
        var order = game.Lines(Started);

        Core.Deinitialize();
        game.Step();

        Assert.Equal(
            ["Slow", "Shop", "NeedsShop", "NeedsOldShop"],
            order.Where(name => name.Contains('+')).Select(name => name.Split('+')[1].Trim('\'')));
        Assert.True(order.IndexOf($"'{typeof(FramewrightHostService)}'") < order.IndexOf($"'{typeof(Slow)}'"));
        Assert.Equal(Enumerable.Reverse(order), game.Lines("Deinitialize service of type "));
        Assert.Null(Core.GetService<IShop>());
        Assert.Null(Core.FramewrightHost);
        Assert.Null(Core.RemoteConfigHandler);
        Assert.Null(Finder.FindActive("FramewrightHost"));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("Missing required services: 'Framework.Tests.StartUpTests+IShop'.", typeof(NeedsShop))]
    [InlineData("Missing required services: 'No.Such.Service'.", typeof(NeedsNobody))]
    [InlineData("+IShop': 'Framework.Tests.StartUpTests+Shop', 'Framework.Tests.StartUpTests+OtherShop'", typeof(NeedsShop), typeof(Shop), typeof(OtherShop))]
    [InlineData("Cycle: Egg - TypeCoreServiceInitializer`1 -> Hen - TypeCoreServiceInitializer`1 -> Egg", typeof(Egg), typeof(Hen))]
    [InlineData("Service that failed to initialize is 'Framework.Tests.StartUpTests+Vital'", typeof(Vital))]
    [InlineData("Service that failed to initialize is 'Framework.Tests.StartUpTests+Unbuildable'", typeof(Unbuildable))]
    public void A_start_that_cannot_succeed_names_the_types_and_ends(string complaint, params Type[] services)
    {
        using var game = FrameworkRun.Start(FrameworkRun.Talkative, [typeof(IShop), .. services]);

        Assert.Contains(game.Errors, line => line.Text.Contains(complaint, StringComparison.Ordinal));
        Assert.True(Core.HasFailed);
        Assert.False(Core.IsInitializing);
        Assert.False(game.Finish(Core.InitializeAsync()));
    }

    [Fact]
    public void A_corrupted_configuration_fails_the_start_instead_of_hanging_it()
    {
        using var game = FrameworkRun.Start("oops");

        Assert.NotEmpty(game.Lines("Corrupted config file. Check config.json."));
        Assert.True(Core.HasFailed);
    }

    [Fact]
    public void A_service_that_throws_after_its_start_has_returned_fails_it_in_the_end()
    {
        using var game = FrameworkRun.Start(FrameworkRun.Talkative, typeof(ThrowsLater));
        game.Wait(29);
        Assert.True(Core.IsInitializing);

        game.Wait(2);
        Assert.True(Core.HasFailed);
        Assert.Single(game.Lines($"'{typeof(ThrowsLater)}' has not reported"));
    }

    [Fact]
    public void A_handler_that_cannot_be_created_is_no_handler()
    {
        using var game = FrameworkRun.Start(
            $$""" "servicesFacade":{"remoteConfigHandlerTypeName":"{{typeof(UnbuildableHandler)}}"} """, typeof(UnbuildableHandler));

        Assert.True(Core.IsInitialized);
        Assert.Null(Core.RemoteConfigHandler);
    }

    [Fact]
    public void The_input_service_holds_the_router_of_the_scene_UI()
    {
        using var game = FrameworkRun.Start();

        Assert.Same(Assert.Single(Finder.All<Engine.Ui.Interaction.PointerRouter>()), Core.Input?.EventSystem);
    }

    [Fact]
    public void A_retry_stops_what_the_failed_start_left_running()
    {
        using var game = FrameworkRun.Start(FrameworkRun.Talkative, typeof(Vital), typeof(Slow));
        game.StepUntil(() => Core.HasFailed);
        Session.State<Script>().IsMended = true;

        Assert.True(game.Finish(Core.InitializeAsync()));
        game.Step();

        Assert.False(Core.HasFailed);
        Assert.Single(Finder.All<HostFramewright>());
    }

    [Theory]
    [InlineData("", typeof(Optional))]
    [InlineData(""" "servicesFacade":{"ignoredInitializationFailureTypes":["Framework.Tests.StartUpTests+Vital"]} """, typeof(Vital))]
    public void A_tolerated_failure_lets_the_rest_start(string nodes, Type failing)
    {
        using var game = FrameworkRun.Start(nodes, failing, typeof(OtherShop));

        Assert.True(Core.IsInitialized);
        Assert.True(Core.GetService<OtherShop>()?.IsInitialized);
        Assert.Single(game.Lines("Exception while initializing services:"));
    }

    [Theory]
    [InlineData("\"TRUE\"", true)]
    [InlineData("false", false)]
    [InlineData("\"yes\"", false)]
    public void It_starts_by_itself_unless_told_otherwise(string setting, bool starts)
    {
        using var game = FrameworkRun.Start($$""" "servicesFacade":{"initializeCoreAutomatically":{{setting}}} """);

        Assert.Equal(starts, Core.IsInitialized);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Services_wait_for_an_awaitable_handler_only_when_asked_to(bool waits)
    {
        using var game = FrameworkRun.Start(
            $$""" "servicesFacade":{"remoteConfigHandlerTypeName":"{{typeof(Handler)}}","waitForRemoteConfig":"{{waits}}"} """, typeof(Handler));
        Assert.Equal(waits, Core.FramewrightHost is null);

        Assert.IsType<Handler>(Core.RemoteConfigHandler).Downloaded?.Invoke();

        Assert.True(Core.IsInitialized);
    }

    [Fact]
    public void A_silent_handler_holds_the_services_back_for_thirty_seconds_and_its_late_answer_starts_nothing()
    {
        using var game = FrameworkRun.Start(
            $$""" "servicesFacade":{"remoteConfigHandlerTypeName":"{{typeof(Handler)}}","waitForRemoteConfig":true} """, typeof(Handler));
        game.Wait(29);
        Assert.True(Core.IsInitializing);

        game.Wait(2);
        Assert.True(Core.IsInitialized);

        Assert.IsType<Handler>(Core.RemoteConfigHandler).Downloaded?.Invoke();
        Assert.Single(Finder.All<HostFramewright>());
    }

    [Fact]
    public void Listeners_hear_of_a_failure_a_success_and_a_stop_before_the_caller_does()
    {
        using var game = FrameworkRun.Start(""" "servicesFacade":{"initializeCoreAutomatically":false} """, typeof(Vital));
        var heard = new List<string>();
        Core.WillInitialize += () => heard.Add("starting");
        Core.InitializationFailed += () => heard.Add("failed");
        Core.InitializationSucceeded += () => heard.Add("started");
        Core.WillDeinitialize += () => heard.Add("stopping");
        Core.Deinitialized += () => heard.Add("stopped");

        Core.Initialize(outcome => heard.Add($"told {outcome}"));
        Session.State<Script>().IsMended = true;
        Core.Initialize(outcome => heard.Add($"told {outcome}"));
        game.StepUntil(() => Core.IsInitialized);
        Core.Deinitialize(() => heard.Add("told"));
        game.Step();

        Assert.Equal(["starting", "failed", "told False", "starting", "started", "told True", "stopping", "stopped", "told"], heard);
        Assert.False(Core.IsInitialized || Core.IsDeinitializing);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_shut_down_leaves_the_scene_and_on_request_the_stopped_services(bool clears)
    {
        using var game = FrameworkRun.Start();
        var kept = new SceneObject("Kept");
        Scenes.Move(kept, Core.Scene);
        var isDone = false;

        Core.ShutDown(clears, () => isDone = true);
        game.Step();

        Assert.Equal((true, false), (isDone, Core.IsInitialized));
        Assert.Equal(clears, Core.FramewrightHost is null);
        Assert.False(kept.IsDestroyed);
    }

    [Fact]
    public void The_activity_lasts_while_the_plugin_service_wants_no_touches()
    {
        using var game = FrameworkRun.Start(
            $$$""" "servicesFacade":{"servicesConfig":{"pluginsServiceType":"{{{typeof(Plugins)}}}"}} """, typeof(Plugins));
        var plugins = Assert.IsType<Plugins>(Core.Plugins);

        plugins.TakeTouches(false);
        Assert.True(Core.Activity?.IsEntered);

        plugins.TakeTouches(true);
        Assert.False(Core.Activity?.IsEntered);
    }

    [Fact]
    public void The_default_handler_patches_from_a_configured_plugin_service()
    {
        using var game = FrameworkRun.Start(
            $$$""" "servicesFacade":{"servicesConfig":{"pluginsServiceType":"{{{typeof(Plugins)}}}"}},"a":{"x":1} """, typeof(Plugins));
        var plugins = Assert.IsType<Plugins>(Core.Plugins);
        Assert.Equal("2", Core.Config.GetProperty("a/x")?.Value);

        plugins.Download("""{"a":{"x":3}}""");

        Assert.Equal("3", Core.Config.GetProperty("a/x")?.Value);
    }

    [Fact]
    public void Discovery_keeps_test_assemblies_out_and_follows_former_names()
    {
        using var game = FrameworkRun.Start(FrameworkRun.Talkative, typeof(Hen2));

        Assert.Empty(ReflectionUtility.GetInheritingTypes(typeof(IShop)));
        Assert.False(ReflectionUtility.TryRegisterIgnoredAssembly("Late"));
        Assert.Equal(typeof(Hen2[]), ReflectionUtility.GetTypeIncludingFormerNames("Old.Hen[]"));
        Assert.Equal(
            typeof(Hen2),
            ReflectionUtility.GetTypeIncludingFormerNames("Old.Hen, Gone, Version=1.0.0.0, Culture=neutral, PublicKeyToken=null"));
        Assert.Equal(
            typeof(List<Hen2>),
            ReflectionUtility.GetTypeIncludingFormerNames("System.Collections.Generic.List`1[[Old.Hen, Gone]], mscorlib"));

        ReflectionUtility.AddFormerTypeName("Old.Hen", "Older.Hen");
        Assert.Equal(typeof(Hen2), ReflectionUtility.GetTypeIncludingFormerNames("Older.Hen"));
        Assert.Equal(typeof(int), ReflectionUtility.GetDictionaryValueFieldInfo(typeof(Dictionary<string, int>))?.FieldType);
    }

    [Fact]
    public void The_log_filter_still_follows_patches_after_a_stop_and_a_start()
    {
        using var game = FrameworkRun.Start();
        Core.Deinitialize();
        Core.Initialize();

        ConfigTools.ApplyPatch("""{"logger":{"releaseBuildFilterSettings":{"typeFilter":4}}}""", permanent: false);
        Log.Warning("unheard");

        Assert.Empty(game.Lines("unheard"));
    }

    private sealed class Script
    {
        public bool IsMended { get; set; }
    }

    private abstract class Quiet : CoreService
    {
        protected override void Initialize()
        {
        }

        protected override void Deinitialize()
        {
        }
    }

    [RequiredServices]
    [InitializeAfterServices(typeof(Slow))]
    private sealed class Shop : Quiet, IShop;

    private sealed class OtherShop : Quiet, IShop;

    [RequiredServices(typeof(IShop))]
    private sealed class NeedsShop : Quiet;

    [RequiredModules("Framework.Tests.StartUpTests+IOldShop, Framework.Tests")]
    private sealed class NeedsOldShop : Quiet;

    [RequiredServices("No.Such.Service")]
    private sealed class NeedsNobody : Quiet;

    [RequiredServices(typeof(Hen))]
    private sealed class Egg : Quiet;

    [RequiredServices(typeof(Egg))]
    private sealed class Hen : Quiet;

    [FormerlyKnownAs("Old.Hen")]
    private sealed class Hen2;

    private class Optional : Quiet
    {
        protected override void Initialize()
        {
            if (!Session.State<Script>().IsMended)
            {
                throw new InvalidOperationException("Broken.");
            }
        }
    }

    [ServiceInitializationConfiguration(true)]
    [InitializeAfterServices(typeof(Slow))]
    private sealed class Vital : Optional;

    [ServiceInitializationConfiguration(true)]
    private sealed class Unbuildable : Quiet
    {
        public Unbuildable() => throw new InvalidOperationException("Broken.");
    }

    private sealed class Slow : AsyncCoreService
    {
        protected override void Initialize(Action<bool> callback) => Core.FramewrightHost?.InvokeAfterRealtime(() => callback(true), 0.5f);

        protected override void Deinitialize(Action callback) => MainThread.Post(callback);
    }

    [ServiceInitializationConfiguration(true)]
    private sealed class ThrowsLater : AsyncCoreService
    {
        protected override void Initialize(Action<bool> callback) => MainThread.Post(() => throw new InvalidOperationException("Broken."));

        protected override void Deinitialize(Action callback) => callback();
    }

    private sealed class UnbuildableHandler : Handler
    {
        public UnbuildableHandler() => throw new InvalidOperationException("Broken.");
    }

    private class Handler : IRemoteConfigHandler
    {
        public bool IsAwaitable => true;

        public Action? Downloaded { get; private set; }

        public void Initialize(Action? configDownloaded) => Downloaded = configDownloaded;

        public void Deinitialize(Action? callback) => callback?.Invoke();
    }

    private sealed class Plugins : Quiet, IPluginsService, IPluginsConfiguration, IPluginsTracking, IPluginsSystem
    {
        private string _diff = """{"a":{"x":2}}""";

        public event Action? NewConfigDownloaded;

        public event Action? Initialized { add { } remove { } }

        public event Action? DisableAllTouches;

        public event Action? EnableAllTouches;

        public IPluginsConfiguration Configuration => this;

        public IPluginsTracking Tracking => this;

        public IPluginsSystem System => this;

        public void TakeTouches(bool takes) => (takes ? EnableAllTouches : DisableAllTouches)?.Invoke();

        public string? GetParameter(string name) => name == "CORE_CONFIG_DIFF" ? _diff : null;

        public void LogEvent(string eventName) => Log.Error(eventName);

        public void Download(string diff)
        {
            _diff = diff;
            NewConfigDownloaded?.Invoke();
        }
    }
}
