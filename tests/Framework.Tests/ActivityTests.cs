/*
 * Checks how entries and exits of the activity are counted and when their callbacks come, with and
 * without a state machine behind it. Note makes callbacks that write their name and result to
 * _heard, so the order of answers can be compared. Machine is a state service that the tests drive
 * by hand: entering only begins a switch, and FinishSwitch completes it. That holds the activity
 * in its waiting phases for as long as a test needs.
 */
using Kestrum;

namespace Framework.Tests;

public sealed class ActivityTests
{
    /// <summary>
    /// Starts with a comma because it continues the settings in Talkative. Three dollar signs make
    /// only triple braces an insertion, so the JSON's own braces stay as they are.
    /// </summary>
    private static readonly string WithStates =
        FrameworkRun.Talkative + $$$""","servicesFacade":{"servicesConfig":{"stateServiceType":"{{{typeof(Machine)}}}"}}""";

    private readonly List<string> _heard = [];

    private static IActivityService Activity => Core.Activity ?? throw new InvalidOperationException("The core didn't start.");

    [Fact]
    public void The_activity_ends_with_its_last_exit()
    {
        using var game = FrameworkRun.Start();
        Activity.Enter(Note("first in"));
        Activity.Enter(Note("second in"));
        Activity.Exit(Note("first out"));
        // Two entries and one exit leave one entry open.
        Assert.True(Activity.IsEntered);

        Activity.Exit(Note("second out"));

        Assert.False(Activity.IsEntered);
        Assert.Equal(["first in True", "second in True", "first out True", "second out True"], _heard);
    }

    [Fact]
    public void An_entry_during_a_waiting_exit_keeps_the_activity()
    {
        using var game = FrameworkRun.Start(WithStates, typeof(Machine));
        var machine = Assert.IsType<Machine>(Core.States);
        Activity.Enter(Note("in"));
        Activity.Exit(Note("out"));
        // The first entry still waits for the switch and the exit waits behind it. This entry
        // calls the exit off, which is why "out" hears False, and leaves one entry open for the
        // last exit to close.
        Activity.Enter(Note("in again"));

        machine.FinishSwitch();
        Activity.Exit(Note("out at last"));

        Assert.Equal(["out False", "in again True", "in True", "out at last True"], _heard);
        Assert.Equal("", machine.Key);
    }

    [Fact]
    public void It_waits_for_the_state_machine_and_returns_after_a_state_that_replaced_it()
    {
        using var game = FrameworkRun.Start(WithStates, typeof(Machine));
        var machine = Assert.IsType<Machine>(Core.States);
        // While the machine has not started, the entry must be kept back and not passed to
        // EnterState, so Key stays empty.
        machine.IsStarted = false;
        Activity.Enter(Note("in"));
        Assert.Equal("", machine.Key);

        machine.Start();
        machine.FinishSwitch();
        machine.Replace();
        // The activity is still entered, so it asks for its state again as soon as another has
        // taken its place. The entry's callback has had its answer and must not be called twice.
        Assert.True(machine.IsSwitching);
        machine.FinishSwitch();

        Assert.Equal(["in True"], _heard);
    }

    [Fact]
    public void The_devices_back_reaches_the_state_machine()
    {
        using var game = FrameworkRun.Start(WithStates, typeof(Machine));

        Core.RequestBack();

        Assert.Equal(1, Assert.IsType<Machine>(Core.States).BackRequests);
    }

    private Action<bool> Note(string what) => result => _heard.Add($"{what} {result}");

    /// <summary>
    /// Service and state in one: the machine hands itself out as the state that became active or
    /// was left.
    /// </summary>
    private sealed class Machine : CoreService, IStateService, IState
    {
        public event StateSwitchAction? ActiveStateChanged;

        public event Action<bool>? StartUpFinished;

        public event Action? Exited;

        public string Key { get; private set; } = "";

        public bool IsStarted { get; set; }

        public bool IsSwitching { get; private set; }

        public bool IsShuttingDown => false;

        public int BackRequests { get; private set; }

        public void StartUp() => IsStarted = true;

        public void Start()
        {
            IsStarted = true;
            StartUpFinished?.Invoke(true);
        }

        public void ShutDown(Action callback) => callback();

        public void EnterState(string key) => (Key, IsSwitching) = (key, true);

        public void FinishSwitch()
        {
            // Cleared before the event, so that a handler already finds the machine free for the
            // next switch.
            IsSwitching = false;
            ActiveStateChanged?.Invoke(null, this);
        }

        /// <summary>Another state takes this one's place.</summary>
        public void Replace()
        {
            Exited?.Invoke();
            ActiveStateChanged?.Invoke(this, null);
        }

        /// <summary>
        /// Leaves at once and reports success without raising an event; the empty Key is how a test
        /// sees that it was called.
        /// </summary>
        public void ExitState(IState state, Action<bool> callback)
        {
            Key = "";
            callback(true);
        }

        public void ProcessBackRequest() => BackRequests++;

        protected override void Initialize()
        {
        }

        protected override void Deinitialize()
        {
        }
    }
}
