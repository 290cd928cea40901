namespace Engine.Timelines;

/// <summary>One evaluation of a timeline.</summary>
/// <param name="Time">Seconds from the timeline's start.</param>
/// <param name="Delta">Timeline seconds played since the last evaluation, also across a loop and while holding the end.</param>
/// <param name="Overtime">Seconds for which time has been held, at the end or at that of a beat.</param>
/// <param name="Jumped">The time was set, or this is the first evaluation.</param>
/// <param name="Wrapped">The timeline has just looped.</param>
/// <param name="State">Paused at either the director or the root, or playing.</param>
public readonly record struct TimelineFrame(double Time, float Delta, double Overtime, bool Jumped, bool Wrapped, PlayState State);

/// <summary>Plays one track in one run. What it shows should follow from the time alone, so that a run may begin anywhere.</summary>
public abstract class TrackMixer
{
    public TimelineRun Run { get; internal set; } = null!; // Set by the run before the first hook.

    /// <summary>Part of setting up, once the routes of all actors are known. It may <see cref="Staging.Preview"/> them.</summary>
    internal virtual void Prepare()
    {
    }

    /// <summary>Before time moves in each frame, for a track that decides where it goes.</summary>
    internal virtual void Steer()
    {
    }

    protected internal virtual void OnCreated()
    {
    }

    protected internal abstract void Evaluate(in TimelineFrame frame);

    /// <summary>After all tracks were evaluated, for what follows things that others move.</summary>
    protected internal virtual void AfterEvaluate(in TimelineFrame frame)
    {
    }

    /// <summary>The director or the root was paused, or a playing run is about to stop.</summary>
    protected internal virtual void OnPaused()
    {
    }

    protected internal virtual void OnRunStopped()
    {
    }

    protected internal virtual void OnDestroyed()
    {
    }
}
