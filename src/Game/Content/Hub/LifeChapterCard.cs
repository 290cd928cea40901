/*
 * Fills one card of the story list with a story's pictures, texts and single button. SetRurav
 * supplies the content and SetButton the label, look and action; SetCompact and ShowCompleted must
 * follow SetRurav, because it returns the button to its regular slot and hides the completed line.
 * Optional parts that a template lacks are skipped, so one class serves several kinds of card.
 * While enabled, the card also follows language changes, since the reading direction decides on
 * which side the label makes room for the arrow.
 */
using Game.Base.Cues;
using Game.Base.Sound;
using Game.Content.Stories;
using NewButtonEffect;

namespace Game.Content.Hub;

/// <summary>One story in the list, with its one action. A template leaves out whatever its kind of card does not show.</summary>
public sealed class LifeChapterCard : Component
{
    private static readonly Colour GreenText = Colour.White;
    private static readonly Colour GoldText = Colour.FromHex("#2B1906");
    private static readonly Colour GreyText = Colour.FromHex("#DADADA");
    private static readonly Colour DarkGoldText = Colour.FromHex("#F1C86A");

    /// <summary>A picture that gives the card its proportions.</summary>
    public Picture? cardImage;

    /// <summary>A picture that fits into the card.</summary>
    public Picture? art;

    public Label? kicker;
    public SceneObject? kickerLine;
    public Label? title;
    public SceneObject? titleLine;
    public Label? description;
    public SceneObject? newTag;
    public Label? newTagText;
    public SceneObject? completedLine;
    public Label? completedText;

    /// <summary>Opens the story's detail panel.</summary>
    public Button? detailButton;

    public Button? button;
    public Picture? buttonImage;
    public Label? buttonText;
    public Picture? buttonArrow;
    /// <summary>
    /// Kept free on both sides of the label; with an arrow, arrowPadding replaces it at the label's
    /// end.
    /// </summary>
    public float labelPadding = 26f;
    public float arrowPadding = 64f;
    public UiRect? buttonHolder;

    /// <summary>Left, top, right and bottom, as shares of the card from its top left corner.</summary>
    public Vector4 buttonSlot = new(0.057f, 0.854f, 0.943f, 0.976f);

    /// <inheritdoc cref="buttonSlot"/>
    public Vector4 buttonSlotCompact = new(0.057f, 0.69f, 0.943f, 0.815f);

    public ButtonFace? greenSprite;
    public ButtonFace? goldSprite;
    public ButtonFace? greySprite;
    public ButtonFace? darkGoldSprite;
    public TextMaterial? greenLabelMaterial;
    public TextMaterial? plainLabelMaterial;
    public TextMaterial? whiteGoldLabelMaterial;

    public enum ButtonStyle
    {
        Green = 0,
        Gold = 1,
        Grey = 2,
        DarkGold = 3,
    }

    public static void SetActive(SceneObject? item, bool on) => item.Alive()?.SetActive(on);

    public static void SetIcon(Picture? icon, bool on, Colour colour)
    {
        SetActive(icon?.Owner, on);
        // A hidden icon keeps its old colour, as the colour is set again whenever it is shown.
        if (on)
        {
            icon?.Colour = colour;
        }
    }

    /// <summary>In the player's language, else in English, else the fallback.</summary>
    public static string SafeLocalized(LocalisedText? reference, string? fallback) =>
        reference is not null && reference.TryGet(out var text) && text is not "" ? text : fallback ?? "";

    public void SetRurav(RuravDetails story, bool showKicker, string? descriptionOverride)
    {
        ShowPictures(story);
        LifeChapterText.Set(title, LifeChapterText.CardTitle(story.rurav) ?? SafeLocalized(story.ruravTitle_localized, story.ruravTitle));
        // Only a null override falls back to the story's own description; an empty one leaves the
        // text blank.
        LifeChapterText.Set(description, descriptionOverride ?? SafeLocalized(story.ruravDescription_localized, story.ruravDescription));
        SetActive(kicker.Alive()?.Owner, showKicker);
        SetActive(kickerLine, showKicker);
        // The title line and the kicker take turns: a card shows one or the other.
        SetActive(titleLine, !showKicker);
        LifeChapterText.Set(kicker, LifeChapterText.Get("lc_main_rurav_part2"));
        SetActive(newTag, story.isRuravNew);
        LifeChapterText.Set(newTagText, LifeChapterText.Get("lc_new"));
        SetActive(completedLine, false);
        PlaceButton(buttonSlot);
    }

