/*
 * Turns each conversation line into a bubble and tells the voice, choices and save about it.
 * OnConversationLine drops a repeat, then sends the line to ShowTextLine or ShowPictureLine; both
 * build the bubble in AddBubble and finish it in Present. The bubbles stay in _bubbles until
 * ClearDialogueElements. The last conversation id and entry id work as one key, which the history
 * part also writes. Listeners to the day events hang on shared session state, not on one
 * controller.
 */
using Game.Analytics;
using Game.Base.Sound;
using Game.Character.Businesses;
using Game.DayPlay.Bubbles;
using Game.DayPlay.Import;
using Game.DayPlay.Stats;

namespace Game.DayPlay.Chat;

/// <summary>
/// The play screen: it turns the conversation's lines into bubbles. Its other files hold the choice menu, the layout and the stat bar.
/// It stands beside the <see cref="DialogueUi"/>, which is how the engine's notices reach it.
/// </summary>
[Needs(typeof(DialogueUi))]
public sealed partial class TextGameUIController : Component
{
    private const int NoEntry = -1;

    /// <summary>The entry after the root, which plays no button effect.</summary>
    private const int OpeningEntryId = 1;

    public required AdvanceButton advanceButton;

    /// <summary>The parent of every bubble.</summary>
    public required UiRect contentRectTransform;

    public required ChatScroll scrollRect;
    public required TextDialogueUIElement textDialogueUIElementPrefab;
    public required TextDialogueUIElement businessDialogueUIElementPrefab;
    public required TextDialogueUIElement imageDialogueUIElementPrefab;
    public required LocalisedText dudectGemsString;

    private readonly List<TextDialogueUIElement> _bubbles = [];
    private DialogueLine? _subtitle;
    private int _lastProcessedConversationId = NoEntry;

    /// <summary>A text line has added these points to the day's progress.</summary>
    public static event Action<int>? OnDayProgress
    {
        add => Shared.DayProgress += value;
        remove => Shared.DayProgress -= value;
    }

    /// <summary>A text line has named a new day.</summary>
    public static event Action<int>? OnDayChange
    {
        add => Shared.DayChange += value;
        remove => Shared.DayChange -= value;
    }

    /// <summary>The day that the chat named last. Nothing resets it between days.</summary>
    public int _currentDay { get; private set; }

    public int lastProcessedEntryId { get; private set; } = NoEntry;

    /// <summary>Every bubble since the last clear, oldest first.</summary>
    public IReadOnlyList<TextDialogueUIElement> textDialogueUIElements => _bubbles;

    private static SharedState Shared => Session.State<SharedState>();

    /// <summary>
    /// Made on first use. If that is OnDestroyed, there is no clip yet and Release does nothing.
    /// </summary>
    private VoiceLines Voice => field ??= new VoiceLines(this);

    public void OnConversationLine(DialogueLine line)
    {
        // Stored before the check for repeats, so PlayButtonFx goes by the newest line even when
        // that line adds no bubble.
        _subtitle = line;
        var entry = line.Entry;
        // An entry id counts only within its conversation: entry 5 of conversation 2 is new even
        // right after entry 5 of conversation 1.
        if (entry.Id == lastProcessedEntryId && entry.ConversationId == _lastProcessedConversationId)
        {
            return;
        }

        // Both ids are written before anything else is called, so if a call below brings the same
        // line in again, it ends at the check above.
        _lastProcessedConversationId = entry.ConversationId;
        lastProcessedEntryId = entry.Id;
        DialogueContinueRelay.OnLineStarted(this, line);
        Voice.Begin(entry);
        ChoiceFieldEventDispatcher.instance?.OnConversationLine(line);
        if (entry.HasBubble())
        {
            if (entry.Fields.Has(EntryFields.Picture))
            {
                ShowPictureLine(line);
            }
            else
            {
                ShowTextLine(line);
            }
        }

        // Also reached by lines without a bubble, but not by repeats. It comes last, when the
        // bubble already stands in the list.
        SaveGameManager.instance?.OnConversationLinePlayed(line);
    }

