using System.Collections;

namespace Game.Cutscenes;

public partial class CutSceneEventHandler
{
    public CutSceneClip? GetClip(string id) => cutSceneBaseData.cutSceneList.Find(id);

    /// <summary>Leaves <see cref="isPaused"/> and the advance button alone, and warns of an unknown id.</summary>
    [ContentHook]
    public void PlayClipFromStart(string id)
    {
        if (!TryCue(id, 0f, play: true))
        {
            CutSceneClip.WarnOfMissing(id);
        }
    }

    [ContentHook]
    public void PlayClip(string id) => PlayClipFromTime(id, 0f, startPaused: false);

    public void PlayClipFromTime(string id, float time, bool startPaused)
    {
        Unpause();
        TryCue(id, time, play: !startPaused);
    }

    [ContentHook]
    public void PauseCutscene() => isPaused |= currentActiveDirector.Freeze();

    public void PauseByTreasureBtn() => currentActiveDirector.Freeze();

    [ContentHook]
    public void PauseForInput()
    {
        PauseCutscene();
        HideButtonElipsis();
    }

    /// <summary>Shows the "…" look at once; the timeline goes on after two frame ends. Without a running timeline, nothing.</summary>
    [ContentHook]
    public void Unpause()
    {
        if (currentActiveDirector.IsRunning())
        {
            isPaused = false;
            ResumeDirector();
            ShowButtonElipsis();
        }
    }

    public void ResumeDirector() => StartRoutine(ResumeDirectorCorutine());

    public IEnumerator ResumeDirectorCorutine() => Freezing.ThawSoon(() => currentActiveDirector);

    /// <summary>Gives every clip of the day the current director.</summary>
    public void SetPlayableDirector()
    {
        if (currentActiveDirector == null)
        {
            EngineLog.Error("currentActiveDirector is null");
            return;
        }

        cutSceneBaseData.cutSceneList.cutSceneClips.ForEach(clip => clip.playableDirector = currentActiveDirector);
    }

    private bool TryCue(string id, float time, bool play)
    {
        if (GetClip(id) is not { } clip)
        {
            return false;
        }

        currentActiveDirector = clip.Cue(time, play).Alive() ?? currentActiveDirector;
        return true;
    }
}
