using System.Runtime.InteropServices;

namespace Engine.Animation;

/// <summary>A state that is more than a clip under its own name: another name for one, another speed, something to follow.</summary>
public sealed class AnimatorState
{
    public string Name { get; set; } = "";

    /// <summary>Empty: the clip with the state's name.</summary>
    public string Clip { get; set; } = "";

    public float Speed { get; set; } = 1f;

    /// <summary>The state that it fades to at its end. Empty: it loops or holds its last pose, as the clip says.</summary>
    public string Next { get; set; } = "";
}

/// <summary>Plays one state at a time and cross-fades between them. Every clip is a state under its exact name.</summary>
public sealed class Animator : PoseSource
{
    private readonly List<Layer> _layers = [];
    private readonly List<ClipSample> _driven = [];
    private readonly HashSet<string> _flags = [];
    private float _fadeLeft;

    /// <summary>What it plays when it is enabled, and what a lowered flag leads back to.</summary>
    public string State { get; set; } = "";

    /// <summary>The seconds into <see cref="State"/> at which it begins, so that a crowd doesn't breathe in step.</summary>
    public float StartTime { get; set; }

    public float Speed { get; set; } = 1f;

    /// <summary>The length of fades that name none.</summary>
    public float FadeSeconds { get; set; } = 0.25f;

    public ClockKind Clock { get; set; }

    [Items]
    public List<AnimatorState> States { get; set; } = [];

    /// <summary>The state that plays or is being faded to; empty before the first.</summary>
    public string Current => _layers.Count > 0 ? _layers[^1].State : "";

    /// <summary>Seconds of the clip since <see cref="Current"/> began, not wrapped.</summary>
    public float Time => _layers.Count > 0 ? _layers[^1].Time : 0f;

    /// <summary>Whether the current state has played to its end and holds it.</summary>
    public bool HasFinished => _layers is [.., { Clip.Loops: false } layer] && layer.Time >= layer.Clip.Length;

    public override AnimationClip? FindClip(string name) => base.FindClip(Described(name) is { Clip: not "" } state ? state.Clip : name);

    /// <summary>Changes to a state at once, from its beginning.</summary>
    public void Play(string state) => Enter(state, 0f, null);

    public void FadeTo(string state) => FadeTo(state, FadeSeconds);

    /// <summary>A looping state that already plays goes on; any other begins anew. An unknown one warns and changes nothing.</summary>
    public void FadeTo(string state, float seconds)
    {
        if (_layers is not [.., { Clip.Loops: true, Next: "" }] || Current != state)
        {
            Enter(state, seconds, null);
        }
    }

    /// <summary>Plays a gesture, then goes back to what was playing.</summary>
    public void PlayOnce(string state) => Enter(state, FadeSeconds, _layers is [.., { Next: not "" and var next }] ? next : Current);

    /// <summary>Fades to the state with the trigger's name.</summary>
    public void SetTrigger(string name) => FadeTo(name);

    public bool GetFlag(string name) => _flags.Contains(name);

    /// <summary>A raised flag holds the state with its name, if there is one.</summary>
    public void SetFlag(string name, bool raised)
    {
        var changed = raised ? _flags.Add(name) : _flags.Remove(name);
        if (changed && raised && FindClip(name) != null)
        {
            FadeTo(name);
        }
        else if (changed && !raised && Current == name && RestingState() is not "" and var resting)
        {
            FadeTo(resting);
        }
    }

    /// <summary>
    /// Poses the object now, for a timeline. Weight that is missing to 1 goes to the animator's own state. The pose holds
    /// until the next call or <see cref="ReleasePose"/>; a clip that has moved on since the last call raises its events.
    /// </summary>
    public void Pose(ReadOnlySpan<ClipSample> samples)
    {
        foreach (var (clip, time, weight) in samples)
        {
            if (weight >= 0.5f && LastDrivenTime(clip, time) is { } before)
            {
                clip.CollectEvents(before, time, DueEvents);
            }
        }

        _driven.Clear();
        _driven.AddRange(samples);
        Write();
    }

    public void ReleasePose() => Pose([]);

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        if (_layers.Count == 0 && RestingState() is not "" and var state && Enter(state, 0f, null))
        {
            _layers[0] = _layers[0] with { Time = StartTime };
        }

        Write();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();

        // Switching off only the component freezes the pose; a person who left the stage comes back in their first state.
        if (!Owner.ActiveInTree)
        {
            _layers.Clear();
        }
    }

    private protected override void Advance()
    {
        var delta = GameClock.DeltaOf(Clock) * Speed;
        var kept = _fadeLeft > MathF.Abs(delta) ? 1f - (MathF.Abs(delta) / _fadeLeft) : 0f;
        _fadeLeft *= kept;
        if (kept == 0f && _layers.Count > 1)
        {
            _layers.RemoveRange(0, _layers.Count - 1);
        }

        var layers = CollectionsMarshal.AsSpan(_layers);
        for (var i = 0; i < layers.Length; i++)
        {
            ref var layer = ref layers[i];
            var before = layer.Time;
            var isCurrent = i == layers.Length - 1;
            layer.Time += delta * layer.Speed;
            layer.Weight = isCurrent ? 1f - ((1f - layer.Weight) * kept) : layer.Weight * kept;
            if (isCurrent && layer.Time > before && DrivenWeight() < 0.5f)
            {
                layer.Clip.CollectEvents(before == 0f ? -1f : before, layer.Time, DueEvents);
            }
        }

        if (layers is [.., { Next: not "" } last] && last.Time >= last.Clip.Length && !Enter(last.Next, FadeSeconds, null))
        {
            _layers[^1] = last with { Next = "" };
        }

        Write();
    }

    private bool Enter(string state, float seconds, string? next)
    {
        if (FindClip(state) is not { } clip)
        {
            EngineLog.Warning($"The animator of \"{Owner.Path}\" has no state \"{state}\".");
            return false;
        }

        if (seconds <= 0f)
        {
            _layers.Clear();
        }

        var described = Described(state);
        _layers.Add(new Layer(state, clip, described?.Speed ?? 1f, next ?? described?.Next
            ?? "", Time: 0f, Weight: _layers.Count == 0 ? 1f : 0f));
        _fadeLeft = seconds;
        return true;
    }

    private void Write()
    {
        var own = 1f - DrivenWeight();
        foreach (var layer in _layers)
        {
            Rig.Add(layer.Clip, layer.Clip.Wrap(layer.Time), layer.Weight * own);
        }

        foreach (var (clip, time, weight) in _driven)
        {
            Rig.Add(clip, clip.Wrap(time), weight);
        }

        Rig.Apply();
        RaiseEvents();
    }

    private float DrivenWeight()
    {
        var sum = 0f;
        foreach (var sample in _driven)
        {
            sum += sample.Weight;
        }

        return sum;
    }

    /// <summary>Where the clip was in the last pose, unless the timeline has jumped since.</summary>
    private float? LastDrivenTime(AnimationClip clip, float time)
    {
        foreach (var sample in _driven)
        {
            if (sample.Clip == clip && sample.Time <= time && time - sample.Time <= 1f)
            {
                return sample.Time;
            }
        }

        return null;
    }

    private string RestingState() => _flags.FirstOrDefault(flag => FindClip(flag) != null) ?? State;

    private AnimatorState? Described(string name)
    {
        foreach (var state in States)
        {
            if (state.Name == name)
            {
                return state;
            }
        }

        return null;
    }

    private record struct Layer(string State, AnimationClip Clip, float Speed, string Next, float Time, float Weight);
}
