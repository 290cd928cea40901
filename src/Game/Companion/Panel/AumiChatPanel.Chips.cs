/*
 * Offers ready-made messages as buttons that send at a tap. SetChips replaces the whole strip,
 * making each chip from the template or, without one, from plain parts, and then fits the widths
 * twice: at once and a frame later. BuildChipRow makes the sideways-scrolling strip for the
 * built-in layout.
 */
using System.Collections;
using Game.Companion.Gate;
using Game.Companion.Typing;
using Game.Companion.Wire;

namespace Game.Companion.Panel;

// Ready-made messages in a strip above the field.
public sealed partial class AumiChatPanel
{
    public Placement? pChipsContent;
    public SceneObject? pChipTemplate;

    private readonly List<Button> _chips = [];

    public void SetChips(AumiChip[]? chips)
    {
        // Null leaves the present chips; an empty array removes them.
        if (chips is null || pChipsContent == null)
        {
            return;
        }

        _chips.ForEach(chip => Things.Destroy(chip.Owner));
        _chips.Clear();
        foreach (var chip in chips)
        {
            // Goes straight to OnSend, past the field, so a half-typed message stays where it is.
            // A chip without a message passes on an empty string.
            void SendChip() => OnSend?.Invoke(chip.Message ?? "");
            var button = pChipTemplate == null ? NewPlainChip(pChipsContent, chip) : NewChip(pChipTemplate, chip, SendChip);
            ChatBotTapSound.AddTo(button);
            button.Click.Add(SendChip);
            // A chip made during a turn starts locked.
            button.Interactable = !_busy;
            _chips.Add(button);
        }

        RefitChips();
        StartIfShown(RefitChipsNextFrame());
    }

    private static Button NewPlainChip(Placement strip, AumiChip chip)
    {
        var face = PlainUi.NewImage("Chip", strip, Anchors.Fill, Colour.White.WithAlpha(0.88f));
        var label = PlainUi.NewText("Label", face.Placement, 32f, TextAlign.Centre, Anchors.Fill);
        label.Colour = new(0.18f, 0.2f, 0.4f);
        label.Text = chip.Label;
        return face.Owner.Add<Button>();
    }

    private Button NewChip(SceneObject template, AumiChip chip, Action send)
    {
        var made = template.CopyUnder(pChipsContent);
        // Emoji are taken from the label alone; the message is sent as given.
        made.InChildren<Label>(inactive: true)?.Text = ForBubble(StripEmoji(chip.Label));
        var tap = made.GetOrAdd<AumiChipTap>();
        tap.onTap = send;
        tap.keepKeyboard = _fieldFocus;
        return made.Require<Button>();
    }

    private void RefitChips()
    {
        foreach (var chip in _chips)
        {
            var hint = chip.Owner.GetOrAdd<LayoutHint>();
            var words = chip.Owner.InChildren<Label>(inactive: true)?.PreferredSize().X ?? 0f;
            // A text 200 wide gives 264 with _v2 set and 248 without. The minimum equals the
            // preferred width, so that a full strip scrolls and doesn't squeeze its chips.
            hint.MinWidth = hint.PreferredWidth = words + (_v2 ? 64f : 48f);
            hint.FlexibleWidth = 0f;
        }
    }

    /// <summary>An Arabic label gets its language's font only when it is first laid out.</summary>
    private IEnumerator RefitChipsNextFrame()
    {
        yield return null;
        RefitChips();
    }

    private void BuildChipRow()
    {
        var row = PlainUi.NewImage("ChipRow", Placement, new(new(0f, 0.09f), new(1f, 0.148f)), Colour.Black.WithAlpha(0.01f));
        row.Owner.Add<ClipArea>();
        var content = AumiUiUtil.NewUI<RowGroup>("Content", row.Placement);
        content.Rect.Anchor(Anchors.Parse("left"));
        content.Padding = new(8f, 24f, 8f, 24f);
        content.Spacing = 16f;
        content.StretchHeight = true;
        // Grows with its chips; the scroll view moves this wider content behind the row's clip.
        content.Owner.Add<SizeToContent>().Width = true;
        pChipsContent = content.Placement;

        var view = row.Owner.Add<ScrollView>();
        view.Content = content.Rect;
        view.Horizontal = true;
        view.Vertical = false;
    }
}
