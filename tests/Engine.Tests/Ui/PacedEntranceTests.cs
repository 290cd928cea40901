/*
 * Checks that a canvas with a PacedEntrance spreads slow first draws over several frames, and when
 * it does not. Time is simulated: the tempo reads a clock held by the test, and a Part moves that
 * clock on when it is first painted, as if the painting had taken so long. Each test starts a
 * scene, puts Parts on its objects with Fill, runs frames and compares how often each Part was
 * painted.
 */
using Engine.Documents;
using Engine.Hosting;
using Engine.Objects;
using Engine.Runtime;
using Engine.Testing;
using Engine.Ui;
using Engine.Ui.Painting;
using SkiaSharp;

namespace Engine.Tests.Ui;

public sealed class PacedEntranceTests
{
    /// <summary>The machine's clock.</summary>
    private double _now;

    /// <summary>
    /// Draws are counted from the start, so "2 1 0" means that the first part was painted in both
    /// frames and the second joined in the latter. At 15 ms each, one new part a frame is let in.
    /// Everything comes at once in a frame of 0 seconds, on a page that has stood for 0.6 seconds,
    /// or without the component.
    /// </summary>
    [Theory]
    [InlineData("<PacedEntrance/>", 0, false, 0.02, "1 0 0", "2 1 0")]
    [InlineData("<PacedEntrance/>", 0, false, 0, "1 1 1", "2 2 2")]
    [InlineData("<PacedEntrance/>", 0.6, false, 0.02, "1 1 1", "2 2 2")]
    [InlineData("<PacedEntrance/>", 0.6, true, 0.02, "1 0 0", "2 1 0")]
    [InlineData("", 0, false, 0.02, "1 1 1", "2 2 2")]
    public void Slow_first_draws_take_a_frame_each_but_not_in_a_still_picture_or_a_screen_that_stands(
        string pace, double stood, bool opensPage, double seconds, string first, string second)
    {
        using var game = Start($"""
            <scene>
              <object name="Page">
                <Canvas/>{pace}
                <object name="A"><UiRect/></object><object name="B"><UiRect/></object><object name="C"><UiRect/></object>
              </object>
            </scene>
            """);
        game.Loop.DrawStill();
        FrameLoop.RunFrame(stood);
        if (opensPage)
        {
            // A graphic on the page itself, added after the wait, makes the page count as newly
            // opened, so pacing starts again.
            game.Find("Page").Add<Picture>();
        }

        var parts = Fill(Finder.All<Canvas>().Single().Placement.Children, secondsEach: 0.015);

        Assert.Equal((first, second), (Draw(), Draw()));

        string Draw()
        {
            // Marks the start of the frame by the simulated clock, against which the time spent
            // painting is then judged.
            Tempo.Current.BeginFrame();
            FrameLoop.RunFrame(seconds);
            return string.Join(' ', parts.Select(part => part.Draws));
        }
    }

    [Fact]
    public void A_frame_that_is_late_already_draws_only_the_ground_of_a_new_page()
    {
        using var game = Start(
            "<scene><object><Canvas/><PacedEntrance/><object><UiRect/></object><object><UiRect/></object></object></scene>");
        game.Loop.DrawStill();
        Tempo.Current.BeginFrame();
        FrameLoop.RunFrame(0.02);
        var page = Finder.All<Canvas>().Single().Placement;
        // The page comes first and serves as the ground under its two children.
        var parts = Fill(page.Children.Prepend(page), secondsEach: 0.001);

        Tempo.Current.BeginFrame();
        // Uses up 20 ms after the frame has begun and before anything is drawn. The parts cost
        // only 1 ms each, so it is the lateness that holds the children back.
        _now += 0.02;
        FrameLoop.RunFrame(0.02);
        Assert.Equal([1, 0, 0], parts.Select(part => part.Draws));

        FrameLoop.RunFrame(0.02);
        Assert.Equal([1, 1], parts.Skip(1).Select(part => part.Draws));
    }

    private GameHarness Start(string scene)
    {
        var game = GameHarness.StartScene(scene);
        // From here on the tempo's time moves only when a test or a Part changes the field.
        Tempo.Current.Clock = () => _now;
        return game;
    }

    private List<Part> Fill(IEnumerable<Placement> places, double secondsEach)
    {
        // The list runs the adding once; a lazy query would add new Parts each time it was read.
        var parts = places.Select(place => place.Owner.Add<Part>()).ToList();
        parts.ForEach(part => part.FirstDrawn = () => _now += secondsEach);
        return parts;
    }

    private sealed class Part : Graphic
    {
        public int Draws { get; private set; }

        [NotAuthored]
        public Action? FirstDrawn { get; set; }

        protected internal override void Paint(SKCanvas canvas, Vector2 size, float opacity)
        {
            // Only the first paint costs time, and it is counted before the callback runs. Nothing
            // is put on the canvas.
            if (Draws++ == 0)
            {
                FirstDrawn?.Invoke();
            }
        }
    }
}
