/*
 * Keeps one marker on the current target and keeps that target's plate in step with it. SetTarget
 * releases the previous plate, marks the new one and hands the placement to TargetUIElement, while
 * ClearTarget undoes both. OnWake admits a single marker and fills references that were left
 * empty, and OnLateFrame lifts a separate picture by the plate's own height.
 */
using Game.Minigames.Combat.Crew;

namespace Game.Minigames.Combat.Hud;

/// <summary>The marker over whoever is being attacked, in the colour of the attack's kind.</summary>
[Needs(typeof(TargetUIElement))]
public sealed class BattleTargetIndicator : Component
{
    public CombatHUDManager? hudManager;
    public Picture? targetImage;

    /// <summary>For a marker that is a model, with the states "Show", "Hide" and "IsCloseCombat".</summary>
    public Animator? targetAnimator;

    public Colour meleeTargetColor = new(1f, 0.5f, 0.5f, 0.8f);
    public Colour rangedTargetColor = new(0.5f, 0.5f, 1f, 0.8f);

    private CrewMemberHUD? currentTargetHUD;

    public static BattleTargetIndicator? Instance => Singleton.Of<BattleTargetIndicator>();

    [NotAuthored]
    public CrewMember? currentTarget { get; private set; }

    private TargetUIElement targetUIElement => Owner.Require<TargetUIElement>();

    public void SetTarget(Placement? target, bool isCloseCombat)
    {
        if (target == null)
        {
            ClearTarget();
            return;
        }

        // The old plate must lose its mark before currentTargetHUD is overwritten, or it would
        // stay marked with nothing left to reach it.
        ClearTargetHUD();
        currentTarget = target.Owner.Get<CrewMember>();
        // A target without a CrewMember, or without a plate, still gets the marker; only the
        // plate's highlight and the lift are left out.
        currentTargetHUD = currentTarget == null ? null : hudManager.Alive()?.GetHUDForCrewMember(currentTarget);
        currentTargetHUD.Alive()?.SetTargeted(true);
        Owner.SetActive(true);
        targetUIElement.SetTarget(target);
        targetImage.Alive()?.Colour = isCloseCombat ? meleeTargetColor : rangedTargetColor;
        targetAnimator.Alive()?.SetTrigger("Show");
        targetAnimator.Alive()?.SetFlag("IsCloseCombat", isCloseCombat);
    }

    public void ClearTarget()
    {
        Owner.Get<TargetUIElement>()?.ClearTarget();
        ClearTargetHUD();
        targetAnimator.Alive()?.SetTrigger("Hide");
    }

    protected override void OnWake()
    {
        if (Instance != null)
        {
            // A later marker removes itself and leaves the registered one in place.
            Things.Destroy(Owner);
            return;
        }

        Singleton.Set(this);
        targetImage = targetImage.Alive() ?? Owner.Get<Picture>();
        targetAnimator = targetAnimator.Alive() ?? Owner.Get<Animator>();
        hudManager = hudManager.Alive() ?? Finder.First<CombatHUDManager>();
    }

    /// <summary>A picture of its own, below this object, goes up with the target's plate.</summary>
    protected override void OnLateFrame()
    {
        // The picture must sit on another object. If it shared this one, the sum would start from
        // its own last result and add the lift again in each frame.
        if (currentTargetHUD != null && targetImage != null && targetImage.Owner != Owner)
        {
            targetImage.Placement.Position = Placement.Position + (Vector3.UnitY * currentTargetHUD.Lift);
        }
    }

    private void ClearTargetHUD()
    {
        currentTargetHUD.Alive()?.SetTargeted(false);
        currentTargetHUD = null;
        currentTarget = null;
    }
}
