using Game.DayPlay.Bubbles;
using Game.DayPlay.Import;

namespace Game.DayPlay.Choices;

/// <summary>The game's side of an answer: its badges, and the dressing that covers it when it has a price.</summary>
[Needs(typeof(ChoiceButton))]
public sealed class ResponseButton : Component
{
    private const float StubSeconds = 0.25f;

    public List<TextDialogueParameterUIElement> parameterUIElements = [];
    public required SceneObject parametersContentHolder;

    /// <summary>The dressing. It takes the taps in the answer's place, so that the price is checked first.</summary>
    public required Button rvPanel;

    public required Label rvDefaultTex;
    public required Label rvButtonTex;
    public required Picture iconImage;
    public required Label rvValueText;
    public required SceneObject RVIcon;

    /// <summary>The end of the dressing that holds the price.</summary>
    public required Placement stub;

    /// <summary>Keeps the stub's place from the start, so that no line breaks anew when the price appears.</summary>
    public required SceneObject stubRoom;

    public void Reset() => parameterUIElements.ForEach(static badge => badge.Owner.SetActive(false));

    public void EnableParameterUIElement(string id, int value)
    {
        foreach (var badge in parameterUIElements.Where(badge => badge.id == id))
        {
            parametersContentHolder.SetActive(true);
            badge.Owner.SetActive(true);
            badge.UpdateElement(value);
        }
    }

    public void UpdateFields(FieldList fields)
    {
        foreach (var id in fields.Select(field => field.Title).Where(id => EntryFields.Stats.Contains(id) && fields.Whole(id) != 0))
        {
            EnableParameterUIElement(id, fields.Whole(id));
        }
    }

    /// <summary>Dresses the answer with a price, or without one as unlocked by a video.</summary>
    internal void Dress((Sprite? Icon, int Amount)? price, Action tapped)
    {
        ShowDefaultLabel(false);
        Owner.Require<Picture>().On = false;
        rvButtonTex.Text = rvDefaultTex.Text;
        iconImage.Sprite = price?.Icon;
        rvValueText.Text = Invariant($"{price?.Amount}");
        iconImage.Owner.SetActive(price is not null);
        rvValueText.Owner.SetActive(price is not null);
        RVIcon.SetActive(price is null);
        rvPanel.Click.RemoveAll();
        rvPanel.Click.Add(tapped);
        if (!rvPanel.Owner.ActiveSelf)
        {
            stubRoom.SetActive(true);
            rvPanel.Owner.SetActive(true);
            stub.LocalScale = new Vector3(0f, 1f, 1f);
            stub.TweenScale(1f, StubSeconds).Ease(Ease.OutCubic).Clock(ClockKind.Real);
        }
    }

    /// <summary>Hidden, the label still gives the answer its height.</summary>
    internal void ShowDefaultLabel(bool shown) => rvDefaultTex.Colour = rvDefaultTex.Colour.WithAlpha(shown ? 1f : 0f);

    protected override void OnEnabled()
    {
        if (Owner.Require<ChoiceButton>().Response is { } answer && EntryFields.Currencies.Any(answer.Destination.IsPaidBy))
        {
            // Until it is dressed, a tap would take the answer past the price check.
            Owner.Require<Picture>().CatchesPointer = false;
            stubRoom.SetActive(true);
        }
    }
}
