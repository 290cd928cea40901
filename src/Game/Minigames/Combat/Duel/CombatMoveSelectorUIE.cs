using Game.Base.Panels;
using Game.DayPlay.Runner;

namespace Game.Minigames.Combat.Duel;

/// <summary>The panel of finishing moves.</summary>
[Needs(typeof(UIDialogueElement))]
public sealed class CombatMoveSelectorUIE : Component
{
    public ExecuteCombatMoveButton[] executeCombatMoveButtons = [];
    public required FightCorner fights;

    private bool _holdsTheDay;

    public UIDialogueElement dialogueElement => Owner.Require<UIDialogueElement>();

    /// <summary>Shows the moves that the hero knows. When the panel has gone, the day's timeline goes on.</summary>
    public void Offer()
    {
        foreach (var (index, card) in executeCombatMoveButtons.Index())
        {
            card.combatMove = fights.Moves.ElementAtOrDefault(index);
            card.SetUIElements();
        }

        _holdsTheDay = true;
        dialogueElement.Show();
    }

    /// <summary>For a day that was left.</summary>
    public void Withdraw()
    {
        _holdsTheDay = false;
        dialogueElement.Hide();
    }

    protected override void OnEnabled() => dialogueElement.OnHideDialogue += OnHide;

    protected override void OnDisabled() => Owner.Get<UIDialogueElement>()?.OnHideDialogue -= OnHide;

    private void OnHide()
    {
        Array.ForEach(executeCombatMoveButtons, card => card.PutAway());
        if (_holdsTheDay)
        {
            _holdsTheDay = false;
            LevelManager.Current.currentDay.Alive()?.Unpause();
        }
    }
}
