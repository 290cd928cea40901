namespace Game.DayPlay.Bubbles;

/// <summary>The layout of a spoken line: a portrait, and beside it a shape with the speaker's name and words.</summary>
public sealed class ActorDialogueUIElement : Component
{
    public required Label text;
    public required Picture backgroundImage;
    public required Label actorNameText;
    public required Picture portraitImg;

    /// <summary>The little phone on the portrait.</summary>
    public required SceneObject phoneMark;

    public Colour phoneFace;
    public Colour phoneName;

    public UiRect portraitRect => portraitImg.Rect;

    public SceneObject dialogueObject => Owner;

    /// <summary>Holds the shape, and the badges that hang from it.</summary>
    internal Placement Stack => Placement.Children[0];

    internal void ShowAsPhoneMessage()
    {
        backgroundImage.Face = phoneFace;
        text.Backdrop = phoneFace;
        actorNameText.Colour = phoneName;
        phoneMark.SetActive(true);
    }
}
