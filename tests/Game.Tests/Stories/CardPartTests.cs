/*
 * Tests two parts of the story cards by themselves: RuravUnlock, which must end the tween on its
 * play button when the card is switched off, and the list of days on which a story's button shows,
 * looked up by story.
 */
using Engine.Testing;
using Engine.Tweening;
using Game.Base.Saves;
using Game.Content.Stories;
using Simulation;

namespace Game.Tests.Stories;

/// <summary>Parts of story cards that documents may use, and no shipped one uses yet.</summary>
public sealed class CardPartTests
{
    [Fact]
    public void A_playable_cards_button_stops_pulsing_when_the_card_goes()
    {
        using var game = GameHarness.StartScene("""
            <scene><object name="Canvas"><Canvas/>
              <object name="Card">
                <UiRect/>
                <RuravUnlock ruravImage="#Cover" playButtonTitle_Text="#Title" selectButton="#Play" playButton_Obj="#Play" completedButton_Obj="#Done"/>
                <object name="Cover"><UiRect/><Picture/></object>
                <object name="Title"><UiRect/><RichLabel/></object>
                <object name="Play"><UiRect/><Picture/><Button/></object>
                <object name="Done"><UiRect/></object>
              </object>
            </object></scene>
            """, WholeGame.Setup);
        var button = game.Find("Play").Placement;
        // The test starts this tween itself, on the object that the card holds as its
        // playButton_Obj. It would take the scale from 1 to 2 in one second.
        button.TweenScale(2f, 1f);
        game.Wait(0.5);

        game.Find("Card").SetActive(false);
        var scale = button.LocalScale;
        game.Wait(1);

        // Halfway through, the scale must be strictly between start and end, so the tween was
        // running and was neither finished nor set back. The further second would have completed
        // it had it gone on.
        Assert.InRange(scale.X, 1.1f, 1.9f);
        Assert.Equal(scale, button.LocalScale);
    }

    [Fact]
    public void The_list_of_button_days_may_be_empty_but_not_incomplete()
    {
        var list = new RuravSelectionDay_SO();
        // An unset list answers null, but once the list has entries, a story missing from them is
        // an error and throws.
        Assert.Null(list.GetRuravButtonData(Rurav.Marvane));

        list.ruravSelectionButtonDatas = [new() { rurav = Rurav.Marvane, ruravSelectionButtonShowList = [2, 5] }];
        Assert.Equal([2, 5], list.GetRuravButtonData(Rurav.Marvane)?.ruravSelectionButtonShowList ?? []);
        Assert.Throws<InvalidOperationException>(() => list.GetRuravButtonData(Rurav.DadOravuz));
    }
}
