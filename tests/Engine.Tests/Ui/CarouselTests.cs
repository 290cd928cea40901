/*
 * Checks that a tapped box moves to the middle and that the wheel turns the ring back by one.
 * Focus is read by content number, since the five boxes change places on screen as the ring turns.
 */
using Engine.Inputs;
using Engine.Ui.Widgets;

namespace Engine.Tests.Ui;

public sealed class CarouselTests
{
    [Fact]
    public void It_brings_the_box_that_is_tapped_to_the_middle_and_turns_by_one_with_the_wheel()
    {
        using var game = UiScene.Start("""
            <object name="Ring"><UiRect size="1000 300"/><Picture colour="clear"/><Carousel spacing="300"/></object>
            <object name="Card"><UiRect size="280" position="0 900"/><Picture/><CarouselBox/></object>
            """);
        var ring = game.Find<Carousel>("Ring");
        ring.Build(new CarouselBank { Count = 5 }, game.Find<CarouselBox>("Card"), boxCount: 5);
        game.Step();
        Assert.Equal(1, ring.Focused?.Content);

        // The waiting second gives the ring time to finish turning before the focus is read.
        game.TapAt(ring.Boxes.Single(box => box.Content == 2).Rect.ScreenRect.Centre);
        game.Wait(1);
        Assert.Equal(2, ring.Focused?.Content);

        game.Send(InputEvent.Scroll(game.Centre("Ring"), new(0f, 1f)));
        game.Wait(1);
        Assert.Equal(1, ring.Focused?.Content);
    }
}
