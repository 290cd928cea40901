/*
 * Checks the hero's body on an empty scene, without a playthrough: which clothes are visible, and
 * how far he moves around a fight.
 */
using Engine.Objects;
using Engine.Testing;
using Game.Character;
using Simulation;

namespace Game.Tests.Character;

public sealed class BodyTests
{
    [Fact]
    public void A_body_shows_one_of_its_outfits_and_one_of_its_hats()
    {
        using var game = GameHarness.StartScene("<scene/>", WholeGame.Setup);
        var body = new SceneObject("Body").Add<CustomizableCharacter>();
        body.outfits = [new() { outfitName = "Suit", outfit = Part("Suit") }, new() { outfitName = "Pyjamas", outfit = Part("Pyjamas") }];

        body.outfits.ForEach(body.EquipOutfit);
        body.EquipHat(new() { accessories = Part("Cap") });
        body.EquipHat(new() { accessories = Part("Crown") });

        // Parts start hidden, and putting one on has to hide the earlier one of its kind. Outfits
        // and hats do not displace each other, so the last of both remains.
        Assert.Equal(["Pyjamas", "Crown"], body.Placement.Children.Where(part => part.Owner.ActiveSelf).Select(part => part.Name));
        Assert.Same(body.outfits[1], body.GetOutfit("Pyjamas"));
        Assert.Null(body.GetOutfit("Coat"));

        SceneObject Part(string name) => new(name, body.Placement) { ActiveSelf = false };
    }

    [Fact]
    public void A_hero_who_ran_into_a_fight_walks_on_after_it()
    {
        using var game = GameHarness.StartScene("<scene/>", WholeGame.Setup);
        var hero = new SceneObject("Hero").Add<PlayerCharacterController>();

        hero.Run();
        game.Wait(1);
        hero.CombatController_OnBattleEnd();
        game.Wait(1);

        // The distance is the sum of a second of running and a second after the battle's end.
        // Standing still or running on in the second half would miss the tolerance of 0.2.
        Assert.Equal(7f, hero.Placement.Position.X, 0.2f);
    }
}
