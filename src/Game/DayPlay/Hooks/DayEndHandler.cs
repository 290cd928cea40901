/*
 * Runs a closing card whose button stays hidden until a pause has passed. StartDayCompleteLogic
 * starts the ShowCard routine, on request or on the first frame if startOnPlay is set. ShowCard
 * swaps the button for the elipsis object, waits, then reveals the card and the button and fills
 * in the cash. Both groups pass through ToggleCanvasGroup, which also shows or hides a
 * UIDialogueElement on the same object.
 */
using System.Collections;
using Game.Base.Panels;
using Game.DayPlay.Stats;

namespace Game.DayPlay.Hooks;

/// <summary>A plain closing card that a day can bring in its own scene: after a pause it shows the dialogue's cash.</summary>
public sealed class DayEndHandler : Component
{
    private static readonly string[] PressLines = ["play next dialogue", "load next scene"];

    public Label? currentCashText;
    public string cashTextPrefix = "";
    public string cashTextSufffix = "";
    public OpacityGroup? dayCompleteGroup;
    public OpacityGroup? continueButtonCanvasGroup;
    public Button? continueButton;

    /// <summary>Stands in for the button during the pause.</summary>
    public required SceneObject elipsis;

    public bool startOnPlay;

    /// <summary>Game time.</summary>
    public float startDelay = 3f;

    /// <summary>
    /// Index of the next entry in PressLines. It stops at 2, so the first two presses log a line
    /// and later ones do nothing.
    /// </summary>
    private int ct;

    public static void ToggleCanvasGroup(OpacityGroup? group, bool show)
    {
        if (group == null)
        {
            return;
        }

        group.Opacity = show ? 1f : 0f;
        // Opacity alone would leave an unseen group taking clicks, so input is switched with it.
        group.Interactable = group.BlocksInput = show;
        var panel = group.Owner.Get<UIDialogueElement>();
        if (show)
        {
            panel?.Show();
        }
        else
        {
            panel?.Hide();
        }
    }

    public void StartDayCompleteLogic() => StartRoutine(ShowCard());

    public void CallNextButton()
    {
        if (ct < PressLines.Length)
        {
            EngineLog.Info(PressLines[ct++]);
        }
    }

    public void UpdateCashProgressPage() =>
        currentCashText.Alive()?.Text = Invariant($"{cashTextPrefix}{Dialogue.Variables.GetInt(StatId.Cash)}{cashTextSufffix}");

    public void ToggleButton(bool show)
    {
        ToggleCanvasGroup(continueButtonCanvasGroup, show);
        elipsis.SetActive(!show);
    }

    protected override void OnFirstFrame()
    {
        continueButton.Alive()?.Click.Add(CallNextButton);
        if (startOnPlay)
        {
            StartDayCompleteLogic();
        }
    }

    private IEnumerator ShowCard()
    {
        ToggleButton(false);
        yield return Wait.Seconds(startDelay);
        ToggleCanvasGroup(dayCompleteGroup, true);
        ToggleButton(true);
        // Read after the wait, so cash that changes during the pause is counted.
        UpdateCashProgressPage();
    }
}
