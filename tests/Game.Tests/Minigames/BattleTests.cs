/*
 * A turn-based fight is played out inside a day of the story. The constructor brings the story to
 * a line waiting to be continued and opens the battle there, and each test then steps time, gives
 * the hero orders through ExecutePlayerAction and checks healths, turns, animations and music.
 * Orders count only while the battle awaits the hero, so most tests wait for that first. Others
 * leave, restart or interrupt the fight to see that nothing of it lingers.
 */
using Engine.Conversations;
using Engine.Inputs;
using Engine.Loading;
using Engine.Objects;
using Engine.Rendering;
using Engine.Sound;
using Engine.Testing;
using Engine.Ui;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Minigames.Combat;
using Game.Minigames.Combat.Battle;
using Game.Minigames.Combat.Crew;
using Game.Minigames.Combat.Hud;
using Game.Tests.Support;
using Rig.Combat;

namespace Game.Tests.Minigames;

public sealed class BattleTests : IDisposable
{
    private readonly Playthrough _play = Playthrough.AtHome(1, Rurav.DadOravuz);
    private readonly BattleController _battle;

    public BattleTests()
    {
        _play.Player.BeginDay();
        // The story must stand at a line without answers, so that leaving the battle can turn
        // exactly one page.
        _play.Player.PlayUntil(() => Dialogue.WaitsForContinue && Dialogue.CurrentState?.HasResponses == false);
        _battle = Brawler.Open(Game, "fights/seconds");
    }

    private GameHarness Game => _play.Game;

    /// <summary>
    /// Read from the team at each use; the hero is the first member of the player's team.
    /// </summary>
    private CrewMember Hero => _battle.playerTeam.GetTeamMembers()[0];

    private List<CrewMember> Enemies => _battle.enemyTeam.GetTeamMembers();

    public void Dispose() => _play.Dispose();

