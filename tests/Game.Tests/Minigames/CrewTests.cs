/*
 * Checks fighters, projectiles, move cards, health markers, the saved crew and the drawing fights.
 * The tests of single fighters run on the small Pair scene, while the crew and drawing tests play
 * through a whole game with Playthrough. Each test starts a game of its own and disposes of it at
 * the end. Results are read after fixed waits of game time, so the numbers in Wait belong to the
 * animation or flight being checked.
 */
using Engine.Collisions;
using Engine.Objects;
using Engine.Testing;
using Game.Base.Saves;
using Game.Minigames.Combat;
using Game.Minigames.Combat.Crew;
using Game.Minigames.Combat.Duel;
using Game.Minigames.Drawing;
using Game.Shell;
using Game.Tests.Support;
using Simulation;

namespace Game.Tests.Minigames;

public sealed class CrewTests
{
    /// <summary>
    /// The tests reckon with these figures: a hit by A takes 20 of B's 50 health, and a health of
    /// 20 fills the marker to 20 / 50 = 0.4. B stands 4 along Z with a trigger collider, the camera
    /// at Z -9. Plain, Gliding and Thrown serve as projectile prefabs and bring along nothing, a
    /// behaviour, or a behaviour with a body and a trigger.
    /// </summary>
    private const string Pair = """
        <scene>
          <object name="A" from="fights/fighter" who="A" health="50" damage="20"/>
          <object name="B" from="fights/fighter" who="B" health="50" position="0 0 4"><SphereCollider isTrigger="true"/></object>
          <object name="Plain"/>
          <object name="Gliding"><ProjectileBehavior/></object>
          <object name="Thrown" position="0 9 0">
            <Body isFree="true" hasGravity="false"/><SphereCollider isTrigger="true"/><ProjectileBehavior/>
          </object>
          <object name="Bodies"><NPC_Enemy_CharacterController characterBodies="#A, #B"/></object>
          <object name="Lens" tag="MainCamera" position="0 1 -9"><Camera/></object>
          <object name="Marker" layer="UI">
            <Canvas/>
            <CombatHudElements healthFillImage="#Plate" healthUIElement="#Plate" maxHealth="50"/>
            <object name="Plate"><Picture/><UIDialogueElement startOpen="true"/></object>
          </object>
        </scene>
        """;

    [Theory]
    [InlineData("Plain")]
    [InlineData("Gliding")]
    [InlineData("Thrown")]
    public void A_launched_projectile_hits_once_when_it_arrives_and_is_gone(string kind)
    {
        using var game = GameHarness.StartScene(Pair, WholeGame.Setup);
        game.Step();
        var (attacker, target) = (game.Find<CrewMember>("A"), game.Find<CrewMember>("B"));
        attacker.PrepareAction(new RangedCombatAction { projectilePrefab = game.Find(kind) }, target);

        attacker.OnProjectileLaunch();
        // After 0.2 seconds the projectile must still be on its way. Two seconds later health is
        // 50 - 20 = 30; a second hit would make it 10.
        game.Wait(0.2);
        Assert.Equal(50, target.currentHealth);
        game.Wait(2);

        Assert.Equal(30, target.currentHealth);
        // Counts switched-off objects too, so a clone that is merely hidden fails the test.
        Assert.Empty(Finder.Named($"{kind}(Clone)", inactive: true));
    }

    [Fact]
    public void An_enemy_body_is_chosen_by_name_and_put_back_where_it_stood()
    {
        using var game = GameHarness.StartScene(Pair, WholeGame.Setup);
        game.Step();
        var (bodies, body) = (game.Find<NPC_Enemy_CharacterController>("Bodies"), game.Find("B"));

        bodies.Initialize(1, 1, "B");
        // A name that fits no body must neither throw nor make Reset forget B, which has to return
        // from the origin to Z 4.
        bodies.Initialize(1, 1, "nobody");
        body.Placement.Position = default;
        bodies.Reset();

        Assert.Equal((false, 4f), (body.ActiveSelf, body.Placement.Position.Z));
        Assert.Contains(bodies.GetRandomMember(), bodies.characterBodies);

        var isOver = false;
        bodies.Taunt().OnComplete(() => isOver = true);
        // Brackets the length of the taunt: still running at 0.6 seconds, over by 0.8.
        game.Wait(0.6);
        Assert.False(isOver);
        game.Wait(0.2);
        Assert.True(isOver);
    }

