/*
 * Checks how host services behave when a simulated game is stepped frame by frame: thread
 * callbacks, delayed calls, window waits, task queues, object pools and scene object events. The
 * test framework creates a new instance for each test case, so each one starts its own game in the
 * _game field and ends it in Dispose. Callbacks write short words into the shared _heard list, and
 * the tests then compare its contents and order. Nothing time-based happens until a test steps the
 * game, so the position of a Step or Wait call between two assertions is part of what is tested.
 */
using Engine.Runtime;
using Engine.Testing;
using Kestrum;
using Kestrum.Pools;
using Kestrum.Utility;
using Kestrum.Vantry;
using Kestrum.Waits;
using Kestrum.Workers;

namespace Framework.Tests;

public sealed class HostTests : IDisposable
{
    private readonly GameHarness _game = FrameworkRun.Start();
    private readonly List<string> _heard = [];

    /// <summary>
    /// Looked up through Core on every use, and a missing host fails with a clear message instead
    /// of a null reference.
    /// </summary>
    private static IFramewrightHostService Host => Core.FramewrightHost ?? throw new InvalidOperationException("The core didn't start.");

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Answers_from_a_worker_follow_the_frame_event_and_survive_one_that_throws(bool awaits)
    {
        // This listener writes "frame" first, so the expected list proves that queued main-thread
        // actions run after the frame event within the same step.
        Host.Update += () => _heard.Add("frame");
        if (awaits)
        {
            ThreadUtility.RunMethodInThreadAsync(AskLaterAsync, Answer);
        }
        else
        {
            ThreadUtility.RunMethodInThread(Ask, Answer);
        }

        _game.Step();

        Assert.Equal(["frame", "main: True"], _heard);
        Assert.Single(_game.Errors);

        // Queues an action that throws. It goes in ahead of the one from Answer, so "main: True"
        // can only appear if the queue carries on after a failure, and the failure is the single
        // error counted.
        void Ask() => ThreadUtility.ExecuteOnMainThread(() => throw new InvalidOperationException("Broken."));

        void Answer() => ThreadUtility.ExecuteOnMainThread(() => _heard.Add($"main: {MainThread.IsCurrent}"));

        async System.Threading.Tasks.Task AskLaterAsync()
        {
            // Yielding hands back an unfinished task, so Ask runs only in the continuation and the
            // caller has to follow the task rather than the first return.
            await System.Threading.Tasks.Task.Yield();
            Ask();
        }
    }

    /// <summary>
    /// Each case pairs an exception type with the start of the error text and the end of the result
    /// line: an ordinary failure, an interrupted thread, and an interruption that strikes while
    /// another exception is being reported.
    /// </summary>
    [Theory]
    [InlineData(typeof(InvalidOperationException), "Exception while executing thread:", "Unexpected error")]
    [InlineData(typeof(ThreadInterruptedException), "Thread aborted while executing ", "Aborted")]
    [InlineData(typeof(CutShort), "Thread aborted with nested exception while executing ", "Aborted with nested exception")]
    public void A_thread_that_fails_says_how_and_still_calls_back(Type failure, string error, string result)
    {
        // The instance is made from its type through a parameterless constructor, and the
        // assertion doubles as the cast that lets it be thrown.
        ThreadUtility.RunMethodInThread(
            () => throw Assert.IsAssignableFrom<Exception>(Activator.CreateInstance(failure)), () => _heard.Add("called back"));

        _game.Step();

        Assert.Equal(["called back"], _heard);
        Assert.StartsWith(error, Assert.Single(_game.Errors).Text, StringComparison.Ordinal);
        Assert.Single(_game.Log, line => line.Text.EndsWith($"] Result: {result}", StringComparison.Ordinal));
    }

    /// <summary>
    /// A null frame count means the call never came in 120 frames. A delay of 0 fires in the next
    /// frame even with the clock stopped. 0.11 needs seven frames, on the scaled clock at scale 1
    /// or in real time at scale 0. With scale 0 the scaled clock never gets there, and a negative
    /// delay is not called at all.
    /// </summary>
    [Theory]
    [InlineData(0f, 0f, false, 1)]
    [InlineData(0.11f, 1f, false, 7)]
    [InlineData(0.11f, 0f, true, 7)]
    [InlineData(0.11f, 0f, false, null)]
    [InlineData(-1f, 1f, false, null)]
    public void A_delayed_call_follows_its_clock(float delay, float scale, bool realTime, int? frames)
    {
        // The scale is set one step ahead of the measurement, so the counted frames all run under
        // it.
        GameClock.Scale = scale;
        _game.Step();
        var (start, fired) = (GameClock.FrameNumber, (int?)null);
        Action<Action, float> invoke = realTime ? Host.InvokeAfterRealtime : Host.InvokeAfter;

        invoke(() => fired = (int)(GameClock.FrameNumber - start), delay);
        _game.Step(120);

        Assert.Equal(frames, fired);
    }

