using System.Collections;

namespace Game.Base.Cues;

/// <summary>Shows a prompt for a moment to a player who waits. Nothing starts it unless a document binds <see cref="Begin"/>.</summary>
public sealed class TapPromptActivator : Component
{
    public required SceneObject tapPrompt;
    public float showDelay = 1.5f;
    public float hideDelay = 2f;
    public bool loopingCheck;

    /// <summary>The prompt waits for as long as this is active.</summary>
    public SceneObject? controlObj;

    private Routine? localSession;

    public void Begin()
    {
        Stop();
        localSession = StartRoutine(Prompt());
    }

    protected override void OnEnabled() => Stop();

    protected override void OnDisabled()
    {
        Stop();
        tapPrompt.SetActive(false);
    }

    private void Stop()
    {
        if (localSession is not null)
        {
            StopRoutine(localSession);
            localSession = null;
        }
    }

    private IEnumerator Prompt()
    {
        do
        {
            yield return Wait.Seconds(showDelay);
            yield return Wait.Until(() => controlObj == null || !controlObj.ActiveSelf);
            tapPrompt.SetActive(true);
            yield return Wait.Seconds(hideDelay);
            tapPrompt.SetActive(false);
        }
        while (loopingCheck);

        localSession = null;
    }
}
