/*
 * Passes a page's controls on to one timeline director at three depths (the director itself, the
 * root of its current run, and that root's speed), and in each late frame copies the director's
 * time and state back to the slider and the label.
 */
namespace Game.Gallery;

/// <summary>Works the three pause levels of a director, and shows what it reports.</summary>
internal sealed class TimelineRemote : Component
{
    /// <summary>
    /// The -1 equals no time from zero up, so the first late frame writes the label.
    /// </summary>
    private (PlayState State, int Seconds) _shown = (PlayState.Stopped, -1);

    public required TimelineDirector Director { get; set; }

    public required Slider Scrubber { get; set; }

    public required Label Status { get; set; }

    public required Label LastSignal { get; set; }

    public void PauseDirector(bool paused)
    {
        if (paused)
        {
            Director.Pause();
        }
        else
        {
            Director.Resume();
        }
    }

    public void PauseRoot(bool paused)
    {
        if (paused)
        {
            Director.Run?.Root.Pause();
        }
        else
        {
            Director.Run?.Root.Play();
        }
    }

    public void Halt(bool halted) => Director.Run?.Root.Speed = halted ? 0 : 1;

    public void Scrub(float share) => Director.Time = share * Director.Duration;

    public void PlayAgain()
    {
        Director.Stop();
        Director.Play();
    }

    public void Announce(string text) => LastSignal.Text = $"Signal: {text}";

    protected override void OnLateFrame()
    {
        Scrubber.SetQuietly((float)(Director.Time / Director.Duration));
        // Time is cut to whole seconds, so moving from 3.2 to 3.9 builds no new text, while a
        // change of state does.
        if (_shown != (Director.State, (int)Director.Time))
        {
            _shown = (Director.State, (int)Director.Time);
            Status.Text = Invariant($"{_shown.State} at {_shown.Seconds} s");
        }
    }
}
