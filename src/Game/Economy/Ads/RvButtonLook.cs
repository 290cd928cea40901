/*
 * Switches a video button's label between its authored look, a running count and a countdown. The
 * constructor records the authored state; Show undoes the present look through _restore, then lets
 * Dress apply the next one, which may hide icons, grey the button, widen the label and shrink its
 * font. Steps that change the layout or the button add their own undo to _restore, and a new step
 * must do the same.
 */
using Game.Base.Panels;

namespace Game.Economy.Ads;

internal enum RvButtonState
{
    /// <summary>
    /// Must stay 0: a new RvButtonLook starts in this state, so a first Show with Free and no text
    /// leaves the button untouched.
    /// </summary>
    Free = 0,
    Count = 1,
    Timer = 2,
}

/// <summary>Dresses a video button for the count or the countdown, and remembers how it was authored.</summary>
internal sealed class RvButtonLook
{
    private const float Padding = 7f;
    private const float CountShift = 10f;
    private const float TextScale = 0.9f;
    private const string WidestText = "00:00:00";
    private const string GraySpritePath = "RvCooldown/rv_button_grey";

    private readonly Label _label;
    private readonly UiRect _rect;
    private readonly LocalisedLabel? _localizer;
    private readonly Button? _button;
    private readonly string _freeText;
    private readonly float _baseFontSize;

    /// <summary>What stands before the label on its line.</summary>
    private readonly List<UiRect> _icons;

    /// <summary>Undoes the present look.</summary>
    private Action? _restore;

    private RvButtonState _look;

    public RvButtonLook(Label label)
    {
        _label = label;
        _rect = label.Owner.Require<UiRect>();
        _localizer = label.Owner.Get<LocalisedLabel>();
        _button = label.Owner.InParents<Button>(inactive: true);
        // Text and size are taken here, so the object must be made while the label is still as
        // authored.
        _freeText = label.Text;
        _baseFontSize = label.Size;
        // In a group the order decides what stands before the label, elsewhere the X position
        // does. Icons hidden now are left out, so that the undo doesn't reveal them.
        var siblings = (_rect.Placement.Parent.Alive()?.Children ?? []).Select(child => child.Owner.Get<UiRect>()).OfType<UiRect>();
        _icons = [.. (IsInGroup ? siblings.TakeWhile(other => other != _rect) : siblings.Where(IsLeftOfLabel))
            .Where(other => other.Owner.ActiveSelf)];
    }

    /// <summary>A group makes room for the text by itself.</summary>
    private bool IsInGroup => _rect.Parent.Alive()?.Owner.Get<LayoutGroup>() is not null;

    public void Show(RvButtonState look, string? text)
    {
        if (look != _look)
        {
            _look = look;
            // The undo comes first, or Dress would record changed values as the authored ones.
            _restore?.Invoke();
            _restore = null;
            Dress();
        }

        if (text is not null)
        {
            _label.Text = text;
        }
    }

    public void ShowCountdown(TimeSpan left)
    {
        Show(RvButtonState.Timer, text: null);
        _label.ShowClock(left);
    }

    private bool IsLeftOfLabel(UiRect other) => other.Placement.LocalPosition.X < _rect.Placement.LocalPosition.X;

    private void Dress()
    {
        // Off while a count or countdown is shown, so that it doesn't write its own text over it.
        _localizer.Alive()?.On = _look == RvButtonState.Free;
        if (_look == RvButtonState.Free)
        {
            _label.Text = _freeText;
            _localizer.Alive()?.Rewrite();
            return;
        }

        if (_look == RvButtonState.Timer)
        {
            _icons.ForEach(static icon => icon.Owner.SetActive(false));
            _restore += () => _icons.ForEach(static icon => icon.Owner.SetActive(true));
            GreyButton();
        }

        Widen();
        FitFont();
    }

    private void GreyButton()
    {
        if (_button.Alive() is not { } button)
        {
            return;
        }

        var authored = (button.Interactable, button.DisabledSprite, button.DisabledColour);
        _restore += () => (button.Interactable, button.DisabledSprite, button.DisabledColour) = authored;
        button.Interactable = false;

        // The kit's buttons are shapes, and bring a grey face of their own.
        if (button.DisabledFace is not null)
        {
            return;
        }

        button.DisabledSprite = Packaged.Load<Sprite>(GraySpritePath);
        button.DisabledColour = button.DisabledSprite is null ? new Colour(0.55f, 0.55f, 0.55f) : Colour.White;
        if (button.DisabledSprite is null)
        {
            EngineLog.Warning($"[RvCooldown] Grey button sprite 'Resources/{GraySpritePath}' not found -- using a grey tint.");
        }
    }

    /// <summary>Gives a narrow label the band that is free: beside the icons for the count, all of the button for the countdown.</summary>
    private void Widen()
    {
        // Anchors apart in X stretch the label with its parent, and SizeDelta.X is then not its
        // width.
        if (IsInGroup || _rect.Parent.Alive() is not { } parent || _rect.AnchorMin.X != _rect.AnchorMax.X)
        {
            return;
        }

        var box = parent.Box;
        var besides = _look == RvButtonState.Count ? _icons : [];
        // For a box from -100 with width 200 and an icon ending at -60, the label starts at -53
        // and is 146 wide. Without icons, box.X alone gives -93 and 186.
        var start = besides.Select(icon => icon.BoundsIn(parent)).Select(icon => icon.X + icon.Width).Append(box.X).Max() + Padding;
        var width = box.X + box.Width - Padding - start;
        if (_rect.SizeDelta.X < width)
        {
            var authored = (_rect.SizeDelta, _rect.AnchoredPosition);
            _restore += () => (_rect.SizeDelta, _rect.AnchoredPosition) = authored;
            // The pivot's place measured from the anchor: with both at 0.5, the label 146 wide
            // gets -53 + 73 - 0 = 20, and the count then moves to 10.
            var x = start + (width * _rect.Pivot.X) - (box.X + (box.Width * _rect.AnchorMin.X));
            _rect.SizeDelta = _rect.SizeDelta with { X = width };
            _rect.AnchoredPosition = _rect.AnchoredPosition with { X = _look == RvButtonState.Count ? x - CountShift : x };
        }
    }

    /// <summary>A label that sizes itself is held to what the widest countdown needs, so that it doesn't breathe with the digits.</summary>
    private void FitFont()
    {
        // Has to follow Widen, whose width it reads. At 90 wide, where the widest text needs 120,
        // the share is 0.75 and a size of 40 becomes 27; a width of 0 falls back to a share of 1.
        var share = _label.Fit == TextFit.Box ? Math.Min(1f, _rect.Size.X / _label.PreferredSize(WidestText).X) : 1f;
        _label.Size = _baseFontSize * TextScale * (share > 0f ? share : 1f);
        _restore += () => _label.Size = _baseFontSize;
    }
}
