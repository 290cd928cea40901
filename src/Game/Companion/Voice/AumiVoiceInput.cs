using System.Collections;
using Game.Companion.Wire;

namespace Game.Companion.Voice;

/// <summary>The microphone button: records a message, has it recognised, and puts the text into the input for the player to send.</summary>
public sealed partial class AumiVoiceInput : Component
{
    /// <summary>In a refusal, it means that trying again won't help: the backend recognises no speech in this language.</summary>
    public const string NoRecogniser = "no recogniser is installed";

    private const int MicMaxSeconds = 15;
    private const int MicHz = 16000;
    private const int FewestSamples = MicHz / 2;

    private bool _recording;
    private Clip? _micClip;
    private Routine? _micWatch;
    private Routine? _micSend;

    /// <summary>Rises with every cancel, which makes what is still to come of that recording void.</summary>
    private int _micSession;

    [NotAuthored]
    public IVoiceChat Chat { get => field ?? throw new InvalidOperationException("The voice input serves no chat yet."); set; }

    public static bool LooksLikeSttRefusal(string text)
    {
        string[] openings = ["I'm sorry", "I am sorry"];
        string[] phrases = ["does not contain any speech", "cannot fulfill", "no audible speech"];
        return openings.Any(opening => text.TrimStart().StartsWith(opening, StringComparison.OrdinalIgnoreCase))
            || phrases.Any(phrase => text.Contains(phrase, StringComparison.OrdinalIgnoreCase));
    }

    public void ToggleMic()
    {
        if (_recording)
        {
            _micSend = StartRoutine(StopMicAndSend());
        }
        else if (MicPermission.IsGranted)
        {
            StartRecording();
        }
        else
        {
            AskMicPermission();
        }
    }

    /// <summary>The chat calls it first in every frame: she must not be recorded talking.</summary>
    public void UpdateMicLock()
    {
        if (!Chat.IsOpen)
        {
            return;
        }

        var isLocked = Chat.IsMicLocked;
        if (isLocked && _recording)
        {
            CancelRecording();
        }

        Chat.SetMicLocked(isLocked);
    }

    public void CancelRecording()
    {
        var wasRecording = _recording;
        _micSession++;
        StopRoutine(_micSend);
        EndRecording();
        ReleaseMicClip();
        if (wasRecording)
        {
            Chat.SetMicState(false);
            Chat.Status = "";
        }
    }

    // A story switch takes the scene away without closing the chat.
    protected override void OnDestroyed()
    {
        if (_recording)
        {
            Microphone.End();
        }
    }

    private void StartRecording()
    {
        if (!Chat.IsOpen)
        {
            return;
        }

        // What the last recording may still yield would land in the middle of this one.
        CancelRecording();
        _micClip = Microphone.Devices.Count > 0 ? Microphone.Start(MicMaxSeconds, MicHz) : null;
        if (_micClip is null)
        {
            Chat.Status = Chat.Text("chatbot_mic_none", "No microphone found");
            return;
        }

        _recording = true;
        Chat.SetMicState(true);
        Chat.Status = Chat.Text("chatbot_mic_listening", "Listening… tap the mic to stop");
        _micWatch = StartRoutine(MicAutoStop());
    }

    private IEnumerator MicAutoStop()
    {
        yield return Wait.RealSeconds(MicMaxSeconds);
        _micWatch = null;
        _micSend = StartRoutine(StopMicAndSend());
    }

    private IEnumerator StopMicAndSend()
    {
        var session = _micSession;
        var frames = Microphone.Position;
        EndRecording();
        Chat.SetMicState(false);
        var wav = _micClip is { } clip && frames >= FewestSamples
            ? AumiAudioUtil.EncodeWav(clip.Samples[..(frames * clip.Channels)], clip.Channels, MicHz)
            : null;
        ReleaseMicClip();
        if (wav is null)
        {
            Chat.Status = "";
            yield break;
        }

        string? heard = null;
        Chat.Status = Chat.Text("chatbot_mic_understanding", "Understanding…");
        yield return AumiBackendClient.Stt(wav, text => heard = text);
        if (Chat.IsOpen && session == _micSession)
        {
            Offer(heard);
        }
    }

    private void Offer(string? heard)
    {
        if (!string.IsNullOrWhiteSpace(heard) && !LooksLikeSttRefusal(heard))
        {
            Chat.Status = "";
            Chat.SetInputText(heard.Trim(), openKeyboard: true);
        }
        else if (heard?.Contains(NoRecogniser, StringComparison.OrdinalIgnoreCase) == true)
        {
            Chat.Status = Chat.Text("chatbot_mic_no_recogniser", "I can't make out speech on this computer yet. Type it for me?");
        }
        else
        {
            Chat.Status = Chat.Text("chatbot_mic_retry", "Couldn't hear that. Try again?");
        }
    }

    private void EndRecording()
    {
        _recording = false;
        StopRoutine(_micWatch);
        Microphone.End();
    }

    private void ReleaseMicClip()
    {
        Things.Destroy(_micClip);
        _micClip = null;
    }
}
