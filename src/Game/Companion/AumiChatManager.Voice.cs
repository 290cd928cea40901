/*
 * Links the voice input component to the chat, and keeps the switch for her spoken voice. The
 * component reads and drives the panel through IVoiceChat, whose members are mostly passed on to
 * whatever panel is alive. SetVoiceEnabled stores the choice in the preferences before applying it
 * to avatar and panel. Wire calls PrepareMicrophone for a new panel, without which ToggleMic has
 * nothing to act on.
 */
using Game.Companion.Gate;
using Game.Companion.Voice;

namespace Game.Companion;

// Her voice's switch, and what the microphone needs of the chat.
public sealed partial class AumiChatManager : IVoiceChat
{
    public const string VoicePrefKey = "aumi_voice_on";

    private AumiVoiceInput? _voiceInput;
    private ChatBotExitPopup? _micPopup;

    public static bool VoiceEnabled
    {
        // Without a stored choice the default of 1 applies, so her voice starts switched on.
        get => Preferences.GetInt(VoicePrefKey, 1) == 1;
        set
        {
            Preferences.SetInt(VoicePrefKey, value ? 1 : 0);
            Preferences.Flush();
        }
    }

    bool IVoiceChat.IsOpen => _open;

    /// <summary>
    /// Locked while a turn is pending or she can be heard; a voice that plays muted doesn't lock
    /// it.
    /// </summary>
    bool IVoiceChat.IsMicLocked => _inFlight || _avatar.Alive() is { IsSpeakingAloud: true };

    string IVoiceChat.Status
    {
        get => _panel.Alive()?.Status ?? "";
        set => _panel.Alive()?.SetStatus(value);
    }

    public void SetVoiceEnabled(bool on)
    {
        VoiceEnabled = on;
        ApplyVoicePreference();
    }

    string IVoiceChat.Text(string key, string fallback) => LocalizedText(key, fallback);

    void IVoiceChat.SetMicState(bool recording) => _panel.Alive()?.SetMicState(recording);

    void IVoiceChat.SetMicLocked(bool locked) => _panel.Alive()?.SetMicLocked(locked);

    void IVoiceChat.SetInputText(string text, bool openKeyboard) => _panel.Alive()?.SetInputText(text, openKeyboard);

    bool IVoiceChat.ExplainMicrophone(Action allow)
    {
        _micPopup = _micPopup.Alive() ?? MakePopup();
        _micPopup.Alive()?.Show(allow, "chatbot_mic_title", "chatbot_mic_desc", "chatbot_mic_allow", "chatbot_mic_later");
        // False tells the caller that there was no popup to ask with.
        return _micPopup != null;
    }

    private void ToggleMic() => _voiceInput.Alive()?.ToggleMic();

    private void PrepareMicrophone()
    {
        _voiceInput = Owner.GetOrAdd<AumiVoiceInput>();
        _voiceInput.Chat = this;
    }

    private void ApplyVoicePreference()
    {
        _avatar.Alive()?.SetVoiceMuted(!VoiceEnabled);
        _panel.Alive()?.SetSpeakerState(VoiceEnabled);
    }
}
