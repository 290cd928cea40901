/*
 * Plays a day up to a choice, passes one component of each type in the scene to the basic
 * inspector, then plays on to the card. Playing on matters as much as the showing, since it would
 * reveal an inspector that disturbs what it reads.
 */
using Engine.Objects;
using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;
using Game.Tests.Support;
using Kestrum.TesterGui;

namespace Game.Tests.Testers;

public sealed class WholeSceneInspectionTests
{
    [Fact]
    public void Every_kind_of_component_of_a_running_day_can_be_shown_and_the_day_goes_on()
    {
        using var play = Playthrough.AtHome(4);
        play.Player.PlayToChoice();
        // One of each type is enough, as the inspector works by type; inactive objects are
        // included to reach types that are not in use at this moment.
        var oneOfEach = Finder.All<Component>(inactive: true).DistinctBy(component => component.GetType()).ToList();
        var shown = new Element();

        var inspector = new BasicInspectorFoldout();
        oneOfEach.ForEach(component => inspector.HandleComponent(new ElementFactory().GetFactory(shown), component));

        Assert.Contains(shown.FindAll<SliderElement>(), slider => slider.Label == "Fov");
        Assert.Contains(shown.FindAll<SliderElement>(), slider => slider.Label == "Pitch");
        play.Player.PlayToCard();
        Assert.Empty(play.Game.Errors);
    }
}