    [Fact]
    public void A_card_that_is_turned_over_shows_its_front_from_the_middle_of_the_flip_on()
    {
        using var game = GameHarness.StartScene("<scene><object from='ui/fights/move-card'/></scene>", WholeGame.Setup);
        game.Step();
        var card = game.Find<ExecuteCombatMoveButton>("MoveCard");

        card.OnUnlockMove();
        game.Wait(0.45);
        // Between 1 and 45 degrees the front has already turned most of the way towards the viewer
        // but has not settled; 0.7 seconds later both sides lie at 0.
        Assert.InRange(card.cardFront.Placement.LocalEuler.Y, 1f, 45f);
        game.Wait(0.7);

        Assert.Equal(0f, card.cardFront.Placement.LocalEuler.Y, 0.1f);
        Assert.Equal(0f, card.cardBack.Placement.LocalEuler.Y, 0.1f);
    }

    [Fact]
    public void A_health_marker_hides_while_its_fighter_is_behind_the_camera()
    {
        using var game = GameHarness.StartScene(Pair, WholeGame.Setup);
        var (marker, fighter, plate) = (game.Find<CombatHudElements>("Marker"), game.Find("A"), game.Find("Plate"));
        marker.SetTarget(fighter.Placement);
        marker.SetHealthFill(20f);
        List<bool> shown = [];
        // The camera is at Z -9, so 0 is in front of it and -20 behind. Going back to 0 shows that
        // the plate also returns.
        foreach (var z in new[] { 0f, -20f, 0f })
        {
            fighter.Placement.Position = new(0f, 0f, z);
            game.Step(2);
            shown.Add(plate.ActiveSelf);
        }

        Assert.Equal([true, false, true], shown);
        Assert.Equal(0.4f, marker.healthFillImage?.FillAmount);
    }

    [Fact]
    public void The_last_blow_is_felt_before_the_fall_and_none_after_it()
    {
        using var game = GameHarness.StartScene(Pair, WholeGame.Setup);
        game.Step();
        var (attacker, target) = (game.Find<CrewMember>("A"), game.Find<CrewMember>("B"));
        // Strong enough to finish B's 50 health at once, and certain to stun, so that the hit, the
        // stun and the fall compete for the animator.
        var blow = new CloseCombatAction { damageMultiplier = 500, canStun = true, stunChance = 100 };
        target.TakeHit(blow, attacker, default, speaker: null);
        Assert.Equal("hit", target.animator?.Current);

        game.Wait(2);
        // Strikes a fighter who is already down: the animator must stay on "death" and not go back
        // to "hit".
        target.TakeHit(blow, attacker, default, speaker: null);
        Assert.Equal((true, "death"), (target.IsStunned(), target.animator?.Current));
    }

    [Fact]
    public void A_stunned_fighter_can_be_put_back_on_guard()
    {
        using var game = GameHarness.StartScene(Pair, WholeGame.Setup);
        game.Step();
        var fighter = game.Find<CrewMember>("A");
        fighter.Stun();
        Assert.Equal((true, "Dizzy"), (fighter.IsStunned(), fighter.animator?.Current));

        fighter.RemoveStun();
        Assert.Equal((false, "combat_Idle"), (fighter.IsStunned(), fighter.animator?.Current));
        fighter.JumpIn();
        Assert.Equal("jump_in", fighter.animator?.Current);
    }

