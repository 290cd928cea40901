using System.Collections;
using Game.Companion.Panel;
using Game.Companion.Voice;
using Game.Companion.Wire;

namespace Game.Companion;

// A message's road: to the backend, and back as a reply that is charged, remembered, shown and spoken.
public sealed partial class AumiChatManager
{
    public const string HistoryFile = "aumi_chat_history.json";
    public const int MemoryTurns = 40;

    private const double SlowerAfterSeconds = 15;

    private readonly AumiChatHistory _store = new(HistoryFile);

    /// <summary>What she is told of the conversation with each message.</summary>
    private readonly List<AumiChatTurn> _history = [];

    private bool _memorySeeded;
    private bool _inFlight;
    private bool _sentThisOpen;
    private string _pendingMessage = "";

    /// <summary>The message of the last turn, which may still be on its way when the chat is closed and opened again.</summary>
    private string _askedMessage = "";

    private Routine? _replySpeech;

    private static string TypingLine => LocalizedText("chatbot_reply_slow", "Rivir is typing a reply…");

    /// <summary>Sends the message that was last refused for lack of quota.</summary>
    public static void NotifyMessagesGranted()
    {
        Instance?.RefreshQuota();
        if (Instance is { _pendingMessage: { Length: > 0 } message } manager)
        {
            manager._pendingMessage = "";
            manager.StartRoutine(manager.HandleMessage(message));
        }
    }

    public void RefreshQuota() =>
        _panel.Alive()?.SetQuotaText(AumiGameBridge.HasQuotaProvider ? Invariant($"{AumiGameBridge.MessagesRemaining()}") : "");

    private static void RaiseComplete() => EngineLog.GuardEach(Session.State<Listeners>().Complete);

    private static IEnumerator SlowReplyHint(AumiChatPanel panel)
    {
        panel.SetStatus(TypingLine);
        yield return Wait.RealSeconds(SlowerAfterSeconds);
        panel.SetStatus(LocalizedText("chatbot_reply_slower", "Still typing… almost there"));
    }

    private static IEnumerator RunReplySpeech(IEnumerator speech)
    {
        yield return speech;
        RaiseComplete();
    }

    private IEnumerator HandleMessage(string message)
    {
        if (_inFlight || _panel.Alive() is not { } panel)
        {
            yield break;
        }

        if (AumiGameBridge.MessagesRemaining() < 1)
        {
            _pendingMessage = message;
            AumiGameBridge.ShowOutOfMessages();
            yield break;
        }

        BeginTurn(panel, message);
        var request = RequestFor(message);
        AumiChatResponse? response = null;
        var hint = StartRoutine(SlowReplyHint(panel));

        // As routines of their own, so that the turn ends and the chat is usable again even if one of them fails.
        yield return StartRoutine(AumiBackendClient.Chat(request, answer => response = answer, null));
        StopRoutine(hint);
        panel.SetStatus("");
        var reply = string.IsNullOrEmpty(response?.Error) ? response : null;
        yield return StartRoutine(reply is null ? Apologise(panel) : TakeReply(panel, request, reply));

        EndTurn(panel);
        if (reply is null)
        {
            panel.SetInputText(message, openKeyboard: false);
        }
        else
        {
            ChatReports.Sent(message);
        }
    }

    private void BeginTurn(AumiChatPanel panel, string message)
    {
        _inFlight = true;
        _sentThisOpen = true;
        _askedMessage = message;
        panel.ShowUserMessage(message);
        StopReplySpeech();
        if (_isGreetingAloud)
        {
            StopGreeting();
        }

        panel.SetBusy(true);
        panel.ShowTyping();
        _avatar.Alive()?.Play("think");
    }

    private void EndTurn(AumiChatPanel panel)
    {
        panel.SetStatus("");
        panel.HideTyping();
        panel.SetBusy(false);
        _inFlight = false;
        if (_replySpeech is not { IsDone: false })
        {
            RaiseComplete();
        }
    }

    private AumiChatRequest RequestFor(string message)
    {
        var (bond, trust, courage) = AumiGameBridge.GetStats();
        return new()
        {
            PlayerId = AumiGameBridge.GetPlayerId(),
            Chapter = AumiGameBridge.GetCurrentChapter(),
            Stats = new(bond, trust, courage),
            History = [.. _history],
            Message = message,
        };
    }

    /// <summary>A reply that finds the chat closed is charged and kept all the same: the next open shows it.</summary>
    private IEnumerator TakeReply(AumiChatPanel panel, AumiChatRequest request, AumiChatResponse reply)
    {
        chatBotUIHandler.Alive()?.ConsumeMessage(1);
        AumiGameBridge.TryConsumeMessage(request.Message);
        RefreshQuota();
        Keep(panel, new(AumiChatEntry.User, request.Message, request.Chapter));
        Keep(panel, new(AumiChatEntry.Assistant, reply.Reply, request.Chapter));

        Clip? voice = null;
        yield return AumiAudioUtil.DecodeMp3(reply.AudioB64, clip => voice = clip);
        if (!_open || _avatar.Alive() is not { } avatar)
        {
            Things.Destroy(voice);
            yield break;
        }

        panel.SetReply(reply.Reply);
        avatar.PendingExpression = reply.Expression;
        var speech = reply.HasMoves && avatar.CanPlayMoves
            ? avatar.SpeakMoves(reply.Moves, voice)
            : avatar.Speak(reply.GestureSequence, voice);
        _replySpeech = StartRoutine(RunReplySpeech(speech));
    }

    /// <summary>The gesture runs on the avatar, and so ends with it when the chat is closed meanwhile.</summary>
    private IEnumerator Apologise(AumiChatPanel panel)
    {
        panel.SetReply(LocalizedText("chatbot_connection_lost", "I… lost the connection for a moment. Can you say that again?"));
        if (_open && _avatar.Alive() is { } avatar)
        {
            yield return avatar.StartRoutine(avatar.Speak("apologize", null));
        }
    }

    private void StopReplySpeech()
    {
        if (_replySpeech is { IsDone: false })
        {
            StopRoutine(_replySpeech);
            _avatar.Alive()?.StopSpeaking();
            RaiseComplete();
        }
    }

    private void Keep(AumiChatPanel panel, AumiChatEntry entry)
    {
        Remember(entry.role, entry.text);
        _store.Append(entry.role, entry.text, entry.chapter);
        panel.AppendHistory(entry);
    }

    private void Remember(string role, string text)
    {
        _history.Add(new(role, text));
        _history.RemoveRange(0, Math.Max(0, _history.Count - MemoryTurns));
    }

    /// <summary>Emptied first: a reply that came after the last close is in the memory and in the store.</summary>
    private void SeedMemory()
    {
        if (!_memorySeeded)
        {
            _memorySeeded = true;
            _history.Clear();
            _history.AddRange(_store.LastTurns(MemoryTurns));
        }
    }
}
