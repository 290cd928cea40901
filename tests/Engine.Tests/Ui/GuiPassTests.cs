/*
 * Checks the immediate pass, in which listeners of a static event draw boxes, pictures, labels and
 * buttons anew each time it is raised. The first test reads pixels from screenshots to see order
 * and orientation, then takes its listener off and expects the plain UI. The second checks that a
 * button is recognised from one pass to the next.
 */
using Engine.Numerics;
using Engine.Rendering;
using Engine.Ui.Immediate;
using Engine.Ui.Interaction;
using SkiaSharp;

namespace Engine.Tests.Ui;

public sealed class GuiPassTests
{
    [Fact]
    public void It_draws_in_pixels_from_the_top_left_over_the_UI_and_leaves_nothing_behind()
    {
        using var game = UiScene.Start("""<object name="Game"><Picture colour="#0000FF"/></object>""");
        var texture = new Texture(1, 2);
        // Fill starts at the bottom row: green lies below white, as the pixels at 39 and 41 show.
        texture.Fill([new Colour(0, 1, 0), Colour.White]);
        GuiPass.Drawing += Draw;

        game.Step(2);
        Assert.Equal([SKColors.Red, SKColors.White, SKColors.Lime, SKColors.Blue], Column());
        Assert.Equal("Game", Pointer.TopAt(new(20, 800))?.Name);
        Assert.Equal(0, game.AllocatedPerFrame(draw: true));

        GuiPass.Drawing -= Draw;
        game.Step();
        Assert.All(Column(), colour => Assert.Equal(SKColors.Blue, colour));

        void Draw()
        {
            GuiPass.Box(new Rect(10, 0, 50, 20), new Colour(1, 0, 0));
            GuiPass.Picture(new Rect(10, 20, 50, 40), texture, pixelated: true);
            GuiPass.Label(new Rect(100, 0, 100, 20), "Steady");
        }

        SKColor[] Column()
        {
            using var picture = game.Screenshot();
            // The heights straddle the edges at 20, 40 and 60, so an image off by a pixel or two
            // would fail.
            return [.. new[] { 19, 39, 41, 61 }.Select(y => picture.GetPixel(20, y))];
        }
    }

    [Fact]
    public void A_button_answers_once_a_click_whatever_other_listeners_draw_meanwhile()
    {
        using var game = UiScene.Start("");
        var (frames, clicks) = (0, 0);
        GuiPass.Drawing += () =>
        {
            // Draws in every other pass, so the number of controls before the second button keeps
            // changing. Telling buttons apart by call order would lose or misplace the click.
            if (frames++ % 2 == 0)
            {
                GuiPass.Button(new Rect(0, 0, 50, 50), "Flickers");
            }
        };
        GuiPass.Drawing += () => clicks += GuiPass.Button(new Rect(100, 100, 100, 50), "Upload") ? 1 : 0;
        game.Step();

        game.TapText("Upload");
        // Further frames show that the answer is not repeated.
        game.Step(5);

        Assert.Equal(1, clicks);
    }
}
