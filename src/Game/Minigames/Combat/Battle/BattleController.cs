/*
 * Sets up a fight, decides when it is over and shows the outcome. StartBattle places both teams,
 * subscribes to each member's defeat, fills the turn queue and then hands over to StartNextTurn. A
 * defeat comes back through OnCrewMemberDefeated to CheckBattleEnd, which calls EndBattle as soon
 * as one team has nobody left standing. Turns and outcome share isBattleActive: only while it is
 * true do turns go on and defeats count.
 */
using Game.Minigames.Combat.Crew;
using Game.Minigames.Combat.Hud;

namespace Game.Minigames.Combat.Battle;

public enum BattleState
{
    Start,
    PlayerTurn,
    EnemyTurn,
    Victory,
    Defeat,
    Paused,
}

/// <summary>A turn-based fight of two teams, which begins when its object does. What follows it is bound to its two panels.</summary>
[RunOrder(AfterMembersAndScreen)]
public sealed partial class BattleController : Component
{
    /// <summary>
    /// CrewMember has the order -100 and fills its health in its first frame. The battle must start
    /// after that, for the turn queue takes in only members whose health is above zero.
    /// </summary>
    private const int AfterMembersAndScreen = 100;

    public required TeamManager playerTeam;
    public required TeamManager enemyTeam;

    /// <summary>The seconds for which anybody but the hero thinks.</summary>
    public float turnDelay = 0.5f;

    /// <summary>The seconds of the dash, for a close move that names none.</summary>
    public float moveSpeed = 2f;

    public float attackDistance = 2.3f;

    /// <summary>From the start of a turn to the camera that follows it.</summary>
    public float cameraDelay = 2f;

    public required VirtualCamera defaultCamera;

    /// <summary>Follows an enemy who acts.</summary>
    public required VirtualCamera playerTeamCamera;

    /// <summary>Follows a member of the player's team who acts.</summary>
    public required VirtualCamera enemyTeamCamera;

    public SceneObject? victoryPanel;
    public SceneObject? defeatPanel;
    public BattleTargetIndicator? targetIndicator;

    public static event Action<BattleState>? OnBattleStateChanged
    {
        add => Session.State<Listeners>().StateChanged += value;
        remove => Session.State<Listeners>().StateChanged -= value;
    }

    public static BattleController? Instance => Singleton.Of<BattleController>();

    public TurnManager turnManager => Owner.GetOrAdd<TurnManager>();

    [NotAuthored]
    public BattleState currentState { get; private set; }

    [NotAuthored]
    public bool isBattleActive { get; private set; }

    private List<CrewMember> Everybody => [.. playerTeam.GetTeamMembers(), .. enemyTeam.GetTeamMembers()];

    public void StartBattle()
    {
        defaultCamera.MakeLive();
        Enter(BattleState.Start);
        victoryPanel.Alive()?.SetActive(false);
        defeatPanel.Alive()?.SetActive(false);
        playerTeam.InitializeTeam();
        enemyTeam.InitializeTeam();
        foreach (var member in Everybody)
        {
            if (member.combatActions.Count == 0)
            {
                member.combatActions = DefaultMoves.All();
            }

            // StartBattle runs again on a restart. Without the removal, each restart would add one
            // more call of CheckBattleEnd per defeat; removing a handler that isn't there does
            // nothing.
            member.OnDefeated -= OnCrewMemberDefeated;
            member.OnDefeated += OnCrewMemberDefeated;
        }

        turnManager.InitializeTurns(playerTeam, enemyTeam, team1First: Chance.Range(0, 2) == 0);
        Everybody.FindAll(member => member.IsAlive()).ForEach(member => member.OnStartFight());
        // Must be set before StartNextTurn, which returns at once while it is false.
        isBattleActive = true;
        StartNextTurn();
    }

    public void RestartBattle()
    {
        // Running attacks, tweens and routines stop first, or a late hit could land in the new
        // fight. Health is refilled before StartBattle, which queues only the living.
        StopAttacks();
        foreach (var member in Everybody)
        {
            Tweens.Kill(member.Placement);
            member.StopRoutines();
            member.ClearAction();
            member.currentHealth = member.maxHealth;
        }

        playerTeam.ResetPositions();
        enemyTeam.ResetPositions();
        StartBattle();
    }

    public void AutoWinBattle() => KnockOut(enemyTeam);

    /// <summary>Leaves the outcome to an even chance.</summary>
    public void AutoSkipBattle() => KnockOut(Chance.Range(0, 10) >= 5 ? enemyTeam : playerTeam);

    protected override void OnWake()
    {
        if (Instance == null)
        {
            Singleton.Set(this);
        }
        else
        {
            Things.Destroy(Owner);
        }
    }

    protected override void OnFirstFrame() => StartBattle();

    protected override void OnDisabled() => StopAttacks();

    private void KnockOut(TeamManager team)
    {
        if (isBattleActive)
        {
            // The damage equals each member's own health, so the usual path of TakeDamage, Die and
            // OnDefeated ends the battle: with 40 and 70 health left, the second fall leaves the
            // team empty.
            team.Living().ForEach(member => member.TakeDamage(member.currentHealth));
        }
    }

    private void OnCrewMemberDefeated(CrewMember _) => CheckBattleEnd();

    private void CheckBattleEnd()
    {
        // A blow that was on its way may still fell somebody after the end.
        if (!isBattleActive)
        {
            return;
        }

        // The player's team is looked at first, so a fight with nobody left on either side counts
        // as a defeat.
        if (playerTeam.Living() is [])
        {
            EndBattle(playerWon: false);
        }
        else if (enemyTeam.Living() is [])
        {
            defaultCamera.MakeLive();
            EndBattle(playerWon: true);
        }
    }

    private void EndBattle(bool playerWon)
    {
        // Cleared first, so that a further defeat or a pending EndTurn finds the battle over and
        // can't bring a second outcome.
        isBattleActive = false;
        (playerWon ? playerTeam : enemyTeam).Living().FindAll(member => !_attackers.Contains(member)).ForEach(member => member.Cheer());
        (playerWon ? victoryPanel : defeatPanel).Alive()?.SetActive(true);
        Enter(playerWon ? BattleState.Victory : BattleState.Defeat);
    }

    private void Enter(BattleState state)
    {
        currentState = state;
        Session.State<Listeners>().StateChanged?.Invoke(state);
    }

    private sealed class Listeners
    {
        public Action<BattleState>? StateChanged;
    }
}