    [Fact]
    public void Every_default_move_lands_one_hit_of_its_size_and_a_fatal_one_leaves_the_target_down()
    {
        var target = Enemies[1];
        // Zip pairs the moves with their damage by position and ends with the shorter list. The
        // sizes hold for a base damage of 15, which the loop sets.
        foreach (var (move, damage) in DefaultMoves.All().Zip([15, 18, 22, 21, 24, 12]))
        {
            _battle.RestartBattle();
            Game.StepUntil(() => _battle.AwaitsHero);
            Hero.baseDamage = 15;
            Hero.combatActions = [move];
            // A sure stun comes with the fatal hit, so the check of the animation also shows that
            // being stunned does not stand in the way of falling.
            move.stunChance = 100;
            // The health equals the expected damage, so a blow that is too weak leaves some of it.
            // One that is too strong would also end at 0, which is why CalculateDamage is checked
            // separately.
            target.currentHealth = damage;
            List<int> healths = [];
            // Listening starts after the restart, so that the refilled health is not taken for a
            // hit.
            target.OnHealthChanged += healths.Add;

            _battle.ExecutePlayerAction(target, move is CloseCombatAction);
            Game.StepUntil(() => healths.Count > 0, seconds: 4);
            // Three more seconds give a second hit time to show up in the list and the fall time
            // to play.
            Game.Wait(3);

            Assert.Equal([0], healths);
            Assert.Equal(damage, move.CalculateDamage(15));
            Assert.EndsWith("death", target.animator?.Current, StringComparison.Ordinal);
        }

        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void The_plates_of_fighters_in_a_huddle_keep_apart()
    {
        Game.StepUntil(() => _battle.AwaitsHero);
        // All enemies are put on one spot right beside the hero, where their plates would cover
        // each other if nothing moved them.
        Enemies.ForEach(enemy => enemy.Placement.Position = Hero.Placement.Position + (Vector3.UnitZ * 0.3f));
        Game.Wait(2);

        var plates = Finder.All<CrewMemberHUD>().ConvertAll(plate => plate.Owner.Require<UiRect>().ScreenRect);
        Assert.Equal(5, plates.Count);
        // Each plate overlaps itself, so exactly one match in the list means that it touches no
        // other.
        Assert.All(plates, plate => Assert.Single(plates, other => other.Intersect(plate) is { Width: > 0f, Height: > 0f }));
    }

    [Fact]
    public void The_hero_acts_once_a_turn_and_never_on_the_fallen()
    {
        Game.StepUntil(() => _battle.AwaitsHero);
        Assert.Equal((_battle.playerTeam, "C Wing"), (_battle.turnManager.GetCurrentTeam(), _battle.turnManager.GetWaitingTeam()?.GetTeamName()));
        Assert.Contains(Hero, Finder.All<CrewMemberHUD>().Select(plate => plate.GetCrewMember()));
        Enemies[0].TakeDamage(999);
        // An order against someone who has fallen is ignored and does not use up the turn: the
        // battle still awaits the hero.
        _battle.ExecutePlayerAction(Enemies[0], isCloseAttack: false);
        Assert.Equal((true, false), (_battle.AwaitsHero, Hero.IsExecutingAction()));

        Game.Tap("RangedAttack");
        // There are three cards but two living enemies, so the last card is hidden.
        Assert.Equal([true, true, false], Finder.First<BattleUI>()!.targetCrewMemberButtons.Select(card => card.Owner.ActiveSelf));
        Game.Tap("Target1");
        // The tap on the card has already spent the turn, so this order right behind it must bring
        // no second blow; 80 - 42 leaves the second enemy with 38.
        _battle.ExecutePlayerAction(Enemies[2], isCloseAttack: false);
        Game.Wait(2.5);

        Assert.Equal([0, 80 - 42, 46], Enemies.Select(enemy => enemy.currentHealth));
    }

    [Fact]
    public void Whoever_falls_while_queued_loses_the_turn()
    {
        Game.StepUntil(() => _battle.AwaitsHero);
        // The hero's companion falls while waiting for a turn, so after the hero's blow the turn
        // has to pass straight to the first enemy.
        _battle.playerTeam.GetTeamMembers()[1].TakeDamage(999);
        _battle.ExecutePlayerAction(Enemies[1], isCloseAttack: false);
        Game.Wait(3.1);

        Assert.Equal((BattleState.EnemyTurn, Enemies[0]), (_battle.currentState, _battle.turnManager.GetCurrentTurn()));
    }

    [Fact]
    public void A_restart_in_the_middle_of_a_blow_leaves_nothing_of_it_and_the_battle_ends_once()
    {
        Game.StepUntil(() => _battle.AwaitsHero);
        var stand = _battle.playerTeam.memberPositions[0].Position;
        _battle.ExecutePlayerAction(Enemies[1], isCloseAttack: true);
        // After 0.3 seconds the close attack is under way, so both the blow and the victory are
        // cut off by the restart.
        Game.Wait(0.3);
        _battle.AutoWinBattle();
        // Restarts without stepping the game until one leaves the hero to act at once; time passes
        // only afterwards.
        do
        {
            _battle.RestartBattle();
        }
        while (!_battle.AwaitsHero);

        // Anything left of the old blow or the old victory would come out in these five seconds
        // and move the hero, hurt an enemy or end the fight.
        Game.Wait(5);
        Assert.True(_battle.AwaitsHero);
        Assert.InRange(Vector3.Distance(stand, Hero.Placement.Position), 0f, 0.01f);
        Assert.All(Enemies, enemy => Assert.Equal(enemy.maxHealth, enemy.currentHealth));
        Assert.Equal(5, Finder.All<CrewMemberHUD>().Count);

        List<BattleState> states = [];
        BattleController.OnBattleStateChanged += states.Add;
        _battle.AutoWinBattle();
        // The battle is already won, so the skip must not announce another end.
        _battle.AutoSkipBattle();
        Assert.Equal([BattleState.Victory], states);
    }

    [Fact]
    public void Whoever_still_stands_cheers_but_finishes_his_blow_first()
    {
        Game.StepUntil(() => _battle.AwaitsHero);
        Enemies[0].TakeDamage(999);
        Enemies[2].TakeDamage(999);
        // One enemy is left with 1 health, so the next blow that lands decides the battle while
        // the hero is still in the middle of it.
        Enemies[1].currentHealth = 1;
        _battle.ExecutePlayerAction(Enemies[1], isCloseAttack: true);
        Game.StepUntil(() => _battle.currentState == BattleState.Victory);

        Assert.NotEqual("M_Cheer", Hero.animator?.Current);
        Game.Wait(4);
        Assert.All(_battle.playerTeam.Living(), winner => Assert.Equal("M_Cheer", winner.animator?.Current));
    }

    [Fact]
    public void It_stands_under_a_dialog_and_two_taps_on_the_way_out_turn_one_page()
    {
        // It has to be the enemies' turn: on the hero's turn the battle waits anyway, and standing
        // still would prove nothing.
        _play.Player.WaitUntil(() => _battle.currentState == BattleState.EnemyTurn);
        Game.Key(Key.Escape);
        Game.Step(2);
        var before = (_battle.turnManager.GetCurrentTurn(), Hero.currentHealth);
        Game.Wait(15);
        Assert.Equal(before, (_battle.turnManager.GetCurrentTurn(), Hero.currentHealth));

        Game.Key(Key.Escape);
        _battle.AutoWinBattle();
        var next = Dialogue.CurrentState;
        var page = Finder.First<BattlePage>()!;
        page.Leave();
        Assert.NotEqual(next, Dialogue.CurrentState);
        next = Dialogue.CurrentState;
        // The page may be told to leave twice, as by a double tap, but the story moves on just for
        // the first.
        page.Leave();
        Assert.Equal(next, Dialogue.CurrentState);
    }

    [Fact]
    public void Leaving_the_day_takes_the_battle_away_and_the_next_day_plays()
    {
        // The day is left with the fight already running, so that numbers, camera and turns have
        // something to leave behind.
        Game.Wait(1.2);
        _play.Player.JumpToDay(2);
        Game.Wait(2.5);

        Assert.True(BattleController.Instance == null);
        Assert.Empty(Finder.All<FloatingNumber>());
        Assert.NotEqual("BattleCamera", Cameras.Main?.Name);
        _play.Player.PlayToCard();
        Assert.Empty(Game.Errors);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("sound/music/board")]
    public void Its_end_stops_its_own_music_and_no_other(string? putOnMeanwhile)
    {
        var sound = SoundManager.Instance!;
        // The constructor has opened the battle, so the clip playing now is the battle's own.
        var battleMusic = sound.musicSource.Clip;
        var other = putOnMeanwhile is null ? null : Assets.Require<Clip>(putOnMeanwhile);
        if (other != null)
        {
            sound.PlayMusic(other);
        }

        Finder.First<FightCorner>()!.Close();

        Assert.NotSame(battleMusic, sound.musicSource.Clip);
        // Without other music it is enough that the battle's clip has stopped; music put on during
        // the fight must still be playing.
        Assert.True(other == null || other == sound.musicSource.Clip);
    }

    [Fact]
    public void A_player_who_thinks_of_nothing_wins_most_battles_and_not_all()
    {
        var won = 0;
        for (var i = 0; i < 20; i++)
        {
            _battle.RestartBattle();
            while (_battle.isBattleActive)
            {
                // Orders are given every half second to an enemy picked by chance, whether or not
                // it is the hero's turn or the enemy still stands; those that do not fit are
                // ignored.
                _battle.ExecutePlayerAction(Engine.Runtime.Chance.Pick(Enemies), isCloseAttack: true);
                Game.Wait(0.5);
            }

            won += _battle.currentState == BattleState.Victory ? 1 : 0;
        }

        // Of 20 battles at least 12 must be won and at least one lost; the wide range leaves room
        // for chance.
        Assert.InRange(won, 12, 19);
    }
}