    /// <summary>Without an action the button shows, but can't be pressed.</summary>
    public void SetButton(string label, ButtonStyle style, Action? action, bool arrow)
    {
        if (button == null)
        {
            return;
        }

        var (background, material, ink) = LookOf(style);
        button.Owner.SetActive(true);
        // A style without a background leaves the button's picture as it is, just as a missing
        // material keeps the label's present one.
        background?.ShowOn(buttonImage);
        SetIcon(buttonArrow, arrow, ink);
        if (buttonText != null)
        {
            buttonText.Material = material ?? buttonText.Material;
            buttonText.Colour = ink;
            buttonText.Align = arrow ? TextAlign.Start : TextAlign.Centre;
            LifeChapterText.Set(buttonText, label);
            // Must come after SetIcon, because the padding depends on whether the arrow is active.
            LeaveRoomForArrow(Locales.Shown);
        }

        // Clearing first means that a second call replaces the action instead of adding to it, so
        // one press never runs two.
        button.Click.RemoveAll();
        button.Interactable = action is not null;
        button.Owner.Get<ButtonEffect>()?.On = action is not null;
        if (action is not null)
        {
            button.Click.Add(() =>
            {
                SoundManager.Instance?.PlayButtonSfx();
                action();
            });
        }
    }

    public void PlaceButton(Vector4 slot)
    {
        if (buttonHolder != null)
        {
            // Slots are measured from the top and anchors from the bottom, so the vertical shares
            // are flipped and swapped. The regular slot, from 0.854 to 0.976, becomes anchors from
            // 0.024 to 0.146. With zero offsets the holder then fills exactly that area.
            buttonHolder.AnchorMin = new Vector2(slot.X, 1f - slot.W);
            buttonHolder.AnchorMax = new Vector2(slot.Z, 1f - slot.Y);
            buttonHolder.SetOffsets(Vector2.Zero, Vector2.Zero);
        }
    }

    public void SetCompact(bool on)
    {
        if (on)
        {
            PlaceButton(buttonSlotCompact);
        }
    }

    public void ShowCompleted()
    {
        SetActive(completedLine, true);
        LifeChapterText.Set(completedText, LifeChapterText.Get("lc_completed"));
    }

    /// <summary>
    /// Paired with the removal in OnDisabled, so that the static event does not hold on to a card
    /// that has been switched off.
    /// </summary>
    protected override void OnEnabled() => Locales.SelectedChanged += LeaveRoomForArrow;

    protected override void OnDisabled() => Locales.SelectedChanged -= LeaveRoomForArrow;

    /// <summary>
    /// The guarded Gold case must stand before the plain one, which would otherwise take all gold
    /// buttons. White ink goes with the special material, dark ink with the plain one. Values not
    /// named here get the dark gold look.
    /// </summary>
    private (ButtonFace? Background, TextMaterial? Material, Colour Ink) LookOf(ButtonStyle style) => style switch
    {
        ButtonStyle.Green => (greenSprite, greenLabelMaterial, GreenText),
        ButtonStyle.Gold when whiteGoldLabelMaterial != null => (goldSprite, whiteGoldLabelMaterial, Colour.White),
        ButtonStyle.Gold => (goldSprite, plainLabelMaterial, GoldText),
        ButtonStyle.Grey => (greySprite, plainLabelMaterial, GreyText),
        _ => (darkGoldSprite, plainLabelMaterial, DarkGoldText),
    };

    private void ShowPictures(RuravDetails story)
    {
        // The height must be above zero because it is the divisor: a picture of 680 by 1000 gives
        // an aspect of 0.68.
        if (cardImage != null && story.lifeChapterCardSprite is { Size.Y: > 0 } background)
        {
            cardImage.Sprite = background;
            Owner.Get<LifeChapterAspect>()?.SetAspect(background.Size.X / background.Size.Y);
        }

        if (art != null && story.ruravSprite is { } picture)
        {
            art.Sprite = picture;
            art.Owner.Get<AspectFitter>()?.Ratio = picture.Size.X / picture.Size.Y;
        }
    }

    /// <summary>Which is at the label's end: on the left in a right-to-left language.</summary>
    private void LeaveRoomForArrow(Locale locale)
    {
        if (buttonText.Alive()?.Rect is not { } rect)
        {
            return;
        }

        // With the default paddings and an arrow, left and right are 26 and 64, and swapped in a
        // right-to-left language. Without an active arrow both are 26.
        var (left, right) = (labelPadding, buttonArrow.Alive()?.Owner.ActiveSelf == true ? arrowPadding : labelPadding);
        if (Locales.Shown.IsRightToLeft)
        {
            (left, right) = (right, left);
        }

        // The right padding is negated because that offset runs inwards from the right edge. The
        // vertical offsets are kept.
        rect.SetOffsets(rect.OffsetMin with { X = left }, rect.OffsetMax with { X = -right });
    }
}