    [Fact]
    public void A_projectile_whose_target_is_gone_passes_everybody_else()
    {
        using var game = GameHarness.StartScene(Pair, WholeGame.Setup);
        game.Step();
        var (attacker, target) = (game.Find<CrewMember>("A"), game.Find<CrewMember>("B"));
        attacker.PrepareAction(new RangedCombatAction { projectilePrefab = game.Find("Thrown") }, target);
        attacker.OnProjectileLaunch();
        // The target goes after the launch but before the arrival, which leaves the clone in
        // flight with nothing to aim at.
        Things.Destroy(target.Owner);
        game.Step();

        var projectile = Assert.Single(Finder.Named("Thrown(Clone)", inactive: true));
        // Touches the clone with a stranger's collider by hand. It must not be marked for
        // destruction by that, nor log an error over the lost target.
        projectile.Require<ProjectileBehavior>().OnEnter(game.Find("Thrown").Require<SphereCollider>());

        Assert.False(projectile.IsMarked);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_saved_crew_is_loaded_by_exact_names_walks_along_and_is_gone_on_the_next_day()
    {
        using var play = Playthrough.InDay(3);
        // Has to be written before Initialize, after which the crew is read from it. Of the four
        // names two survive, in their saved order; "teaspoon" and "Nobody" fit no member and are
        // dropped without failing the rest.
        PlayerPrefsTracked.SetString(CrewManager.SaveKey, "player,teaspoon,Tully,Nobody");
        ScriptRegistry.Current.walkingSimulator.Initialize();
        play.Game.Wait(2);
        var crew = CrewManager.instance!;
        Assert.Equal(["player", "Tully"], crew.hiredCrewMembers.Select(member => member.characterName));

        var tully = crew.hiredCrewMembers[1];
        var start = tully.Placement.Position.X;
        crew.CrewMembersRun();
        play.Game.Wait(1);
        // Both the way covered and the clip are checked, since a member could play the run on the
        // spot or slide along without it.
        Assert.Equal((true, "root|M_Run"), (tully.Placement.Position.X - start > 5f, tully.animator?.Current));
        crew.CrewMembersFight();
        Assert.All(crew.hiredCrewMembers, member => Assert.Equal("combat_Idle", member.animator?.Current));

        play.Player.JumpToDay(4);
        play.Player.BeginDay();
        // Beginning day 4 must switch Tully off as well as delete the save; otherwise the next
        // load would bring him back.
        Assert.Equal((false, false), (tully.Owner.ActiveSelf, PlayerPrefsTracked.HasKey(CrewManager.SaveKey)));
        Assert.Equal(["player"], crew.hiredCrewMembers.Select(member => member.characterName));
    }

    [Fact]
    public void A_wrong_drawing_is_felt_and_may_be_tried_again()
    {
        using var play = Playthrough.AtHome(4, Rurav.DadOravuz);
        play.Player.PlayUntil(() => play.Game.Shows("Swipe to slice"));
        var (prompt, misses) = (DrawingModeManager.instance!, 0);
        var guide = prompt.handPointerFTUE.guide.Rect;
        prompt.onMiss.Add(() => misses++);

        prompt.CheckInput("circle");
        play.Game.Wait(0.1);
        // A tenth of a second after the miss the guide is caught away from its resting place at 0,
        // which is how the player feels it.
        Assert.NotEqual(0f, guide.AnchoredPosition.X);

        prompt.CheckInput("zigzag");
        play.Game.Wait(1);
        // Neither shape is the wanted one, so both count. The guide has to come back to exactly 0
        // after the second miss, and the prompt must still be asking.
        Assert.Equal((2, 0f, true), (misses, guide.AnchoredPosition.X, prompt.IsAsking));
    }

    /// <summary>
    /// Leaves the fight at two different prompts, as each has its own panel to clear away.
    /// </summary>
    [Theory]
    [InlineData("Swipe to slice")]
    [InlineData("Pick your last word")]
    public void A_drawing_fight_that_is_left_takes_its_panels_and_its_shapes_along(string leftAt)
    {
        using var play = Playthrough.AtHome(4, Rurav.DadOravuz);
        play.Player.PlayUntil(() => play.Game.Shows(leftAt));

        play.Player.JumpToDay(4);
        play.Game.Wait(2);

        Assert.False(play.Game.Shows(leftAt));
        // Shapes added during the fight must be gone from the list, with "swipe" the one left.
        // Playing on to the card then shows that the day still works after the jump.
        Assert.Equal("swipe", Assert.Single(DrawingModeManager.instance!.refrenceShapes).name);
        play.Player.PlayToCard();
        Assert.Empty(play.Game.Errors);
    }
}
