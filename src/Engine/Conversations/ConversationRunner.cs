/*
 * Runs one conversation at a time. Start looks up an entry and passes it to Reach, which runs its
 * script and calls, settles the ways on and announces the line; input then comes in through
 * Continue or Choose. GoOn picks between the next line, a lone answer without text, the menu and
 * the end. The steps share a turn number that grows with each of them, so an older step still on
 * the stack can tell that it has been overtaken.
 */
using Engine.Languages;

namespace Engine.Conversations;

/// <summary>
/// Walks a conversation. Scripts, hooks and screens may stop it or start another at any point, so each step that calls out
/// checks afterwards that its turn is still the current one.
/// </summary>
internal sealed class ConversationRunner
{
    /// <summary>How many entries one start, continue or choice may reach. Only hooks that restart each other come near it.</summary>
    private const int EntriesAtOnce = 16;

    private Conversation? _conversation;
    private Placement? _actor;
    private Placement? _conversant;
    private int _turn;
    private int _depth;
    private int _entriesReached;

    public Notices Notices { get; } = new();

    public List<Action<Response>> SelectionListeners { get; } = [];

    public DialogueUi? Ui { get; set; }

    public ConversationState? State { get; private set; }

    public bool IsActive => _conversation is not null;

    public bool WaitsForContinue { get; private set; }

    public bool IsMenuOpen { get; private set; }

    public string LastTitle { get; private set; } = "";

    public int LastId { get; private set; } = -1;

    public string Language { get; private set; } = "";

    private ChoiceMenu? Menu => Ui.Alive()?.Menu.Alive();

    public void SetLanguage(string language, string ofTexts)
    {
        var textsBefore = DialogueTexts.Language;
        DialogueTexts.Language = ofTexts;
        if (language != Language || ofTexts != textsBefore)
        {
            Language = language;
            // This overwrites a text that a receiver of the menu notice has put in. The current
            // line keeps the text it was reached with.
            Array.ForEach(State?.Responses ?? [], static response => response.Text = response.Destination.ResponseText);
            Menu?.Redraw();
        }
    }

    public void Start(string title, Placement? actor, Placement? conversant, int entryId)
    {
        var conversation = Dialogue.Master.GetConversation(title);
        if (conversation?.GetEntry(entryId) is not { } entry)
        {
            EngineLog.Error(conversation is null
                ? $"[Dialogue] No conversation is titled '{title}'."
                : $"[Dialogue] Conversation '{title}' has no entry {entryId}.");
            return;
        }

        Stop();
        if (IsActive)
        {
            // Whoever heard of that end has started another conversation since.
            return;
        }

        _conversation = conversation;
        _actor = actor;
        _conversant = conversant;
        LastTitle = conversation.Title;
        LastId = conversation.Id;
        var turn = NextTurn();
        Notices.Send("OnConversationStart", actor, typeof(Placement));
        if (turn == _turn)
        {
            Reach(entry);
        }
    }

    public void Stop()
    {
        if (IsActive)
        {
            // Cleared before the menu and the receivers hear of the end, so a Stop from one of
            // them finds nothing to stop and announces no second end.
            _conversation = null;
            State = null;
            NextTurn();
            Menu?.Close();
            Notices.Send("OnConversationEnd", _actor.Alive(), typeof(Placement));
        }
    }

    /// <summary>Back to the state before the first conversation. Listeners, screens and the language stay.</summary>
    public void Reset()
    {
        Stop();
        LastTitle = "";
        LastId = -1;
    }

    public void Continue()
    {
        if (WaitsForContinue && State is { } state)
        {
            GoOn(state);
        }
    }

