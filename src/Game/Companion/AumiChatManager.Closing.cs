/*
 * Ends a chat session. RequestClose asks through a popup and hands it Close as the answer; Close
 * does the work, and returns at once when the chat is already closed. It stops the opening, the
 * speech and the greeting, empties the conversation, gives the game back and starts the delayed
 * release of memory. ClearHistory wipes the same conversation without closing, along with the
 * greeting keys, and works without an instance.
 */
using Game.Companion.Gate;
using Game.Economy.Ads;

namespace Game.Companion;

// Closing undoes all that opening did, and wipes the conversation.
public sealed partial class AumiChatManager
{
    private const int GreetingBands = 8;

    /// <summary>For the question before leaving and the one about the microphone. Without it nothing is asked.</summary>
    public ContentRef<SceneObject> exitPopupPrefab = new();

    private ChatBotExitPopup? _exitPopup;

    /// <summary>Also makes her forget whom she has greeted, and how.</summary>
    public static void ClearHistory()
    {
        AumiChatHistory.DeleteStore(HistoryFile);
        // Deleting the store leaves a loaded list as it was, so a living manager must empty its
        // own as well.
        Instance?.ClearConversation();
        // Bands 0 to 7 give the keys aumi_greet_seen_b0 to aumi_greet_seen_b7.
        var seen = Enumerable.Range(0, GreetingBands).Select(band => Invariant($"aumi_greet_seen_b{band}"));
        foreach (var key in seen.Concat(["aumi_greeted", ChatKeys.LastOpen, AumiGameBridge.PlayerIdKey]))
        {
            Preferences.DeleteKey(key);
        }

        Preferences.Flush();
        EngineLog.Info("[AumiChat] chat history + greeting memory wiped.");
    }

    public void RequestClose()
    {
        if (!_open)
        {
            return;
        }

        // A living popup is used again. When none can be made, the chat closes unasked.
        _exitPopup = _exitPopup.Alive() ?? MakePopup();
        if (_exitPopup == null)
        {
            Close();
        }
        else
        {
            _exitPopup.Show(Close);
        }
    }

    public void Close()
    {
        if (!_open)
        {
            return;
        }

        _exitPopup.Alive()?.Hide();
        _micPopup.Alive()?.Hide();
        StopRoutine(_opening);
        FinishLoading();
        // TakeReply looks at this flag after decoding its audio; finding the chat closed, it
        // destroys the clip instead of speaking.
        _open = false;
        ClearConversation();
        _voiceInput.Alive()?.CancelRecording();
        chatBotButtonContent.Alive()?.OnChatClosed();
        GiveGameBack();
        chat_bot_environment.Alive()?.SetActive(false);

        // Raises Complete if a reply was still being spoken, so listeners hear of its end before
        // Closed is raised below.
        StopReplySpeech();
        StopGreeting();
        _avatar.Alive()?.SetRendering(false);
        _avatar.Alive()?.ReleaseVoiceClip();
        if (_panelFromUIManager)
        {
            AumiGameBridge.HideChatPanel();
        }

        // Checked after HideChatPanel, which may have hidden the panel: an inactive one is not
        // animated.
        if (_panel.Alive() is { Owner.ActiveSelf: true } panel)
        {
            panel.AnimateClose();
        }

        Singleton.Of<VXSDKAdsManager>()?.ShowBanner(AdPlacement.Home);
        chatBotUIHandler.Alive()?.StopTimerCoroutine();
        chatBotUIHandler.Alive()?.HideCoolDownScreen();
        SendEventWhenClose();
        Session.State<Listeners>().Closed?.Invoke();
        // Comes before the next line overwrites the field, which is the handle to the earlier
        // routine.
        CancelPendingRelease();
        _releaseAfterClose = StartRoutine(ReleaseChatMemoryAfterClose());
    }

    private ChatBotExitPopup? MakePopup() => exitPopupPrefab.Make(Placement)?.Get<ChatBotExitPopup>();

    private void SendEventWhenClose() => ChatReports.Closed(openTime);

    /// <summary>The files go last: clearing the store saves it.</summary>
    private void ClearConversation()
    {
        _store.Clear();
        AumiChatHistory.DeleteStore(HistoryFile);
        _history.Clear();
        // Lets SeedMemory fill the memory from the store again at its next call.
        _memorySeeded = false;
        _panel.Alive()?.LoadHistory(_store.All);
    }
}
