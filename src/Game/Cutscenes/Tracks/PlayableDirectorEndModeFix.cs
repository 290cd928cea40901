/*
 * Watches its director every frame and stops it once its time reaches the duration. The director's
 * events are followed only while this component is enabled, and they serve the log and the flag
 * that tells a forced stop from another one.
 */
namespace Game.Cutscenes.Tracks;

/// <summary>Stops its director at the end of a timeline that would hold there.</summary>
[Needs(typeof(TimelineDirector))]
public sealed class PlayableDirectorEndModeFix : Component
{
    public bool stopDirectorAtEnd = true;
    public bool logDirectorDebug = true;

    private TimelineDirector? _director;

    /// <summary>The stop under way was forced here.</summary>
    private bool _endHandled;

    protected override void OnWake() => _director = Owner.Get<TimelineDirector>();

    protected override void OnEnabled()
    {
        // Looks again if the director was not found on waking or has been destroyed since.
        _director = _director.Alive() ?? Owner.Get<TimelineDirector>();
        if (_director != null)
        {
            _director.Played += OnDirectorPlayed;
            _director.Stopped += OnDirectorStopped;
        }
    }

    protected override void OnDisabled()
    {
        if (_director != null)
        {
            _director.Played -= OnDirectorPlayed;
            _director.Stopped -= OnDirectorStopped;
        }
    }

    protected override void OnFrame()
    {
        // A timeline of 10 s counts as ended from 9.999999 s on. Without the duration check, an
        // empty one would be stopped as soon as it played.
        if (stopDirectorAtEnd && _director.Alive() is { State: PlayState.Playing, Duration: > 0 } director
            && director.Time >= director.Duration - 0.000001)
        {
            // Set before Stop(), because the Stopped handler logs the flag and then clears it.
            _endHandled = true;
            Log(Invariant($"Reached end at time={director.Time:F3}s / duration={director.Duration:F3}s. Forcing Stop()."));
            director.Stop();
        }
    }

    private void OnDirectorPlayed(TimelineDirector director)
    {
        _endHandled = false;
        Log(Invariant($"Director started. time={director.Time:F3}s duration={director.Duration:F3}s."));
    }

    private void OnDirectorStopped(TimelineDirector director)
    {
        Log(Invariant($"Director stopped. time={director.Time:F3}s handledEnd={_endHandled}."));
        _endHandled = false;
    }

    private void Log(string message)
    {
        if (logDirectorDebug)
        {
            EngineLog.Info($"[PlayableDirectorEndModeFix] '{Name}' {message}");
        }
    }
}
