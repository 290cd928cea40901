using Engine.Ui.Elements;
using Engine.Ui.Painting;

namespace Engine.Ui.Immediate;

/// <summary>
/// The immediate pass, for tools: in every frame, the listeners of <see cref="Drawing"/> say what is to be seen, over all other UI.
/// Places are pixels from the top left. Each call reuses the element that it made in the last frame, and without listeners the
/// pass costs nothing.
/// </summary>
public static class GuiPass
{
    public const float DefaultFontSize = 14f;

    /// <summary>Raised late in every frame, drawn or not. The calls below are allowed only inside it.</summary>
    public static event Action? Drawing
    {
        add => Session.State<GuiPassRunner>().Add(value);
        remove => Session.State<GuiPassRunner>().Remove(value);
    }

    private static GuiLayer Layer =>
        Session.State<GuiPassRunner>().Current ?? throw new InvalidOperationException("The immediate pass is not running.");

    /// <summary>Only a box that <paramref name="blocks"/> keeps the pointer from what lies behind it.</summary>
    public static void Box(Rect place, Colour colour, bool blocks = false)
    {
        var box = Layer.Next<Element>(place, static () => new Element());
        box.Style.Background = colour;
        box.CatchesPointer = blocks;
    }

    /// <summary>Stretches the picture over the place.</summary>
    public static void Picture(Rect place, IPictureSource picture, bool pixelated = false)
    {
        var style = Layer.Next(place, static () => new PictureElement()).Style;
        style.Picture = picture;
        style.Pixelated = pixelated;
    }

    /// <summary>White unless told otherwise. The text wraps at the place's width and is never cut off.</summary>
    public static void Label(Rect place, string text, float fontSize = DefaultFontSize, Colour? colour = null) =>
        Write(Layer.Next(place, static () => new LabelElement()), text, fontSize, colour);

    /// <summary>True in the one frame in which it was clicked.</summary>
    public static bool Button(Rect place, string text, float fontSize = DefaultFontSize)
    {
        var button = Layer.Next(place, static () => new GuiButton());
        Write(button, text, fontSize, colour: null);
        return button.ClickedIn == GameClock.FrameNumber;
    }

    private static void Write(LabelElement label, string text, float fontSize, Colour? colour)
    {
        label.Text = text;
        label.Style.FontSize = fontSize;
        label.Style.TextColour = colour ?? Colour.White;
    }

    private sealed class GuiButton : Elements.Controls.ButtonElement
    {
        public GuiButton()
        {
            Focusable = false;
            Style.Padding = new Edges(2f);
            Clicked += () => ClickedIn = GameClock.FrameNumber;
        }

        public long ClickedIn { get; private set; } = -1;
    }
}
