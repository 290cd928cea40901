using System.Collections;

namespace Game.Cutscenes;

/// <summary>How cut scenes wait for the player: the run's root stands still while its director goes on reporting Playing.</summary>
internal static class Freezing
{
    public static bool IsRunning(this TimelineDirector? director) => director.Alive()?.Run is not null;

    /// <summary>False when there is no run to freeze.</summary>
    public static bool Freeze(this TimelineDirector? director)
    {
        if (director.Alive()?.Run is not { } run)
        {
            return false;
        }

        run.Root.Speed = 0;
        run.Root.Pause();
        return true;
    }

    /// <summary>Asks for the director only after two frame ends, so that a clip started meanwhile is the one that goes on.</summary>
    public static IEnumerator ThawSoon(Func<TimelineDirector?> current)
    {
        yield return Wait.FrameEnd;
        yield return Wait.FrameEnd;
        if (current().Alive()?.Run is { } run)
        {
            run.Root.Speed = 1;
            run.Root.Play();
        }
    }
}
