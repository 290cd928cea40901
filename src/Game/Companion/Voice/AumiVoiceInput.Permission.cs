/*
 * Obtains the microphone permission when the player taps the button without it, then starts the
 * recording. AskMicPermission shows the refusal line if a final refusal is stored; otherwise it
 * starts RequestMicPermission, by way of the chat's explanation where there is one. That routine
 * waits for the answer, and _askingMic turns away further taps meanwhile.
 */
using System.Collections;

namespace Game.Companion.Voice;

// The system is asked only after the player has been told why, and never again once they have refused for good.
public sealed partial class AumiVoiceInput
{
    public const string MicDeniedForeverKey = "chatbot_mic_denied_forever";

    private const double PatienceSeconds = 120;
    private const double DeniedLineSeconds = 4;

    private bool _askingMic;

    private void AskMicPermission()
    {
        if (_askingMic)
        {
            return;
        }

        if (Preferences.GetInt(MicDeniedForeverKey) == 1)
        {
            ShowMicDenied();
        }
        else if (!Chat.ExplainMicrophone(() => StartRoutine(RequestMicPermission())))
        {
            StartRoutine(RequestMicPermission());
        }
    }

    private IEnumerator RequestMicPermission()
    {
        _askingMic = true;
        var request = MicPermission.Request();
        var giveUp = GameClock.RealNow + PatienceSeconds;
        // A request still unanswered after 120 real seconds goes on as a refusal, unless the
        // permission turns out to be granted by then.
        yield return Wait.Until(() => request.IsAnswered || GameClock.RealNow > giveUp);
        _askingMic = false;
        if (request.WasGranted || MicPermission.IsGranted)
        {
            Preferences.DeleteKey(MicDeniedForeverKey);
            // StartRecording cancels whatever is being recorded, so a recording that began during
            // the wait is left alone.
            if (!_recording)
            {
                StartRecording();
            }

            yield break;
        }

        if (request.WasDeniedForever)
        {
            Preferences.SetInt(MicDeniedForeverKey, 1);
            Preferences.Flush();
        }

        ShowMicDenied();
    }

    private void ShowMicDenied()
    {
        var line = Chat.Text("chatbot_mic_denied", "Microphone is off. Allow it in your phone's Settings to talk to Rivir.");
        Chat.Status = line;
        StartRoutine(ClearStatusLater(line, DeniedLineSeconds));
    }

    private IEnumerator ClearStatusLater(string shown, double seconds)
    {
        yield return Wait.RealSeconds(seconds);
        // Another status may have been set within the four seconds, and only the line shown here
        // may be cleared.
        if (Chat.Status == shown)
        {
            Chat.Status = "";
        }
    }
}
