using Game.Base.Sound;
using Game.DayPlay.Runner;
using Game.DayPlay.Stats;
using Game.Minigames.Drawing;
using Game.Shell;

namespace Game.Minigames.Combat.Duel;

/// <summary>The drawing fight. The day's timeline calls all of this by signals, and alone decides when the fight ends.</summary>
public sealed class CombatController : Component
{
    private const int LeastDamage = 33;
    private const int MostDamage = 34;
    private const int CounterDamage = 15;

    public float enemyHealth = 100f;

    /// <summary>Where the numbers appear.</summary>
    public required Placement enemy;

    public required Placement player;
    public required FloatingNumber damageNumber;
    public CombatHudElements? enemyMarker;

    /// <summary>One for each exchange. Without any, the prompt asks for its own.</summary>
    public RefrenceShape[] shapes = [];

    private float? _fullHealth;

    private static DrawingModeManager Prompt => DrawingModeManager.instance ?? throw new InvalidOperationException("There is no prompt.");

    public void StartFight()
    {
        // A replayed day keeps its scene, and with it an enemy who is already beaten.
        _fullHealth ??= enemyHealth;
        enemyHealth = _fullHealth.Value;
        enemyMarker.Alive()?.OnBattleStart();

        LevelManager.Current.Today.PauseCutscene();
        Prompt.Borrow(shapes is [] ? Prompt.refrenceShapes : shapes);
        Prompt.MinimizeTextArea();
        Prompt.PickPattern();
    }

    public void WaitForInput()
    {
        LevelManager.Current.Today.PauseCutscene();
        Prompt.ShowDrawingArea();
    }

    /// <summary>Offers the finishing moves; the timeline goes on when one is chosen.</summary>
    public void WaitForFinish()
    {
        LevelManager.Current.Today.PauseCutscene();
        ScriptRegistry.Panel(CombatPanels.FinishCombat).Owner.Require<CombatMoveSelectorUIE>().Offer();
    }

    public void AttackEnemy()
    {
        if (enemyHealth > 0f)
        {
            var damage = Chance.Range(LeastDamage, MostDamage + 1);
            enemyHealth -= damage;
            enemyMarker.Alive()?.SetHealthFill(enemyHealth);
            ShowHit(enemy, damage);
        }
    }

    public void AttackPlayer()
    {
        Counters.Of(StatId.Hp).UpdateUIElement(-CounterDamage);
        ShowHit(player, CounterDamage);
    }

    public void SetText(string key) => Prompt.instructionText.Owner.Get<DialogueLabel>()?.Key = key;

    public void End()
    {
        enemyMarker.Alive()?.OnBattleEnd();
        ScriptRegistry.Current.textGameController.ShowTextArea();
        Prompt.Dismiss();
        Prompt.story.HandBack();
    }

    protected override void OnDisabled() => enemyMarker.Alive()?.OnBattleEnd();

    private void ShowHit(Placement where, int damage)
    {
        damageNumber.Spawn(where.Position, Invariant($"{damage}"));
        HapticManager.MediumHapticTouch();
    }
}
