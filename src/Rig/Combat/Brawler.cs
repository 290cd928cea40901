/*
 * Plays crew battles by tapping their buttons, and gives journeys ways to open, win, lose and
 * measure them. A turn takes two taps, so TakeTurn is called repeatedly and reads from the screen
 * which tap is due. Open replaces any battle that is still up, and both the jump command and the
 * heap measurement go through it. The attributes name further buttons for the rig's player to go
 * on by.
 */
using System.Diagnostics;
using Engine.Loading;
using Engine.Objects;
using Engine.Testing;
using Engine.Testing.Journeys;
using Engine.Ui;
using Game.Minigames.Combat;
using Game.Minigames.Combat.Battle;
using Game.Minigames.Combat.Hud;
using Rig.Playing;

[assembly: WayOn("Candidates/HireTeaspoon")]
[assembly: WayOn("Naming/Hire")]
[assembly: WayOn("Lesson/Secret2")]
[assembly: WayOn("Lesson/KeepMove")]
[assembly: WayOn("finishCombat/Finisher1")]
[assembly: WayOn("Victory/LeaveBattle")]
[assembly: WayOn("Defeat/FightAgain")]

namespace Rig.Combat;

/// <summary>The player in a crew battle: up close, on the first who still stands.</summary>
public static class Brawler
{
    /// <returns>Whether there was a button to tap: first the kind of attack, then its target.</returns>
    [PlayerMove]
    public static bool TakeTurn(GameHarness game)
    {
        // Outside the hero's turn, or before the battle's screen is there, there is nothing to do,
        // and false says so.
        if (BattleController.Instance is not { AwaitsHero: true } || Finder.First<BattleUI>() is not { } screen)
        {
            return false;
        }

        // The screen itself remembers the step: once the attack is chosen it sets selectingTarget,
        // and the next call goes for the first target button.
        var button = screen.selectingTarget ? screen.targetCrewMemberButtons[0].Owner : screen.closeAttackButton.Owner;
        if (!Player.CanTap(button))
        {
            return false;
        }

        // Taps the middle of the button as the player sees it, so the move passes through the
        // game's own input handling.
        game.TapAt(button.Require<UiRect>().ScreenRect.Centre);
        return true;
    }

    /// <summary>Opens a battle over whatever line is up, and waits for its first turn.</summary>
    public static BattleController Open(GameHarness game, string address)
    {
        var fights = Finder.First<FightCorner>() ?? throw new HarnessException("The main scene is not up.");

        // A battle gives way to one that is still there.
        fights.Close();
        // The old battle must be gone first. Otherwise the wait below could be met by it, and the
        // caller would get a battle that is about to vanish.
        game.StepUntil(() => BattleController.Instance == null);
        fights.Battle(address);
        game.StepUntil(() => BattleController.Instance is { isBattleActive: true });
        // The wait above ends only with a battle in place, so the throw just satisfies the null
        // check.
        return BattleController.Instance ?? throw new UnreachableException();
    }

    [JourneyCommand("prepare battle {address}")]
    private static void Prepare(JourneyRun run, string address) => run.Arrange(() => Finder.First<FightCorner>()?.Prepare(address));

    [JourneyCommand("jump into battle {address}")]
    private static void JumpInto(JourneyRun run, string address) => Open(run.Game, address);

    [JourneyCommand("wait for the hero's turn")]
    private static void AwaitTurn(JourneyRun run) =>
        run.Await(() => BattleController.Instance is { AwaitsHero: true } ? null : "It is not the hero's turn.");

    /// <summary>
    /// Each living member takes damage equal to their own current health. Without a battle nothing
    /// happens.
    /// </summary>
    [JourneyCommand("lose the battle")]
    private static void Lose(JourneyRun run) =>
        run.Arrange(() => BattleController.Instance?.playerTeam.Living().ForEach(member => member.TakeDamage(member.currentHealth)));

    [JourneyCommand("fight until the battle is won")]
    private static void Win(JourneyRun run) =>
        new Player(run.Game).PlayUntil(() => BattleController.Instance is { currentState: BattleState.Victory }, "a victory");

    /// <summary>Reports what so many battles, of a few turns each, leave on the heap.</summary>
    [JourneyCommand("measure {count} battles {address}")]
    private static void MeasureBattles(JourneyRun run, int count, string address)
    {
        // One battle is played before the baseline, so what the first one loads and keeps is not
        // counted as growth. The result is the total for all the battles, not per battle:
        // 5,242,880 bytes more on the heap is reported as 5 MB.
        var before = HeapAfter(run.Game, 1, address);
        run.Output.WriteLine(new Measure("battle_growth", (HeapAfter(run.Game, count, address) - before) / (double)(1 << 20), "MB"));
    }

    /// <summary>
    /// Plays the battles one after the other and returns the managed heap's size in bytes once they
    /// are closed.
    /// </summary>
    private static long HeapAfter(GameHarness game, int battles, string address)
    {
        for (var i = 0; i < battles; i++)
        {
            var battle = Open(game, address);
            game.Wait(1);
            // Even rounds attack up close and odd ones don't, so from two battles on both kinds
            // are exercised.
            battle.ExecutePlayerAction(battle.enemyTeam.Living()[0], isCloseAttack: i % 2 == 0);
            game.Wait(3);
            battle.AutoWinBattle();
            Finder.First<FightCorner>()?.Close();
            // Gives the closed battle time to go away before the next one opens or the heap is
            // read.
            game.Wait(2.5);
        }

        // Unused assets are released before the collection; what they hold would otherwise be
        // counted as growth.
        game.Finish(Packaged.ReleaseUnused());
        return GC.GetTotalMemory(forceFullCollection: true);
    }
}
