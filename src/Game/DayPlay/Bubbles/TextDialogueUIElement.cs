using Game.DayPlay.Import;
using Game.DayPlay.Stats;

namespace Game.DayPlay.Bubbles;

/// <summary>One message of the chat. Handing it a line also applies the line's stat changes: the bubble is what charges and pays.</summary>
public sealed partial class TextDialogueUIElement : Component
{
    public const string HeroName = "Jack";

    private const string PlainBackground = "normal";
    private const float RestingScale = 0.9f;
    private const float PopDelay = 0.15f;
    private const float PopSeconds = 0.3f;

    private static readonly Edges StyledPadding = new(Top: 0f, Right: 30f, Bottom: 215f, Left: 30f);

    public required Label dialogueText;

    /// <summary>The narrator's layout.</summary>
    public required SceneObject defaultDialogue;

    public List<TextDialogueBackground> backgrounds = [];

    /// <summary>What pops in.</summary>
    public required UiRect textDialogueTransform;

    /// <summary>Only picture and business bubbles have one. Its parent is its frame.</summary>
    public Picture? imageGraphic;

    public required Label dayText;
    public required UiRect dateRectTransform;
    public SlotEffect? slotSelector;

    /// <summary>The line that is shown; none for a message of the game's own.</summary>
    public DialogueLine? subtitle { get; private set; }

    /// <summary>The line's "ENTRY-BG".</summary>
    public string bg { get; private set; } = "";

    public int day => Recorded(EntryFields.DayNumber);

    public int hp => Recorded(StatId.Hp);

    public int crew => Recorded(StatId.Power);

    public int cash => Recorded(StatId.Cash);

    public int territory => Recorded(StatId.Reputation);

    public static Sprite TextureToSprite(SkiaSharp.SKImage texture) => new(texture);

    public void SetText(string textVal) => dialogueText.Text = ChatTokens.ForNarrator(textVal);

    public void SetDay(string textVal)
    {
        dayText.Text = textVal;
        dateRectTransform.Owner.SetActive(true);
    }

    public void AnimatePopup()
    {
        textDialogueTransform.Placement.LocalScale = Vector3.Zero;
        textDialogueTransform.Placement.TweenScale(RestingScale, PopSeconds).Delay(PopDelay).Ease(Ease.OutBounce);
    }

    /// <summary>Shows the line's badges and takes on its layout.</summary>
    /// <param name="_subtitle">The line.</param>
    /// <param name="applyChanges">False for a line that is shown again: it has been paid for, and has paid.</param>
    public void UpdateFields(DialogueLine _subtitle, bool applyChanges = true)
    {
        subtitle = _subtitle;
        var fields = _subtitle.Entry.Fields;
        ForEachChange(fields, applyChanges ? (id, value) => EnableParameterUIElement(id, value, _subtitle) : ShowBadge);
        if (imageGraphic != null && imageGraphic.Sprite == null)
        {
            imageGraphic.Placement.Parent.Alive()?.Owner.SetActive(false);
        }

        bg = fields.Text(EntryFields.Background);
        if (bg == EntryFields.ActorBackground)
        {
            isActor = true;
            var speaker = SpeakerOf(_subtitle);
            DisplayActorDialogue(_subtitle, speaker, LayoutOf(speaker));
        }
        else if (bg.Length > 0)
        {
            SetBackground(bg, _subtitle);
        }
    }

    /// <summary>The same for fields without a line. Losses are applied; gains only show.</summary>
    public void UpdateFields(FieldList fields, string backgroundType)
    {
        ForEachChange(fields, EnableParameterUIElement);
        bg = backgroundType;
        if (bg is not ("" or EntryFields.ActorBackground))
        {
            SetBackground(bg);
        }
    }

    /// <summary>Shows the background of that name and hides the others. All but "normal" are light, and take the text onto them.</summary>
    public void SetBackground(string backgroundID)
    {
        foreach (var style in backgrounds)
        {
            style.background.SetActive(style.name == backgroundID);
        }

        if (backgroundID == PlainBackground || GetBackground(backgroundID) is not { } shown)
        {
            return;
        }

        dialogueText.Colour = Colour.Black;
        Adopt(shown.textHolder, dialogueText.Placement);
        Adopt(shown.textHolder, parametersContentHolder.Placement);
        Owner.Get<ColumnGroup>()?.Padding = StyledPadding;
    }

    /// <summary>The same for a shown line. All lines of a style look alike.</summary>
    public void SetBackground(string backgroundID, DialogueLine subtitle) => SetBackground(backgroundID);

    public TextDialogueBackground? GetBackground(string backgroundID) => backgrounds.FindLast(style => style.name == backgroundID);

    /// <summary>Reads the line again in the dialogue's language. No stat changes.</summary>
    public void Relocalize()
    {
        if (subtitle?.Entry is not { SubtitleText: { Length: > 0 } text } entry)
        {
            return;
        }

        if (StatChangeCopy.TryGetCopy(entry, includeGems: true, out var caption) && caption.Length > 0)
        {
            text = caption;
        }

        if (activeActorDialogue.Alive() is not { } layout)
        {
            SetText(text);
            return;
        }

        SetActorText(text, layout);
        layout.actorNameText.Text = SpeakerOf(subtitle)?.DisplayName ?? layout.actorNameText.Text;
    }

    // A template can add its frame only behind the text, but the caption belongs below the picture.
    protected override void OnWake() => imageGraphic.Alive()?.Placement.Parent.Alive()?.ChildIndex = 0;

    protected override void OnEnabled() => AssignRuravMainActorImages();

    private static void Adopt(Placement holder, Placement child)
    {
        child.SetParent(holder);
        child.LocalScale = Vector3.One;
    }

    private int Recorded(string field) => subtitle?.Entry.Fields.Whole(field) ?? 0;
}

/// <summary>A style that a line asks for by <see cref="name"/>.</summary>
public sealed class TextDialogueBackground
{
    public string name = "";
    public required SceneObject background;
    public required Placement textHolder;
}
