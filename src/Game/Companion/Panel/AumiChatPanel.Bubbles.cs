/*
 * Shows the conversation as rows copied from inactive templates. LoadHistory replaces the rows
 * with the latest entries, while ShowUserMessage adds one through AddBubble, which also keeps it
 * in _bubbles for later resizing. When a script font arrives, OnScriptFontInstalled refits chips
 * and bubbles. Scrolling has to wait for the layout, so it runs as a routine after the rows are
 * in.
 */
using System.Collections;
using Game.Companion.Typing;

namespace Game.Companion.Panel;

// The template's list of messages.
public sealed partial class AumiChatPanel
{
    private const double ResizeAfterSeconds = 0.6;

    public ScrollView? pScroll;

    /// <summary>The list's content. The three row templates are its inactive children.</summary>
    public Placement? pContent;

    public SceneObject? pRowAumi;
    public SceneObject? pRowUser;
    public SceneObject? pSeparator;

    private readonly List<BubbleRef> _bubbles = [];
    private Tween? _scrollTween;

    public void ShowUserMessage(string text) => AddBubble(user: true, text, scroll: true);

    public void AddBubble(bool user, string? text, bool scroll)
    {
        if (string.IsNullOrEmpty(text) || (user ? pRowUser : pRowAumi) is not { } template)
        {
            return;
        }

        var added = BubbleRef.Of(template.CopyUnder(pContent), user);
        // The player's text is shown as typed, tags included; only hers is read as markup.
        added.Label.Markup = !user;
        added.Label.Text = ForBubble(text);
        _bubbles.Add(added);
        // Measured now and again 0.6 seconds later, for a label whose size has changed in between.
        added.SizeBubble();
        StartIfShown(SizeBubbleLater(added));
        if (scroll)
        {
            added.Grow(from: 0.92f, 0.26f);
            var group = added.Bubble.Owner.GetOrAdd<OpacityGroup>();
            group.Opacity = 0f;
            group.TweenOpacity(1f, 0.2f).Ease(Ease.OutQuad).Clock(ClockKind.Real).LiveWith(group);
            StartIfShown(V2ScrollBottom());
        }
    }

    public void LoadHistory(IReadOnlyList<AumiChatEntry>? entries)
    {
        if (entries is null || pContent == null)
        {
            return;
        }

        // Comes before the clearing, because the typing row is a child of the same content and
        // _typingRow would be left pointing at a destroyed row.
        HideTyping();
        _bubbles.Clear();
        // The templates are spared, being children too. Reverse reads the whole sequence before
        // the first row is destroyed, so destroying can't upset the enumeration.
        foreach (var row in pContent.Children.Select(child => child.Owner).Except([pRowAumi, pRowUser, pSeparator]).Reverse())
        {
            Things.Destroy(row);
        }

        // Starts at -1 so that the first entry gets a separator: chapters 1, 1, 2 give one before
        // the first entry and one before the third.
        var shownChapter = -1;
        foreach (var entry in entries.TakeLast(HistoryShowMax))
        {
            if (entry.chapter != shownChapter)
            {
                shownChapter = entry.chapter;
                pSeparator.Alive()?.CopyUnder(pContent).Require<Label>().Text = SeparatorOf(entry.chapter);
            }

            AddBubble(entry.role == AumiChatEntry.User, entry.text, scroll: false);
        }

        StartIfShown(V2ScrollBottom());
    }

    private static string SeparatorOf(int chapter) => ChatTexts.Localized("chatbot_chapter_separator", "—  Chapter {0}  —", chapter);

    private static string ForBubble(string text)
    {
        AumiScriptFonts.EnsureFor(text);
        return AumiIndic.ForDisplay(text);
    }

    private static IEnumerator SizeBubbleLater(BubbleRef bubble)
    {
        yield return Wait.RealSeconds(ResizeAfterSeconds);
        bubble.SizeBubble();
    }

    /// <summary>The labels take up a new font by themselves; the boxes around them have to follow.</summary>
    private void OnScriptFontInstalled()
    {
        RefitChips();
        StartIfShown(ResizeAllBubblesNextFrame());
    }

    private IEnumerator ResizeAllBubblesNextFrame()
    {
        yield return null;
        _bubbles.ForEach(bubble => bubble.SizeBubble());
        yield return V2ScrollBottom();
    }

    /// <summary>Two frames later, when the layout has taken in the new row.</summary>
    private IEnumerator V2ScrollBottom()
    {
        yield return null;
        yield return null;
        if (pScroll.Alive() is { } list)
        {
            // An earlier scroll still under way would pull at the same position; 0 is the bottom.
            _scrollTween?.Kill();
            _scrollTween = Tweens.Value(() => list.VerticalPosition, position => list.VerticalPosition = position, 0f, 0.28f, list)
                .Ease(Ease.OutCubic)
                .Clock(ClockKind.Real);
        }
    }
}