    /// <summary>
    /// For text from outside the conversation: it carries no fields and leaves the last ids alone,
    /// so it can't make the next line look like a repeat.
    /// </summary>
    public void CreateTextDialogueElement(string text, out TextDialogueUIElement bubble)
    {
        bubble = AddBubble(textDialogueUIElementPrefab, text);
        bubble.AnimatePopup();
        ScrollToBottomSmooth();
    }

    public void CreateBusinessDialogueElement(string text, BusinessHandler.BusinessType business, out TextDialogueUIElement bubble) =>
        CreateBusinessDialogueElement(text, business.businessIcon, out bubble);

    public void CreateBusinessDialogueElement(string text, Sprite? icon, out TextDialogueUIElement bubble)
    {
        bubble = AddBubble(businessDialogueUIElementPrefab, text);
        // A null icon clears the picture; a prefab without an image is left alone.
        bubble.imageGraphic.Alive()?.Sprite = icon;
        bubble.AnimatePopup();
        ScrollToBottomSmooth();
    }

    /// <summary>Adds a bubble whose badge takes the gems.</summary>
    public void DynamicDiamondDialogue(int diamondCost) =>
        AddBubble(textDialogueUIElementPrefab, dudectGemsString.Get()).EnableParameterUIElement(StatId.Gems, -diamondCost);

    public void ClearPrevousDayTextUIElements() => ClearDialogueElements();

    /// <summary>An empty chat has no line that could be doubled, so a day that starts over at the very same line shows it.</summary>
    public void ClearDialogueElements()
    {
        for (var i = _bubbles.Count - 1; i >= 0; i--)
        {
            // A bubble may have been destroyed elsewhere and still be in the list, hence the check
            // for life.
            Things.Destroy(_bubbles[i].Alive()?.Owner);
        }

        _bubbles.Clear();
        scrollRect.JumpToBottom();
        // Resets the entry id only. That is enough, because a repeat needs both ids to match.
        ResetDialogueTracking();
    }

    public void RelocalizeSpawnedDialogues()
    {
        // Leaves out bubbles that were destroyed but are still listed; re-reading one of those
        // would fail.
        var living = _bubbles.FindAll(static bubble => bubble != null);
        living.ForEach(static bubble => bubble.Relocalize());
        if (living.Count > 0)
        {
            EngineLog.Info(Invariant($"[Localization] Re-read {living.Count} dialogue line(s) already on screen."));
        }
    }

    /// <summary>
    /// The button effect is tied to the scroll, so it plays again whenever something scrolls the
    /// chat, such as the choice panel when it opens.
    /// </summary>
    public void ScrollToBottomSmooth()
    {
        scrollRect.ScrollToBottom();
        PlayButtonFx();
    }

    /// <summary>The points that fill the day's progress bar.</summary>
    public int GetDayMaxProgression() =>
        Dialogue.Master.GetConversation(Dialogue.LastConversationId)?.Entries
            .Aggregate(0, static (sum, entry) => sum + entry.Fields.Whole(EntryFields.Progress)) ?? 0;

    /// <summary>
    /// Only raises the event; _currentDay is left to the caller, as in ShowTextLine.
    /// </summary>
    public void ChangeDay(int day) => Shared.DayChange?.Invoke(day);

    public void AdvanceConversation() => Dialogue.Continue();

    /// <summary>The next line is taken in even if it repeats the last one.</summary>
    public void ResetDialogueTracking() => lastProcessedEntryId = NoEntry;

    /// <summary>
    /// Each handler added here has its counterpart in OnDisabled. One without it would run twice
    /// after the screen is disabled and enabled again.
    /// </summary>
    protected override void OnEnabled()
    {
        Dialogue.ResponseSelected += OnSelectResponse;
        Locales.SelectedChanged += OnLocaleChanged;
        responseDialogueRect.Opened.Add(ScrollToBottomSmooth);
        responseDialogueRect.Closed.Add(ResetResponseButtons);
    }

