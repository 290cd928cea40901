/*
 * Runs move scripts as a queue of timed steps. Play fills the queue and NextStep takes a step from
 * it, sets targets and notes the starting values; Update then eases every channel and asks for the
 * next step when time is up. When a script without a loop ends, its last pose is held for a moment
 * and then a reset step is played. AumiPoseEngine reads the values through All and the indexer.
 */
using Game.Companion.Wire;

namespace Game.Companion.Avatar;

/// <summary>The numbers of a move script over time: each step eases the channels from where they are to their targets.</summary>
public sealed class MoveChannels
{
    public const string Sway = "sway_x";
    public const string Bounce = "bounce_y";
    public const string Crouch = "crouch";
    public const string Reset = "reset";

    /// <summary>A value within this of 0 is at rest.</summary>
    public const float Slack = 0.01f;

    private const float AutoResetDelay = 1.5f;
    private const float AutoResetSeconds = 0.8f;
    private const float ShortestStep = 0.15f;

    private readonly List<Channel> _channels = [];
    private readonly Queue<AumiMoveStep> _queue = new();
    private AumiMoveStep[] _loopSteps = [];
    private float _stepT;
    /// <summary>
    /// Zero means that no step is running; Update and Active both rely on it.
    /// </summary>
    private float _stepD;
    private float _holdT;

    /// <summary>In the order in which they were first set, which is the order in which their turns are composed.</summary>
    public IReadOnlyList<Channel> All => _channels;

    public bool Active => _stepD > 0f || IsBent;

    private bool IsBent => _channels.Exists(static channel => MathF.Abs(channel.Value) > Slack);

    public float this[string name] => Find(name)?.Value ?? 0f;

    public void Play(AumiMoves? moves)
    {
        if (moves is not { Steps.Length: > 0 })
        {
            return;
        }

        // Steps still waiting are dropped, but the channel values stay, so the new script starts
        // from the current pose. Stop also comes through here and thereby ends a loop.
        _queue.Clear();
        Array.ForEach(moves.Steps, _queue.Enqueue);
        _loopSteps = moves.Loop ? moves.Steps : [];
        NextStep();
    }

    public void Stop(float seconds) => Play(new AumiMoves { Steps = [new() { D = seconds, Names = [Reset], Values = [1f] }] });

    public void Update(float delta)
    {
        if (_stepD <= 0f)
        {
            // A pose left bent for 1.5 seconds after the last step returns to rest over 0.8
            // seconds.
            _holdT = IsBent ? _holdT + delta : 0f;
            if (_holdT >= AutoResetDelay)
            {
                Stop(AutoResetSeconds);
            }

            return;
        }

        _holdT = 0f;
        _stepT += delta;
        var eased = Maths.SmoothStep(_stepT / _stepD);
        foreach (var channel in _channels)
        {
            channel.Value = float.Lerp(channel.From, channel.Target, eased);
        }

        if (_stepT >= _stepD)
        {
            NextStep();
        }
    }

    private void NextStep()
    {
        // An empty queue is refilled for a looping script; otherwise _loopSteps is empty and the
        // channels come to a stop.
        if (_queue.Count == 0)
        {
            foreach (var again in _loopSteps)
            {
                _queue.Enqueue(again);
            }
        }

        _stepT = 0f;
        _stepD = 0f;
        if (!_queue.TryDequeue(out var step))
        {
            return;
        }

        // The minimum keeps the division in Update away from zero and the step from passing for
        // idle.
        _stepD = MathF.Max(step.D, ShortestStep);
        for (var i = 0; i < step.Names.Length; i++)
        {
            // A missing or non-finite value counts as 0, so it cannot spoil the rotations.
            Aim(step.Names[i], i < step.Values.Length && float.IsFinite(step.Values[i]) ? step.Values[i] : 0f);
        }

        // This covers channels the step did not name as well: they go on to the target they had,
        // or stay there if they have reached it.
        _channels.ForEach(static channel => channel.From = channel.Value);
    }

    private void Aim(string name, float target)
    {
        if (name == Reset)
        {
            // The value given with a reset is ignored. Names that follow in the same step can aim
            // again: "reset" and then "crouch" at 1 clears all but the crouch.
            _channels.ForEach(static channel => channel.Target = 0f);
        }
        else if (Find(name) is { } known)
        {
            known.Target = target;
        }
        else
        {
            _channels.Add(new Channel(name) { Target = target });
        }
    }

    private Channel? Find(string name)
    {
        foreach (var channel in _channels)
        {
            if (channel.Name == name)
            {
                return channel;
            }
        }

        return null;
    }

    public sealed class Channel(string name)
    {
        public string Name => name;

        public float Value { get; internal set; }

        internal float From { get; set; }

        internal float Target { get; set; }
    }
}
