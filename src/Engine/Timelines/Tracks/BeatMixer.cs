using Engine.Conversations;

namespace Engine.Timelines.Tracks;

/// <summary>Cuts to a beat when its line is shown, and keeps time from running into one whose line has not come.</summary>
internal sealed class BeatMixer(BeatTrack track) : TrackMixer
{
    /// <summary>Time stands this much short of a beat's end, where nothing of the next one has begun.</summary>
    private const double Margin = 0.002;

    /// <summary>
    /// The line that is up when the timeline starts has a say only if a beat names its id: else whoever started it chose the time.
    /// </summary>
    private DialogueEntry? _line =
        Dialogue.CurrentState?.Line.Entry is { } up && track.BeatOf(up)?.Beat.Entry is null ? up : null;

    internal override void Steer()
    {
        if (Dialogue.CurrentState?.Line.Entry is { } line && !ReferenceEquals(line, _line))
        {
            _line = line;
            if (track.BeatOf(line) is { } called && !ReferenceEquals(called, track.Stretches[IndexAt(Run.Time)]))
            {
                Run.JumpTo(called.Start);
            }
        }

        var last = LastBeforeWait(IndexAt(Run.Time));
        Run.HoldAt = last.Beat.Loops || last.End < Run.Duration ? last.End - Margin : null;
        if (last.Beat.Loops && Run.Time >= Run.HoldAt)
        {
            Run.JumpTo(last.Start);
        }
    }

    protected internal override void OnCreated() => Steer();

    protected internal override void Evaluate(in TimelineFrame frame)
    {
    }

    private int IndexAt(double time)
    {
        var index = track.Stretches.Count - 1;
        while (index > 0 && track.Stretches[index].Start > time)
        {
            index--;
        }

        return index;
    }

    private BeatTrack.Stretch LastBeforeWait(int index)
    {
        var beats = track.Beats;
        while (index + 1 < beats.Count && beats[index] is { Holds: false, Loops: false } && !beats[index + 1].Waits)
        {
            index++;
        }

        return track.Stretches[index];
    }
}
