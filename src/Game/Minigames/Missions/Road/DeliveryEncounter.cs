using System.Collections;
using Engine.Collisions;
using Game.Minigames.Missions.Courier;

namespace Game.Minigames.Missions.Road;

/// <summary>
/// Somebody at the roadside stops the courier and says something. How it ends is up to an <see cref="EncounterOutcome"/>.
/// </summary>
public sealed class DeliveryEncounter : Component, IContactHandler
{
    private const float TypingSeconds = 1f;

    public required Label dialogueText;
    public List<LocalisedText> encounterDialogueList = [];

    /// <summary>Whoever came by last.</summary>
    public PlayerDeliveryController? playerDeliveryController { get; private set; }

    public int currentDialogueIndex { get; private set; }

    public void OnEnter(Collider other)
    {
        if (other.Tag == MissionTags.Player && other.Owner.Get<PlayerDeliveryController>() is { } courier)
        {
            playerDeliveryController = courier;
            StartRoutine(ExecuteEncounter(courier));
        }
    }

    public void PlayDialogue(int index)
    {
        // An index without a line is ignored, and whatever the label shows stays there.
        if (index < 0 || index >= encounterDialogueList.Count)
        {
            return;
        }

        currentDialogueIndex = index;
        dialogueText.Text = "";
        // Typing that still runs would go on writing into the same label and mix two lines. It can
        // be found because TypeOut gets the label as its last argument.
        Tweens.Kill(dialogueText);
        Tweens.TypeOut(text => dialogueText.Text = text, encounterDialogueList[index].Get(), TypingSeconds, dialogueText);
    }

    private IEnumerator ExecuteEncounter(PlayerDeliveryController courier)
    {
        courier.ToggleEncounter(true);
        PlayDialogue(0);
        // As long as the typing takes, so that the buttons don't appear before the line can be
        // read in full.
        yield return Wait.Seconds(TypingSeconds);
        courier.ShowEncounterButtons(true);
    }
}
