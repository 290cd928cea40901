/*
 * Relays each timeline signal to one handler, which is either assigned beforehand or looked up
 * among the parents when the first signal needs it. While there is no handler, signals do nothing.
 */
namespace Game.Cutscenes;

/// <summary>Takes a timeline's signals anywhere under a day's scene object and passes them to the day's handler.</summary>
public sealed class SingalCallBack : Component
{
    public CutSceneEventHandler? cutSceneEventHandler;

    /// <summary>The search above is made once, whatever it finds.</summary>
    public bool handlerLookedUp;

    public CutSceneEventHandler? Handler
    {
        get
        {
            // An assigned handler skips the search; a found one is kept in the same field and
            // serves all later signals.
            if (cutSceneEventHandler == null && !handlerLookedUp)
            {
                LookUp();
            }

            return cutSceneEventHandler.Alive();
        }
    }

    public void PauseForInput() => Handler.Alive()?.PauseForInput();

    public void SHOW_Drawing() => Handler.Alive()?.ShowDrawingArea();

    public void HIDE_Drawing() => Handler.Alive()?.HideDrawingArea();

    public void CutScene_showEllipsis() => Handler.Alive()?.ShowButtonElipsis();

    public void CutScene_hideEllipsis() => Handler.Alive()?.HideButtonElipsis();

    public void AdvanceConversation() => Handler.Alive()?.ShowNextDialogueEntry();

    private void LookUp()
    {
        // Set before the outcome is known, so a failed search isn't repeated with every signal and
        // its error is logged once.
        handlerLookedUp = true;
        cutSceneEventHandler = Owner.InParents<CutSceneEventHandler>(inactive: true);
        if (cutSceneEventHandler != null)
        {
            EngineLog.Warning($"[SingalCallBack] '{Name}' had no cutscene handler assigned "
                + $"-- using the one on '{cutSceneEventHandler.Name}'.");
        }
        else
        {
            EngineLog.Error($"[SingalCallBack] '{Name}' has no cutscene handler and none was found above it "
                + "-- timeline signals are ignored.");
        }
    }
}
