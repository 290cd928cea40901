/*
 * Lets the player learn one locked move per showing. Showing dialogueElement deals the cards; a
 * press leads to UnlockMove, which marks the move and, after a pause, lets OnMoveUnlocked swap one
 * dialogue for the other. Hiding dialogueElement puts the cards away.
 */
using Game.Base.Panels;
using Game.Base.Sound;

namespace Game.Minigames.Combat.Duel;

/// <summary>Lays the locked moves out face down. Each time it is shown, one of them can be turned over and learnt.</summary>
public sealed class CombatUnlockMoveUIE : Component
{
    private const float RevealSeconds = 1f;

    public ExecuteCombatMoveButton[] executeCombatMoveButtons = [];

    /// <summary>Each belongs to the card with its index.</summary>
    public CombatMovesManager.CombatMove[] combatMoves = [];

    public required UIDialogueElement movedUnlockDialogue;
    public required UIDialogueElement movedUnlockedDialogue;
    public required Label movedUnlockedDialogueText;
    public required UIDialogueElement dialogueElement;

    public void ShowMoves()
    {
        // Pairs are made before unlocked moves are dropped, so indexes hold: with move 0 unlocked
        // and move 1 locked, card 1 shows move 1. Cards or moves without a partner are skipped.
        foreach (var (card, move) in executeCombatMoveButtons.Zip(combatMoves).Where(pair => !pair.Second.unlocked))
        {
            card.Present(move, () => UnlockMove(move));
        }
    }

    public void UnlockMove(CombatMovesManager.CombatMove move)
    {
        SoundManager.Instance?.PlayButtonSfx();
        // Blocks the whole set, so that no second move can be picked during the wait. Present
        // makes a card pressable again.
        Array.ForEach(executeCombatMoveButtons, card => card.button.Interactable = false);
        move.unlocked = true;
        movedUnlockedDialogueText.Text = move.Title;
        CallAfter(RevealSeconds, OnMoveUnlocked);
    }

    public void OnMoveUnlocked()
    {
        movedUnlockDialogue.Hide();
        movedUnlockedDialogue.Show();
    }

    public void Reset() => Array.ForEach(executeCombatMoveButtons, card => card.PutAway());

    protected override void OnEnabled()
    {
        dialogueElement.OnShowDialogue += ShowMoves;
        dialogueElement.OnHideDialogue += Reset;
    }

    protected override void OnDisabled()
    {
        dialogueElement.OnShowDialogue -= ShowMoves;
        dialogueElement.OnHideDialogue -= Reset;
    }
}
