/*
 * Greets the player once the avatar is ready, and offers suggestion chips. WireAvatar waits for
 * the avatar, then runs WelcomeBack when the store holds a line of the player's, else Greet, which
 * asks the backend for a greeting and speaks it. A message sent meanwhile sets _sentThisOpen,
 * which is checked after the waits so that a greeting doesn't talk over the turn. Chips are
 * fetched once per language and filtered by time of day whenever they are applied.
 */
using System.Collections;
using Game.Companion.Avatar;
using Game.Companion.Panel;
using Game.Companion.Voice;
using Game.Companion.Wire;

namespace Game.Companion;

// What she offers at each open: her first line, and the chips.
public sealed partial class AumiChatManager
{
    private const double WaveSeconds = 3.5;

    private static readonly string[] WelcomeBackLines =
        ["You're back. Good — I was starting to wonder.", "There you are. Where were we?", "Back again? I don't mind."];

    private Routine? _wireAvatar;
    /// <summary>
    /// True while Greet decodes and speaks; BeginTurn reads it to decide whether there is a
    /// greeting to cut off.
    /// </summary>
    private bool _isGreetingAloud;
    private bool _chipsLoaded;
    private string _chipsLang = "";
    private AumiChip[]? _chipsRaw;

    /// <summary>A close wipes the store, so this holds only after the game stopped with the chat open, or a reply came late.</summary>
    private bool HasTalkedBefore => _store.All.Any(entry => entry.role == AumiChatEntry.User);

    /// <summary>Those for any time or for this one. A morning chip becomes the greeting of the afternoon or the evening.</summary>
    public static IEnumerable<AumiChip> ChipsFor(string timeOfDay, IEnumerable<AumiChip> chips)
    {
        foreach (var chip in chips)
        {
            if (chip.When is null or "" or "always" || chip.When == timeOfDay)
            {
                yield return chip;
            }
            else if (chip.When == "morning" && timeOfDay is "afternoon" or "evening")
            {
                var label = LocalizedText($"chatbot_chip_{timeOfDay}", timeOfDay == "evening" ? "Evening, Rivir" : "Afternoon, Rivir");
                yield return new(label, LocalizedText($"chatbot_chip_{timeOfDay}_msg", $"Good {timeOfDay}, Rivir"), timeOfDay);
            }
        }
    }

    /// <summary>Closing stops it, and the avatar stays the same while the chat is open.</summary>
    private IEnumerator WireAvatar(AumiChatPanel panel)
    {
        var avatar = SetUP();
        while (!avatar.IsReady)
        {
            yield return null;
        }

        _loading.Alive()?.GiveWay(true);
        panel.SetAvatarTexture(avatar.Output);
        // A turn begun before the last close may still be waiting for its answer, so its typing
        // line is shown again.
        panel.SetStatus(_inFlight ? TypingLine : "");

        if (!_sentThisOpen)
        {
            yield return HasTalkedBefore ? WelcomeBack(panel, avatar) : Greet(panel, avatar);
        }
    }

    private IEnumerator WelcomeBack(AumiChatPanel panel, AumiAvatarController avatar)
    {
        var line = Chance.Range(0, WelcomeBackLines.Length);
        // Keys count from 1: index 1 pairs chatbot_welcome_back_2 with "There you are. Where were
        // we?".
        panel.SetReply(LocalizedText(Invariant($"chatbot_welcome_back_{line + 1}"), WelcomeBackLines[line]));
        avatar.Play("wave_hi");
        yield return Wait.Seconds(WaveSeconds);
        // BeginTurn has set the "think" clip if a message was sent during the wave, and idle would
        // replace it.
        if (!_sentThisOpen)
        {
            avatar.Play("idle");
        }
    }

    private IEnumerator Greet(AumiChatPanel panel, AumiAvatarController avatar)
    {
        AumiChatResponse? greeting = null;
        yield return AumiBackendClient.Greeting(AumiGameBridge.GetPlayerId(), AumiGameBridge.GetCurrentChapter(), got => greeting = got);
        // The player spoke first, so the greeting is dropped before it is recorded, shown or
        // remembered.
        if (_sentThisOpen)
        {
            yield break;
        }

        // No answer, or one without text, leaves just the wave.
        if (greeting is not { Reply.Length: > 0 })
        {
            avatar.Play("wave_hi");
            yield return Wait.Seconds(WaveSeconds);
            avatar.Play("idle");
            yield break;
        }

        AumiBackendClient.RecordGreeting(greeting);
        panel.SetReply(greeting.Reply);
        // Goes into the memory sent with later messages but not into the store, so the greeting
        // isn't saved.
        Remember(AumiChatEntry.Assistant, greeting.Reply);
        // Raised before the decoding, so that a message sent during it stops the greeting too.
        _isGreetingAloud = true;
        Clip? voice = null;
        yield return AumiAudioUtil.DecodeMp3(greeting.AudioB64, clip => voice = clip);
        avatar.PendingExpression = greeting.Expression;
        yield return avatar.Speak(greeting.GestureSequence, voice);
        _isGreetingAloud = false;
    }

    private void StopGreeting()
    {
        // Lowered here because a stopped routine never reaches the line in Greet that lowers it.
        _isGreetingAloud = false;
        if (_wireAvatar is { IsDone: false })
        {
            StopRoutine(_wireAvatar);
            // The routine may have been stopped while it still waited for the avatar, which then
            // has no speech to end.
            if (_avatar.Alive() is { IsReady: true } avatar)
            {
                avatar.StopSpeaking();
            }
        }
    }

    private void OfferChips()
    {
        // A change of language makes the loaded chips stale and leads to a new request.
        if (_chipsLoaded && _chipsLang == AumiBackendClient.LanguageCode)
        {
            ApplyChips();
        }
        else
        {
            _chipsLang = AumiBackendClient.LanguageCode;
            StartRoutine(LoadChips());
        }
    }

    private IEnumerator LoadChips()
    {
        // Set before the answer, so that another offer in the same language starts no second
        // request. A null answer takes it back, and the next offer tries again.
        _chipsLoaded = true;
        yield return AumiBackendClient.GetChips(chips =>
        {
            _chipsLoaded = chips is not null;
            if (chips is not null)
            {
                _chipsRaw = chips;
                ApplyChips();
            }
        });
    }

    private void ApplyChips()
    {
        if (_chipsRaw is not null)
        {
            // Filtered anew each time, since the time of day may have changed since loading.
            // OfType drops null elements from the backend's array.
            _panel.Alive()?.SetChips([.. ChipsFor(AumiGameBridge.TimeOfDay(), _chipsRaw.OfType<AumiChip>())]);
        }
    }
}