    [Fact]
    public void Focus_pause_and_quit_reach_the_hosts_listeners()
    {
        Host.ApplicationFocus += focused => _heard.Add($"focus {focused}");
        Host.ApplicationPause += paused => _heard.Add($"pause {paused}");
        Host.ApplicationQuit += () => _heard.Add("quit");

        // Pausing takes the focus away before it reports the pause, and resuming undoes the two in
        // reverse order.
        _game.Pause();
        _game.Resume();
        GameHost.Quit();

        Assert.Equal(["focus False", "pause True", "pause False", "focus True", "quit"], _heard);
    }

    [Fact]
    public void A_cancelled_call_never_comes()
    {
        void Call() => _heard.Add("called");
        Host.InvokeAfter(Call, 0.1f);

        // Naming Call here makes a second delegate, equal to the first but not the same object, so
        // cancelling has to match by equality.
        Host.CancelInvokeAfter(Call);
        _game.Wait(1);

        Assert.Empty(_heard);
    }

    [Fact]
    public void A_routine_waits_for_a_window_to_show_and_to_hide_but_not_for_a_missing_one()
    {
        var window = new Window();
        // Watch stops at each yield until its wait is over. A name that belongs to no window ends
        // the wait by itself, while the real window holds the routine until it is shown and later
        // hidden.
        Host.StartCoroutine(Watch());

        _game.Step(3);
        Assert.Equal(["nothing to wait for"], _heard);
        window.Show(withTransition: false, _ => { });
        _game.Step(3);
        Assert.Equal("shown", _heard[^1]);
        window.Hide(withTransition: false, _ => { });
        _game.Step(3);
        Assert.Equal("hidden", _heard[^1]);

        System.Collections.IEnumerator Watch()
        {
            yield return new WaitForWindowShow("no such window");
            _heard.Add("nothing to wait for");
            yield return new WaitForWindowShow(window);
            _heard.Add("shown");
            yield return new WaitForWindowHide(window);
            _heard.Add("hidden");
        }
    }

    [Fact]
    public void An_idle_framework_allocates_nothing()
    {
        // Some frames pass first, so that work done only at the start is not counted as idle
        // allocation.
        _game.Step(5);

        Assert.Equal(0, _game.AllocatedPerFrame());
    }

    /// <summary>
    /// In "A B A" the last task equals the first, so B and the repeat are both dropped and A runs
    /// once. In "A B -B C" the task -B cancels B and neither runs.
    /// </summary>
    [Theory]
    [InlineData("A B A", "A")]
    [InlineData("A B -B C", "A C")]
    [InlineData("A B C", "A B C")]
    public void A_worker_leaves_out_pointless_tasks(string queued, string run)
    {
        var worker = new Worker<Chore>();
        // Holding the lock keeps the whole queue waiting, so the worker can compare the tasks
        // before any has run.
        worker.Lock();
        Array.ForEach(queued.Split(' '), name => worker.RegisterTask(new Chore(name, _heard)));

        worker.Unlock();
        // Unlocking runs the first task at once, without a frame. The others follow during the
        // steps, because a chore reports success only through a delayed call.
        Assert.Single(_heard);
        _game.Step(10);

        Assert.Equal(run, string.Join(' ', _heard));
    }

    [Fact]
    public void A_workers_queue_can_be_changed_until_its_turn_comes()
    {
        var worker = new Worker<Chore>();
        // Locks are counted: after two locks and one unlock the depth is 1, A and C are still
        // queued and nothing has run.
        worker.Lock();
        worker.Lock();
        Array.ForEach("A B C".Split(' '), name => worker.RegisterTask(new Chore(name, _heard)));
        worker.RemoveTask(chore => chore.Name == "B");
        worker.Unlock();
        Assert.Equal((1, 2, 0), (worker.LockDepth, worker.Tasks.Count, _heard.Count));

        worker.Unlock();
        // A has started but not yet succeeded, so clearing removes only C, and another A is
        // refused as the same as the running one.
        worker.ClearTasks();
        Assert.False(worker.RegisterTask(new Chore("A", _heard)));
        _game.Step(10);

        Assert.Equal(["A"], _heard);
    }

    /// <summary>
    /// A valid task gets as far as Execute, which throws, and ends as Failed. An invalid one ends
    /// as Aborted. In both cases the next task still runs.
    /// </summary>
    [Theory]
    [InlineData(true, Kestrum.Workers.Task.State.Failed)]
    [InlineData(false, Kestrum.Workers.Task.State.Aborted)]
    public void A_task_that_throws_or_has_lost_its_point_holds_up_no_other(bool isValid, Kestrum.Workers.Task.State state)
    {
        var (worker, trouble) = (new Worker<Kestrum.Workers.Task>(), new Trouble(isValid));
        worker.RegisterTask(trouble);
        _game.Step();

        worker.RegisterTask(new Chore("A", _heard));
        _game.Step();

        Assert.Equal((state, "A"), (trouble.CurrentState, Assert.Single(_heard)));
    }

