/*
 * Shows that a reply is being written, as a row of dots copied from her bubble template or,
 * without that template, as status text. ShowTyping and HideTyping work as a pair on _typingRow.
 */
namespace Game.Companion.Panel;

// That she is typing: three bouncing dots in the list, or a status in the built-in layout.
public sealed partial class AumiChatPanel
{
    private SceneObject? _typingRow;

    public void ShowTyping()
    {
        if (pRowAumi == null)
        {
            SetStatus(ChatTexts.Localized("chatbot_typing", "{0} is typing…", AumiChatConfig.CharacterName));
            return;
        }

        // Repeated calls leave one row, not several.
        HideTyping();
        _typingRow = pRowAumi.CopyUnder(pContent);
        _typingRow.Name = "Typing";
        var row = BubbleRef.Of(_typingRow, user: false);
        // With no text to measure, the bubble and the row get fixed sizes.
        row.Label.Owner.SetActive(false);
        row.Bubble.SizeDelta = new(150f, 84f);
        row.Row.PreferredHeight = 88f;
        for (var i = -1; i <= 1; i++)
        {
            // For i = -1, 0, 1 the dots sit at x = -25, 0, 25 and start after 0, 0.14 and 0.28
            // seconds, which makes a wave.
            var dot = AumiUiUtil.NewDot("Dot", row.Bubble.Placement, 15f, new Colour(0.55f, 0.5f, 0.85f)).Rect;
            dot.AnchoredPosition = new(25f * i, -5f);
            dot.TweenAnchoredY(6f, 0.32f)
                .Delay(0.14f * (i + 1))
                .Loops(Tween.Forever, Loop.BackAndForth)
                .Ease(Ease.InOutSine)
                .Clock(ClockKind.Real)
                .LiveWith(dot);
        }

        row.Grow(from: 0.85f, 0.22f);
        StartIfShown(V2ScrollBottom());
    }

    public void HideTyping()
    {
        if (pRowAumi == null)
        {
            SetStatus("");
        }

        Things.Destroy(_typingRow);
        _typingRow = null;
    }
}
