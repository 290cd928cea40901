/*
 * Lists past messages in a sheet over the built-in layout. BuildHistoryOverlay makes it hidden;
 * ToggleHistory refills it from the entries at each opening, and AppendHistory adds to it while it
 * is open. Both go through AddEntryLine, which keeps the last chapter in _lastShownChapter to know
 * when a separator is due.
 */
using System.Collections;

namespace Game.Companion.Panel;

// The built-in layout shows only her last reply. This sheet has the rest.
public sealed partial class AumiChatPanel
{
    private SceneObject? _historyPanel;
    private ScrollView? _historyScroll;
    private Placement? _historyContent;
    private int _lastShownChapter = -1;

    public bool HistoryVisible => _historyPanel.Alive() is { ActiveSelf: true };

    public void ToggleHistory(IReadOnlyList<AumiChatEntry> entries)
    {
        _historyPanel.Alive()?.SetActive(!HistoryVisible);
        // Read after the switch, so this is the new state: closing stops here and leaves the old
        // lines for the next opening to clear.
        if (!HistoryVisible || _historyContent == null)
        {
            return;
        }

        // Works on a copy of the children, as destroying them may change the collection.
        _historyContent.Children.ToList().ForEach(line => Things.Destroy(line.Owner));
        // Without the reset, the refilled list would lack its first separator if the chapter were
        // the same as before.
        _lastShownChapter = -1;
        if (entries.Count > HistoryShowMax)
        {
            // With HistoryShowMax + 5 entries this says 5, and the lines below start at the sixth.
            AddHistoryLabel(ChatTexts.Localized("chatbot_older", "({0} older messages)", entries.Count - HistoryShowMax), separator: true);
        }
        else if (entries.Count == 0)
        {
            AddHistoryLabel(ChatTexts.Localized("chatbot_no_messages", "No messages yet — say hi!"), separator: true);
        }

        entries.TakeLast(HistoryShowMax).ToList().ForEach(AddEntryLine);
        StartIfShown(ScrollToBottom());
    }

    public void AppendHistory(AumiChatEntry entry)
    {
        // A hidden sheet needs no line, since the next opening builds from the entries it is
        // given.
        if (HistoryVisible)
        {
            AddEntryLine(entry);
            StartIfShown(ScrollToBottom());
        }
    }

    private void AddEntryLine(AumiChatEntry entry)
    {
        if (entry.chapter != _lastShownChapter)
        {
            _lastShownChapter = entry.chapter;
            AddHistoryLabel(SeparatorOf(entry.chapter), separator: true);
        }

        var isPlayer = entry.role == AumiChatEntry.User;
        var speaker = isPlayer ? ChatTexts.Localized("chatbot_you", "You:") : "AUMI:";
        var line = AddHistoryLabel($"{speaker}  {entry.text}", separator: false);
        line.Colour = isPlayer ? new Colour(0.62f, 0.72f, 1f) : Colour.White;
        // Markup is off for the player, whose tags stay visible as typed.
        line.Markup = !isPlayer;
    }

    private PlainLabel AddHistoryLabel(string text, bool separator)
    {
        var line = PlainUi.NewText("Line", _historyContent, separator ? 28f : 34f, TextAlign.Centre, Anchors.Fill);
        line.Fit = TextFit.Wrap;
        line.Text = text;
        if (separator)
        {
            line.Alpha = 0.45f;
        }
        else
        {
            line.Align = TextAlign.Left;
            line.VerticalAlign = VerticalAlign.Top;
        }

        return line;
    }

    private IEnumerator ScrollToBottom()
    {
        // The new line counts in the layout only from the next frame; 0 is the bottom.
        yield return null;
        _historyScroll.Alive()?.VerticalPosition = 0f;
    }

    private void BuildHistoryOverlay()
    {
        var sheet = PlainUi.NewImage("HistoryPanel", Placement, new(new(0.02f, 0.3f), new(0.98f, 0.92f)), Colour.Black.WithAlpha(0.72f));
        var viewport = PlainUi.NewImage("Viewport", sheet.Placement, new(new(0.01f), new(0.99f)), Colour.Black.WithAlpha(0.01f));
        viewport.Owner.Add<ClipArea>();
        var content = AumiUiUtil.NewUI<ColumnGroup>("Content", viewport.Placement);
        content.Rect.Anchor(Anchors.Parse("top"));
        content.Padding = new(16f, 24f, 16f, 24f);
        content.Spacing = 14f;
        content.Owner.Add<SizeToContent>().Height = true;
        _historyContent = content.Placement;

        _historyScroll = sheet.Owner.Add<ScrollView>();
        _historyScroll.Content = content.Rect;
        _historyScroll.Elastic = false;
        _historyPanel = sheet.Owner;
        _historyPanel.SetActive(false);
    }
}
