/*
 * Turns button presses into one attack by the hero. A press on a kind of attack opens the target
 * cards through StartTargetSelection, and a press on a card sends the enemy and the kind to
 * BattleController. EndTargetSelection then closes the choice and sets the attack buttons by
 * whether the controller awaits the hero. Changes of battle state also close the choice, except
 * for Start and Paused.
 */
using Game.Minigames.Combat.Battle;
using Game.Minigames.Combat.Crew;

namespace Game.Minigames.Combat.Hud;

/// <summary>The player's side of a battle: a kind of attack, then its target.</summary>
public sealed class BattleUI : Component
{
    public required Button closeAttackButton;
    public required Button rangedAttackButton;
    public required Button autoWinButton;
    public required Button autoSkipButton;
    public required Button restartButton;

    /// <summary>Enemies beyond their number can't be chosen.</summary>
    public TargetCrewMemberButton[] targetCrewMemberButtons = [];

    public required SceneObject playerTurnIndicator;
    public required SceneObject enemyTurnIndicator;

    /// <summary>Mark the kind that was pressed while its target is chosen.</summary>
    public SceneObject? closeChosen;

    public SceneObject? rangedChosen;

    /// <summary>Shown only while there is a move to pick.</summary>
    public SceneObject? instruction;

    private bool isCloseAttack;

    [NotAuthored]
    public bool selectingTarget { get; private set; }

    private static BattleController? battleController => BattleController.Instance;

    protected override void OnEnabled() => BattleController.OnBattleStateChanged += OnBattleStateChanged;

    protected override void OnFirstFrame()
    {
        // Added here and not in OnEnabled, so that switching the object off and on doesn't add the
        // handlers twice. Each press looks the controller up afresh.
        closeAttackButton.Click.Add(() => StartTargetSelection(close: true));
        rangedAttackButton.Click.Add(() => StartTargetSelection(close: false));
        autoWinButton.Click.Add(() => battleController?.AutoWinBattle());
        autoSkipButton.Click.Add(() => battleController?.AutoSkipBattle());
        restartButton.Click.Add(() => battleController?.RestartBattle());
        EndTargetSelection();
    }

    protected override void OnDisabled() => BattleController.OnBattleStateChanged -= OnBattleStateChanged;

    private void OnBattleStateChanged(BattleState state)
    {
        var isOver = state is BattleState.Victory or BattleState.Defeat;
        autoWinButton.Owner.SetActive(!isOver);
        autoSkipButton.Owner.SetActive(!isOver);
        // Start and Paused leave the indicators and an open choice of target as they are. Victory
        // and Defeat pass through, so both indicators go off and the choice closes.
        if (state is not (BattleState.Start or BattleState.Paused))
        {
            playerTurnIndicator.SetActive(state == BattleState.PlayerTurn);
            enemyTurnIndicator.SetActive(state == BattleState.EnemyTurn);
            EndTargetSelection();
        }
    }

    private void StartTargetSelection(bool close)
    {
        EngineLog.Info("START TARGET SELECTION");
        // Both fields must be set before the cards are built, since CreateTargetButtons reads them
        // to pick the mark. Pressing the other kind during a choice just switches the mark and
        // deals the cards again.
        selectingTarget = true;
        isCloseAttack = close;
        CreateTargetButtons(battleController?.turnManager.GetWaitingTeam()?.Living() ?? []);
    }

    private void CreateTargetButtons(List<CrewMember> enemies)
    {
        closeChosen.Alive()?.SetActive(selectingTarget && isCloseAttack);
        rangedChosen.Alive()?.SetActive(selectingTarget && !isCloseAttack);
        // Cards from the previous list go off first, as the new one may be shorter. With 4 cards
        // and 2 living enemies, cards 0 and 1 come back on.
        Array.ForEach(targetCrewMemberButtons, card => card.Owner.SetActive(false));
        foreach (var (card, enemy) in targetCrewMemberButtons.Zip(enemies))
        {
            DisplayTargetButton(card, enemy);
        }
    }

    private void DisplayTargetButton(TargetCrewMemberButton card, CrewMember enemy)
    {
        card.Owner.SetActive(true);
        card.UpdateUIElement(enemy);
        // Cards are reused, so without this a press would also attack the enemies they showed
        // before.
        card.button.Click.RemoveAll();
        card.button.Click.Add(() =>
        {
            battleController?.ExecutePlayerAction(enemy, isCloseAttack);
            EndTargetSelection();
        });
    }

    private void EndTargetSelection()
    {
        selectingTarget = false;
        // With selectingTarget already false, an empty list switches off both marks and the target
        // cards.
        CreateTargetButtons([]);
        // Without a controller the pattern fails, so the attack buttons are blocked and the
        // instruction is hidden.
        closeAttackButton.Interactable = battleController is { AwaitsHero: true };
        rangedAttackButton.Interactable = closeAttackButton.Interactable;
        instruction.Alive()?.SetActive(closeAttackButton.Interactable);
    }
}
