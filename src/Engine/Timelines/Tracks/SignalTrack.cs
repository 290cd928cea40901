using System.Reflection;

namespace Engine.Timelines.Tracks;

/// <summary>Calls public methods by name. Without "of", the component nearest to the director that has the method is meant.</summary>
public sealed class SignalTrack : CueTrack<Signal>
{
    protected internal override TrackMixer? CreateMixer(Staging stage)
    {
        foreach (var signal in Cues)
        {
            var bound = new BoundSignal(signal, signal.Of ?? Of, stage);
            stage.Signals.Insert(stage.Signals.FindLastIndex(other => other.Time <= signal.At) + 1, bound);
        }

        return null;
    }
}

/// <summary>
/// A call when the timeline passes its time, with at most one argument: <c>int</c>, <c>float</c>, <c>text</c> or <c>flag</c>.
/// </summary>
public class Signal : Cue
{
    public string Call { get; set; } = "";

    /// <summary>Another receiver than the track's.</summary>
    public string? Of { get; set; }

    /// <summary>Only the first time in a run, however often the timeline loops.</summary>
    public bool Once { get; set; }

    internal object? Argument => Int ?? Float ?? (object?)Text ?? Flag;

    [Authored]
    private int? Int { get; set; }

    [Authored]
    private float? Float { get; set; }

    [Authored]
    private string? Text { get; set; }

    [Authored]
    private bool? Flag { get; set; }
}

internal sealed class BoundSignal
{
    private readonly Signal _signal;
    private readonly string _receiverName;
    private readonly Staging _stage;
    private (Thing Receiver, MethodInfo Method)? _call;
    private bool _hasFired;

    public BoundSignal(Signal signal, string receiverName, Staging stage)
    {
        _signal = signal;
        _receiverName = receiverName;
        _stage = stage;
        Resolve();
    }

    public float Time => _signal.At;

    public void Fire()
    {
        if (_signal.Once && _hasFired)
        {
            return;
        }

        _hasFired = true;
        if (_call?.Receiver == null)
        {
            Resolve();
        }

        try
        {
            if (_call is var (receiver, method))
            {
                NamedCall.Run(method, receiver, _signal.Argument);
            }
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
        }
    }

    private void Resolve()
    {
        _call = null;
        var named = _stage.Named(_receiverName, Time);
        var receivers = (_receiverName is "" ? named : named.Take(1)).SelectMany(item => item.Components.Append<Thing>(item));
        foreach (var receiver in receivers.DistinctBy(receiver => receiver.GetType()))
        {
            if (NamedCall.Find(receiver.GetType(), _signal.Call, _signal.Argument?.GetType()) is { } method)
            {
                _call = (receiver, method);
                return;
            }
        }

        _stage.Report(
            $"The signal {_signal.Call} finds no such public method {(_receiverName is "" ? "anywhere" : $"on \"{_receiverName}\"")}.");
    }
}
