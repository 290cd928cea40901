/*
 * Checks how elements built in code are laid out and how a document's height reaches the canvas
 * around it. Every test shares the scene of one game, in which a column holds the object with the
 * document. Tests add elements under Root, step a frame so that layout runs, then compare Layout,
 * in document units, or Place, in canvas units.
 */
using Engine.Numerics;
using Engine.Testing;
using Engine.Ui.Elements;

namespace Engine.Tests.Ui;

public sealed class ElementTests : IDisposable
{
    // At this density and in this window, a document unit is one canvas unit.
    private readonly GameHarness _game = UiScene.Start("""
        <object name="List"><UiRect size="400 2000"/><ColumnGroup/><object name="Panel"><UiDocument referenceDpi="437.5"/></object></object>
        """);

    private UiDocument Document => _game.Find<UiDocument>("Panel");

    private Element Root => Document.Root ?? throw new InvalidOperationException("The document is disabled.");

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Children_line_up_inside_border_and_padding_and_share_the_spare_room()
    {
        // Margin 10 leaves the row 380 of 400 units. Border 2 and padding 3 put its content at 5,
        // and 40 + 2 * 5 makes it 50 high.
        var row =
            Root.Add(new Element { Style = { Direction = FlexDirection.Row, Margin = new(10), Padding = new(3), BorderWidth = new(2) } });
        var fixedOne = row.Add(new Element { Style = { Width = 70, Height = 40 } });
        var hidden = row.Add(new Element { Style = { Width = 100 } });
        var growing = row.Add(new Element { Style = { Grow = 1, Margin = new(5) } });
        _game.Step();
        // Hidden only after a frame in which it took room, so its 100 units must be given back:
        // 370 - 70 leaves 300 for the growing one, less its margins of 5.
        hidden.Style.Displayed = false;
        _game.Step();

        Assert.Equal(
            ["10 10 380 50", "5 5 70 40", "80 10 290 30"], new[] { row, fixedOne, growing }.Select(element => Rounded(element.Layout)));
        Assert.Equal("0 0 400 70", _game.Place("Panel"));

        // Half the reference density makes a unit two canvas units: the document is 200 units
        // wide, and its 70 units of height take 140.
        Document.ReferenceDpi /= 2;
        _game.Step();
        Assert.Equal(("10 10 180 50", "0 0 400 140"), (Rounded(row.Layout), _game.Place("Panel")));
    }

    [Fact]
    public void A_label_wraps_in_the_size_that_it_inherits_and_moves_the_rest_down_within_the_frame()
    {
        var label = Root.Add(new Element()).Add(new LabelElement("Short"));
        var below = Root.Add(new Element());
        _game.Step();
        var line = label.Layout.Height;

        Root.Style.FontSize = LabelElement.DefaultFontSize * 4;
        label.Text = "Too long for one line in this size";
        _game.Step();

        // Two or three lines, each four times as high, come to about 8 or 12 of the old lines.
        Assert.InRange(label.Layout.Height, line * 7, line * 13);
        Assert.Equal(label.Layout.Height, below.Layout.Y);
        Assert.Equal(0, _game.AllocatedPerFrame());
    }

    [Fact]
    public void An_element_has_one_parent_and_never_itself()
    {
        var (first, second) = (Root.Add(new Element()), Root.Add(new Element()));
        var moved = first.Add(new Element { Style = { Height = 30 } });
        _game.Step();

        // Adding to a second parent takes the element away from the first, which falls back to
        // height 0.
        second.Add(moved);
        _game.Step();

        Assert.Equal((0f, 30f), (first.Layout.Height, second.Layout.Height));
        // Root is an ancestor of the moved element, so this would close a loop.
        Assert.Throws<ArgumentException>(() => moved.Add(Root));
    }

    [Fact]
    public void A_document_starts_empty_each_time_it_is_enabled()
    {
        Root.Add(new Element { Style = { Height = 30 } });
        _game.Step();

        Document.On = false;
        Assert.Null(Document.Root);
        Document.On = true;
        _game.Step();

        // Height 0 shows that the 30 units added before the document was disabled are gone.
        Assert.Equal("0 0 400 0", _game.Place("Panel"));
    }

    private static string Rounded(Rect box) =>
        string.Join(' ', new[] { box.X, box.Y, box.Width, box.Height }.Select(value => (int)MathF.Round(value)));
}
