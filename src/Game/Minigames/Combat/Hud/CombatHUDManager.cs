/*
 * Makes one plate per fighter from a prefab when a battle starts, keeps the plates in hudElements
 * by fighter, and takes them away some seconds after the battle ends. The static state event of
 * BattleController drives this: Start rebuilds the set, while Victory and Defeat stop the
 * following of turns. In between, OnFrame asks the turn manager who acts and moves the highlight
 * when the answer changes. Each plate then follows its fighter and shows their health by itself,
 * in CrewMemberHUD.
 */
using Game.Minigames.Combat.Battle;
using Game.Minigames.Combat.Crew;

namespace Game.Minigames.Combat.Hud;

/// <summary>Gives every member of a battle a display, and lights that of whoever acts.</summary>
public sealed class CombatHUDManager : Component
{
    private const float LingerSeconds = 3f;

    public BattleController? battleController;

    /// <summary>None: a canvas among the children, or a new one.</summary>
    public UiRect? hudCanvas;

    public SceneObject? crewMemberHUDPrefab;
    public bool hideHUDOutsideBattle = true;
    public required TeamManager playerTeam;
    public required TeamManager enemyTeam;

    private readonly Dictionary<CrewMember, CrewMemberHUD> hudElements = [];
    private bool battleActive;
    private CrewMember? currentActiveMember;

    public CrewMemberHUD? GetHUDForCrewMember(CrewMember? member) => member is null ? null : hudElements.GetValueOrDefault(member);

    protected override void OnWake()
    {
        hudCanvas = hudCanvas.Alive()
            ?? (Owner.InChildren<Canvas>() ?? new SceneObject("HUD Canvas", Placement).Add<Canvas>()).Owner.Require<UiRect>();
        if (battleController != null && battleController.Owner.Get<TurnManager>() == null)
        {
            EngineLog.Warning("CombatHUDManager: No TurnManager found on BattleController!");
        }
    }

    protected override void OnFirstFrame()
    {
        BattleController.OnBattleStateChanged += OnBattleStateChanged;
        // The subscription tells of later changes alone, so a battle that is already there gets
        // its plates here.
        if (battleController.Alive() is { Owner.ActiveInTree: true })
        {
            InitializeHUDElements();
        }
    }

    protected override void OnFrame()
    {
        // Outside a battle the current member is compared with itself, so the last highlight stays
        // as it was while the plates linger.
        var acting = battleActive ? battleController.Alive()?.turnManager.GetCurrentTurn() : currentActiveMember;
        if (acting != currentActiveMember)
        {
            GetHUDForCrewMember(currentActiveMember)?.SetActive(false);
            GetHUDForCrewMember(acting)?.SetActive(true);
            currentActiveMember = acting;
        }
    }

    /// <summary>
    /// The event is static and would otherwise go on holding and calling this component after its
    /// end.
    /// </summary>
    protected override void OnDestroyed() => BattleController.OnBattleStateChanged -= OnBattleStateChanged;

    private void OnBattleStateChanged(BattleState state)
    {
        if (state == BattleState.Start)
        {
            // A new battle may start within the three seconds of lingering. The clearing still due
            // from the last one would then destroy the new plates.
            CancelCalls();
            InitializeHUDElements();
        }
        else if (state is BattleState.Victory or BattleState.Defeat)
        {
            battleActive = false;
            if (hideHUDOutsideBattle)
            {
                CallAfter(LingerSeconds, ClearHUDElements);
            }
        }
    }

    private void InitializeHUDElements()
    {
        if (battleController == null || crewMemberHUDPrefab == null)
        {
            return;
        }

        // Start can follow the set-up of the first frame, and without this the fighters would get
        // a second plate each.
        ClearHUDElements();
        // Union drops repeats, so a member listed twice still gets one plate.
        foreach (var member in playerTeam.GetTeamMembers().Union(enemyTeam.GetTeamMembers()))
        {
            CreateHUDForCrewMember(member, crewMemberHUDPrefab);
        }

        battleActive = true;
    }

    private void CreateHUDForCrewMember(CrewMember member, SceneObject template)
    {
        var copy = Things.Clone(template, hudCanvas.Alive()?.Placement);
        if (copy.Get<CrewMemberHUD>() is { } hud)
        {
            hud.Initialize(member);
            hud.ShowSide(isOurs: playerTeam.teamMembers.Contains(member));
            hudElements[member] = hud;
        }
        else
        {
            EngineLog.Error("CombatHUDManager: HUD prefab does not have CrewMemberHUD component!");
            Things.Destroy(copy);
        }
    }

    private void ClearHUDElements()
    {
        foreach (var hud in hudElements.Values)
        {
            Things.Destroy(hud.Owner);
        }

        hudElements.Clear();
        // With no one remembered, the next OnFrame sees a change and lights the new plate of
        // whoever acts, even if it is the same fighter as before.
        currentActiveMember = null;
    }
}
