using Game.Companion.Gate;

namespace Game.Companion.Panel;

/// <summary>The pieces of the built-in layout. They name no document, since this layout is for when the documents fail.</summary>
internal static class PlainUi
{
    public static Anchors Stretch(float minX, float minY, float maxX, float maxY) => new(new(minX, minY), new(maxX, maxY));

    public static Picture NewImage(string name, Placement parent, Anchors place, Colour colour)
    {
        var picture = AumiUiUtil.NewUI<Picture>(name, parent);
        picture.Rect.Anchor(place);
        picture.Colour = colour;
        return picture;
    }

    /// <summary>White. A text that is too long for its place shrinks.</summary>
    public static PlainLabel NewText(string name, Placement? parent, float size, TextAlign align, Anchors place)
    {
        var label = AumiUiUtil.NewUI<PlainLabel>(name, parent);
        label.Rect.Anchor(place);
        label.Size = size;
        label.Fit = TextFit.Box;
        label.Align = align;
        label.VerticalAlign = VerticalAlign.Middle;
        label.Colour = Colour.White;
        return label;
    }

    public static Button MakeButton(string name, Placement parent, string label, Anchors place, Colour colour, Action action)
    {
        var button = NewImage(name, parent, place, colour).Owner.Add<Button>();
        ChatBotTapSound.AddTo(button);
        button.Click.Add(action);
        NewText("Label", button.Placement, 40f, TextAlign.Centre, Anchors.Fill).Text = label;
        return button;
    }

    /// <summary>Keeps a label, or a button's, in the player's language.</summary>
    public static LocalisedLabel Localise(Component piece, string key)
    {
        var localised = (piece.Owner.InChildren<Label>(inactive: true) ?? piece).Owner.Add<LocalisedLabel>();
        localised.Text = new(ChatTexts.LocTable, key);
        return localised;
    }
}
