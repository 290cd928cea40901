/*
 * Finds the shared clips by id, and plays, pauses and resumes them. Each play call first goes
 * through Unpause, then cues its clip, whose director becomes the current one; the pause and
 * resume methods that take no director act on that one. The flag isPaused is a single one for the
 * whole manager, even when another director is passed in.
 */
using System.Collections;

namespace Game.Cutscenes;

public sealed partial class CutSceneManager
{
    public CutSceneClip? GetClip(string id) => ClipsNamed(id).FirstOrDefault();

    public void PlayClipFromStart(string id)
    {
        Unpause();
        if (GetClip(id) is { } clip)
        {
            Cue(clip, 0, play: true);
        }
        else
        {
            CutSceneClip.WarnOfMissing(id);
        }
    }

    /// <summary>Plays from the time at which the clip's director stands.</summary>
    public void PlayClip(string id) => CueInEveryList(id, null, play: true);

    public void PlayClipFromTime(string id, float time, bool startPaused) => CueInEveryList(id, time, play: !startPaused);

    public void CheckCutSceneClipExists(string id)
    {
        if (GetClip(id) is { } clip)
        {
            EngineLog.Info($"Cutscene clip with ID '{id}' exists. {clip.playableDirector.Alive()?.Name}");
        }
        else
        {
            EngineLog.Warning($"Cutscene clip with ID '{id}' does not exist.");
        }
    }

    /// <summary>
    /// The |= keeps an earlier pause on record when Freeze returns false.
    /// </summary>
    public void PauseCutscene() => isPaused |= currentActiveDirector.Freeze();

    /// <summary>
    /// Does just what PauseCutscene does, whatever the name suggests.
    /// </summary>
    public void PlaySlowMotion() => PauseCutscene();

    public void PauseForInput()
    {
        PauseCutscene();
        HideButtonElipsis();
    }

    public void PausePlayableDirector(TimelineDirector? director)
    {
        if (director != null)
        {
            director.Freeze();
            isPaused = true;
        }
    }

    public void Unpause()
    {
        if (currentActiveDirector.IsRunning())
        {
            isPaused = false;
            ResumeDirector();
            ShowButtonElipsis();
        }
    }

    public void UnpausePlayableDirector(TimelineDirector? director)
    {
        if (director != null)
        {
            director.Resume();

            // ResumeDirector thaws only the current director, and this may be another.
            StartRoutine(Freezing.ThawSoon(() => director));
            ResumeDirector();
            isPaused = false;
        }
    }

    public void ResumeDirector() => StartRoutine(ResumeDirectorCorutine());

    /// <summary>
    /// Hands over a lookup instead of the director itself, so a clip cued after this call can still
    /// be the one that is thawed.
    /// </summary>
    public IEnumerator ResumeDirectorCorutine() => Freezing.ThawSoon(() => currentActiveDirector);

    /// <summary>The first of each list.</summary>
    private IEnumerable<CutSceneClip> ClipsNamed(string id) => cutSceneList.Select(list => list.Find(id)).OfType<CutSceneClip>();

    private void CueInEveryList(string id, double? time, bool play)
    {
        Unpause();
        // With the id in two lists, both clips are cued and the later one's director ends up
        // current, whereas PlayClipFromStart takes the first clip alone. An unknown id cues
        // nothing and gives no warning.
        foreach (var clip in ClipsNamed(id))
        {
            Cue(clip, time, play);
        }
    }

    /// <summary>
    /// A clip without a director gives null; the current one then stays, so a pause still reaches
    /// the timeline played before.
    /// </summary>
    private void Cue(CutSceneClip clip, double? time, bool play) =>
        currentActiveDirector = clip.Cue(time, play).Alive() ?? currentActiveDirector;
}
