namespace Game.Companion.Voice;

/// <summary>What <see cref="AumiVoiceInput"/> needs of the chat that it serves.</summary>
public interface IVoiceChat
{
    bool IsOpen { get; }

    /// <summary>A reply is awaited, or she is speaking aloud.</summary>
    bool IsMicLocked { get; }

    /// <summary>The status line of the panel.</summary>
    string Status { get; set; }

    string Text(string key, string fallback);

    void SetMicState(bool recording);

    void SetMicLocked(bool locked);

    void SetInputText(string text, bool openKeyboard);

    /// <summary>Tells the player why the system is about to ask; false when there is no pop-up to do it with.</summary>
    bool ExplainMicrophone(Action allow);
}