    [Fact]
    public void A_pool_reuses_what_is_alive_and_destroys_the_surplus()
    {
        var pool = new PrefabObjectPool(new Engine.Objects.SceneObject("Coin")) { MaximumInactiveElements = 2 };
        var coins = Enumerable.Range(0, 3).Select(_ => pool.Get()).OfType<Engine.Objects.SceneObject>().ToList();
        // With room for two inactive coins, the third release is surplus and that coin is
        // destroyed. The second is then destroyed behind the pool's back, so only the first can be
        // handed out again, and the dead one no longer counts.
        coins.ForEach(pool.Release);
        Engine.Objects.Things.Destroy(coins[1]);
        _game.Step();

        Assert.True(coins[2].IsDestroyed);
        Assert.Same(coins[0], pool.Get());
        Assert.Equal((1, 1, 0), (pool.Count, pool.Active, pool.Inactive));
    }

    [Fact]
    public void Pooled_components_share_an_object_and_come_back_reset()
    {
        var (watchers, words) = (new ComponentObjectPool<FramewrightWatcher>(), new ObjectPool<List<string>>(() => [], resetter: word => word.Clear()));
        watchers.Populate(2);
        var (first, second) = (watchers.Get(), watchers.Get());
        Assert.NotSame(first, second);
        Assert.Same(first?.Owner, second?.Owner);

        var word = words.Get();
        word?.Add("used");
        words.Release(word ?? []);
        Assert.Same(word, words.Get());
        // The fallback list is not empty, so a pool that returned null would fail here instead of
        // passing as a cleared list.
        Assert.Empty(word ?? ["never made"]);
    }

    [Fact]
    public void A_plain_object_follows_the_life_of_a_scene_object()
    {
        var watcher = new Engine.Objects.SceneObject("Watched").Add<FramewrightWatcher>();
        // The listeners are attached after the component is added, so an event raised while adding
        // would not be heard. Destroying an active object disables it first.
        watcher.Enabled += () => _heard.Add("enabled");
        watcher.Disabled += () => _heard.Add("disabled");
        watcher.Destroyed += () => _heard.Add("destroyed");
        watcher.Owner.ActiveSelf = false;
        watcher.Owner.ActiveSelf = true;
        Engine.Objects.Things.Destroy(watcher.Owner);
        _game.Step();

        Assert.Equal(["disabled", "enabled", "disabled", "destroyed"], _heard);
    }

    /// <summary>Its thread is interrupted while this is written to the log.</summary>
    private sealed class CutShort : Exception
    {
        /// <summary>
        /// Throwing from here puts the interruption inside the reporting of the first exception.
        /// The implicit constructor is public, so Activator can create the type although it is
        /// private.
        /// </summary>
        public override string ToString() => throw new ThreadInterruptedException();
    }

    private sealed class Window : IWindow
    {
        public bool IsShown { get; private set; }

        public bool IsHidden => !IsShown;

        /// <summary>
        /// Both methods finish at once, ignore the transition and pass true to the callback. No
        /// event is raised, so a waiting routine has to read IsShown or IsHidden.
        /// </summary>
        public void Show(bool withTransition, Action<bool> callback) => callback(IsShown = true);

        public void Hide(bool withTransition, Action<bool> callback) => callback(!(IsShown = false));
    }

    /// <summary>
    /// Never cancels or equals another task, so the worker cannot drop it for that reason, and its
    /// outcome depends on isValid alone.
    /// </summary>
    private sealed class Trouble(bool isValid) : Kestrum.Workers.Task
    {
        public override void Execute() => throw new InvalidOperationException("Trouble.");

        public override bool IsValidTask() => isValid;

        public override bool WouldCancel(Kestrum.Workers.Task task) => false;

        public override bool IsTheSameAs(Kestrum.Workers.Task task) => false;
    }

    /// <summary>
    /// Its comparisons cast the other task to Chore, so it must not be compared with a task of
    /// another type. The Trouble test therefore steps the game before it queues a chore.
    /// </summary>
    private sealed class Chore(string name, List<string> done) : Kestrum.Workers.Task
    {
        public string Name => name;

        public override void Execute()
        {
            base.Execute();
            done.Add(name);
            // Success comes in a later frame, which keeps the task running for a while after
            // Execute returns. The queue tests depend on that gap.
            Host.InvokeAfter(Success, 0);
        }

        public override bool WouldCancel(Kestrum.Workers.Task task) => name == "-" + ((Chore)task).Name;

        public override bool IsTheSameAs(Kestrum.Workers.Task task) => name == ((Chore)task).Name;
    }
}