    protected override void OnFirstFrame()
    {
        PrepareLayout();
        // The locale event tells of changes only, so the first names have to be asked for here.
        RefreshStatLabels();
    }

    protected override void OnDisabled()
    {
        Dialogue.ResponseSelected -= OnSelectResponse;
        Locales.SelectedChanged -= OnLocaleChanged;
        responseDialogueRect.Opened.Remove(ScrollToBottomSmooth);
        responseDialogueRect.Closed.Remove(ResetResponseButtons);
    }

    /// <summary>
    /// A screen that is merely disabled keeps its clip loaded; the handle goes when the screen
    /// does.
    /// </summary>
    protected override void OnDestroyed() => Voice.Release();

    private void ShowTextLine(DialogueLine line)
    {
        // A caption made from the entry's stat changes takes the place of its written text.
        var text = StatChangeCopy.TryGetCopy(line.Entry, includeGems: true, out var caption) ? caption : line.Text;
        // Without text the line ends here, before its progress and day are read, so it adds no
        // points and starts no day.
        if (string.IsNullOrEmpty(text))
        {
            return;
        }

        Present(AddBubble(textDialogueUIElementPrefab, text), line);
        var fields = line.Entry.Fields;
        if (fields.Has(EntryFields.Progress))
        {
            Shared.DayProgress?.Invoke(fields.Whole(EntryFields.Progress));
        }

        // 0 means that the line names no day. _currentDay is set before the event, so a listener
        // that reads it gets the new day.
        if (fields.Whole(EntryFields.DayNumber) is not 0 and var day)
        {
            _currentDay = day;
            ChangeDay(day);
        }
    }

    private void ShowPictureLine(DialogueLine line)
    {
        var bubble = AddBubble(imageDialogueUIElementPrefab, line.Text);
        // If the prefab has no living image, the right side isn't evaluated and no sprite is
        // loaded.
        bubble.imageGraphic.Alive()?.Sprite = Assets.Load<Sprite>(
            DialogueContract.ChatPictureFolder + line.Entry.Fields.Text(EntryFields.Picture));
        Present(bubble, line);
    }

    /// <summary>
    /// Adds a bare bubble at the end of the list, so the list stays in order of creation. Popup,
    /// sound, fields and scroll are left to the caller, which is what lets Rebuild use it silently.
    /// </summary>
    private TextDialogueUIElement AddBubble(TextDialogueUIElement template, string text)
    {
        var bubble = Things.Clone(template, contentRectTransform.Placement);
        _bubbles.Add(bubble);
        bubble.SetText(text);
        return bubble;
    }

    /// <summary>
    /// The last steps of a live line. UpdateFields is called without switching applyChanges off, as
    /// Rebuild does, so use this only for a line that is played now. The scroll comes last, when
    /// the bubble has its content.
    /// </summary>
    private void Present(TextDialogueUIElement bubble, DialogueLine line)
    {
        bubble.AnimatePopup();
        SoundManager.Instance?.PlaySFX("dialoguePopupSfx");
        bubble.UpdateFields(line);
        ScrollToBottomSmooth();
    }

    private void PlayButtonFx()
    {
        // Nothing plays before the first line, for entry 1, or for an entry without a background
        // field. Entry 7 with such a field passes its value to the button.
        if (_subtitle?.Entry is { Id: not OpeningEntryId } entry && entry.Fields.Find(EntryFields.Background) is { } effect)
        {
            advanceButton.PlayButtonEffect(effect.Value);
        }
    }

    private sealed class SharedState
    {
        public Action<int>? DayProgress;
        public Action<int>? DayChange;
        public string CurrencyName = "";
        public int CurrencyAmount;
        public bool IsPaidChoice;
    }
}