    public void Choose(Response response)
    {
        // Answers are compared by reference: one kept from an earlier menu is refused even if it
        // leads to the same entry.
        if (!IsMenuOpen || State is null || !State.Responses.Contains(response))
        {
            return;
        }

        // This also marks the menu as closed, so a listener that chooses again is ignored.
        var turn = NextTurn();
        foreach (var listener in SelectionListeners.ToArray())
        {
            EngineLog.Guard(() => listener(response));
        }

        // A listener may have started a conversation with a menu of its own, which must stay open.
        // Closing raises an event too, hence the second check below.
        if (turn == _turn)
        {
            Menu?.Close();
        }

        if (turn == _turn)
        {
            Reach(response.Destination);
        }
    }

    /// <summary>
    /// Whoever holds the old number skips its remaining steps, and input is refused until a line or
    /// menu has been announced.
    /// </summary>
    private int NextTurn()
    {
        WaitsForContinue = IsMenuOpen = false;
        return ++_turn;
    }

    private void GoOn(ConversationState state)
    {
        if (state.Next is { } next)
        {
            Reach(next);
        }
        else if (state.HasAutoResponse)
        {
            Reach(state.Responses[0].Destination);
        }
        else if (state.HasResponses)
        {
            OpenMenu(state.Responses);
        }
        else
        {
            Stop();
        }
    }

    private void OpenMenu(Response[] responses)
    {
        var turn = NextTurn();
        Notices.Send("OnConversationResponseMenu", responses, typeof(Response[]));
        if (turn == _turn)
        {
            // Set after the notice, so its receivers can't choose yet, but before the drawing, so
            // a handler of the menu's Opened event can.
            IsMenuOpen = true;
            EngineLog.Guard(() => Menu?.ShowResponses(responses));
        }
    }

    private void Reach(DialogueEntry entry)
    {
        // At depth 0 the call comes from outside and the count begins anew. Hidden entries and
        // hooks that start a conversation come back here from within Show and count on: 16 pass,
        // the 17th ends it.
        _entriesReached = _depth == 0 ? 1 : _entriesReached + 1;
        if (_entriesReached > EntriesAtOnce)
        {
            EngineLog.Error($"[Dialogue] The conversation keeps starting itself at {entry}; it is stopped.");
            Stop();
            return;
        }

        _depth++;
        try
        {
            Show(entry, NextTurn());
        }
        finally
        {
            // If an exception left the depth above 0, the count would never begin anew.
            _depth--;
        }
    }

    private void Show(DialogueEntry entry, int turn)
    {
        // Script and calls run first, so the ways on and the line's text are read after whatever
        // they change.
        Lua.Run(entry.Script);
        RunCalls(entry.OnExecute, turn);
        if (entry.Fields.Text(DialogueEntry.EventGuidField) is { Length: > 0 } key)
        {
            RunCalls(SceneEventHolder.Find(key), turn);
        }

        // The first check spares the search when a call has ended the turn; the second catches a
        // turn that ended during the search.
        var (next, responses) = turn == _turn ? WaysOn.From(entry) : (null, []);
        if (turn != _turn)
        {
            return;
        }

        var line = new DialogueLine(entry, entry.SubtitleText, ParticipantOf(entry.ActorId), ParticipantOf(entry.ConversantId));
        State = new ConversationState(line, next, responses);
        if (!entry.IsShown)
        {
            GoOn(State);
            return;
        }

        Notices.Send("OnConversationLine", line, typeof(DialogueLine));
        if (turn == _turn)
        {
            // Until the notice is out, a Continue from one of its receivers is ignored.
            WaitsForContinue = true;
        }
    }

    // One by one: a hook that fails must not cost the player the last call, which gives the continue button back.
    private void RunCalls(BoundEvent? calls, int turn)
    {
        foreach (var call in calls?.Bound ?? [])
        {
            if (turn == _turn)
            {
                EngineLog.Guard(() => call.Invoke());
            }
        }
    }

    private Participant ParticipantOf(int actorId)
    {
        // The actor is tried first, so when both ids are equal his object stands for both. A third
        // speaker gets none.
        var placement = actorId == _conversation?.ActorId ? _actor : actorId == _conversation?.ConversantId ? _conversant : null;
        return new Participant(actorId, Dialogue.Master.GetActor(actorId), placement.Alive());
    }
}
