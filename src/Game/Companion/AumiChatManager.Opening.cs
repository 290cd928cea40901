/*
 * Takes the player from a button press or a direct call into an open chat. An opening sequence,
 * run by BeginOpening, prepares the environment and the avatar, waits, and calls OpenAumiChat,
 * which makes the manager if there is none and runs Open. Open starts the chat itself: it takes
 * over the game, gets a panel, wires it, and fills it with history, status and any turn still in
 * flight. TakeOverGame and GiveGameBack are a pair over the pause, the time scale and the sound
 * groups, so a take-over needs its give-back even when no panel can be had.
 */
using System.Collections;
using System.Globalization;
using Game.Accounts;
using Game.Base.Back;
using Game.Base.Sound;
using Game.Companion.Gate;
using Game.Companion.Panel;
using Game.Economy.Ads;

namespace Game.Companion;

// The ways into the chat. The home button is also an AumiChatOpenButton, so its sequence runs beside a chat that is open already.
public sealed partial class AumiChatManager
{
    private const string ChatSounds = "ChatBotVolume";
    private const string Music = "MusicVolume";
    private const float AvatarSeconds = 5f;
    private const float SettleSeconds = 1.1f;

    private bool _open;
    private bool _pausedGame;
    private bool _panelFromUIManager;
    /// <summary>
    /// GiveGameBack puts the clock back to this; the chat sets the scale to 1, so that scaled time
    /// runs at normal speed meanwhile.
    /// </summary>
    private float _savedTimeScale = 1f;
    private DateTime openTime;
    /// <summary>
    /// The panel whose events already lead here. Without this check in Wire, reopening the same
    /// panel would subscribe again and handle each message twice.
    /// </summary>
    private AumiChatPanel? _wiredPanel;
    private Routine? _opening;

    /// <summary>Set while the home button's sequence runs.</summary>
    private ChatBotLoadingScreen? _loading;

    public static void OpenAumiChat()
    {
        if (Instance is null)
        {
            // OnWake registers the new manager as the singleton, which is why Instance is read
            // again below.
            Scenes.KeepAcrossScenes(new SceneObject(nameof(AumiChatManager)).Add<AumiChatManager>().Owner);
        }

        Instance?.Open();
    }

    /// <summary>The opening sequence without its bar, cloud save and event.</summary>
    public void DebugChatOpen() => BeginOpening(DebugOnClickOpenChat());

    public void Open()
    {
        if (_open)
        {
            return;
        }

        _open = true;
        TakeOverGame();
        _panelFromUIManager = AumiGameBridge.HasChatPanelProvider;
        // A panel hook set by the game wins. Otherwise the manager reuses its own living panel,
        // and creates one only when that is gone.
        _panel = _panelFromUIManager ? AumiGameBridge.ShowChatPanel() : _panel.Alive() ?? AumiChatPanel.Create(Placement);
        if (_panel.Alive() is not { } panel)
        {
            // Undoes the take-over, so the game isn't left paused with its music muted, and a
            // later Open can try again.
            _open = false;
            GiveGameBack();
            return;
        }

        Wire(panel);
        _sentThisOpen = _inFlight;
        openTime = GameClock.DeviceLocal;
        var now = new DateTimeOffset(GameClock.DeviceUtc).ToUnixTimeSeconds();
        Preferences.SetString(ChatKeys.LastOpen, now.ToString(CultureInfo.InvariantCulture));
        Preferences.Flush();

        // A release scheduled by the last close would otherwise destroy the avatar that SetUP is
        // about to reuse.
        CancelPendingRelease();
        ShowEnvironment();
        var avatar = SetUP();
        ApplyVoicePreference();
        avatar.SetRendering(true);

        panel.Owner.SetActive(true);
        panel.LoadHistory(_store.All);
        panel.AnimateOpen();
        SeedMemory();
        BackButtonManager.Instance?.Register(RequestClose);
        panel.SetReply("");
        var waking = ChatTexts.Localized("chatbot_waking_up", "{0} is waking up…", AumiChatConfig.CharacterName);
        panel.SetStatus(avatar.IsReady ? "" : waking);
        // A question from before this open still waits for its answer, so it is shown again with
        // the typing sign.
        if (_inFlight)
        {
            panel.ShowUserMessage(_askedMessage);
            panel.ShowTyping();
        }

        RefreshQuota();
        OfferChips();
        _wireAvatar = StartRoutine(WireAvatar(panel));
        chatBotUIHandler.Alive()?.SetupScreenOnOpen();
    }

    private static void SaveProgressBeforeChat()
    {
        Preferences.Flush();
        // A push that throws is only logged, so the chat opens even without its cloud save.
        try
        {
            PlayFabAuthManager.Instance?.PushAllGameDataToPlayFab_Perfectly();
        }
        catch (Exception failure) when (failure is not OutOfMemoryException)
        {
            EngineLog.Warning("[AumiChat] cloud save before the chat failed: " + failure.Message);
        }
    }

    private static void SetChatAudible(bool isAudible)
    {
        SoundManager.Instance?.UnmuteGroup(isAudible ? ChatSounds : Music);
        SoundManager.Instance?.MuteGroup(isAudible ? Music : ChatSounds);
    }

    private void BeginOpening(IEnumerator sequence)
    {
        // Matches null as well as a finished routine: the first press starts a sequence, and a
        // press during a run is dropped.
        if (_opening is not { IsDone: false })
        {
            _opening = StartRoutine(sequence);
        }
    }

    /// <summary>
    /// The two fixed waits add up to 5 + 1.1 = 6.1 seconds. The bar follows planned steps and
    /// doesn't measure how far the avatar has loaded.
    /// </summary>
    private IEnumerator OnClickOpenChat()
    {
        VXSDKAdsManager.instance.HideBanner();
        SetChatAudible(true);
        _loading = chatBotUIHandler.Alive()?.chatBotLoadingScreen;
        _loading.Alive()?.ResetFill();
        _loading.Alive()?.SetActive(true);
        _loading.Alive()?.GiveWay(_open && _avatar.Alive() is { IsReady: true });
        _loading.Alive()?.FillImageTo(0.1f, 0.5f);
        CancelPendingRelease();
        yield return null;

        // Releasing also collects the garbage.
        SaveProgressBeforeChat();
        yield return Packaged.ReleaseUnused();

        _loading.Alive()?.FillImageTo(0.2f, 0.5f);
        ShowEnvironment();
        _loading.Alive()?.FillImageTo(0.3f, 0.5f);
        yield return null;

        _loading.Alive()?.FillImageTo(0.4f, 0.5f);
        yield return null;

        // Loading starts here so that the wait below gives it a head start. Open calls SetUP again
        // and gets the same avatar while it lives.
        SetUP();
        _loading.Alive()?.FillImageTo(0.8f, AvatarSeconds);
        yield return Wait.Seconds(AvatarSeconds);

        OpenAumiChat();
        _loading.Alive()?.FillImageTo(1f, 1f);
        yield return Wait.Seconds(SettleSeconds);

        FinishLoading();
    }

    private IEnumerator DebugOnClickOpenChat()
    {
        CancelPendingRelease();
        yield return null;

        ShowEnvironment();
        yield return null;
        yield return null;

        SetUP();
        yield return Wait.Seconds(AvatarSeconds);

        OpenAumiChat();
        yield return Wait.Seconds(SettleSeconds);
    }

    /// <summary>Also when the chat is closed early, so that no close is reported without its open.</summary>
    private void FinishLoading()
    {
        // The field also marks an open that is still to be reported: clearing it makes a second
        // call do nothing, so one sequence sends one event.
        if (_loading != null)
        {
            _loading.SetActive(false);
            _loading = null;
            SendEventWhenOpen();
        }
    }

    private void SendEventWhenOpen() => ChatReports.Opened(openTime, ChatKeys.Raise(ChatKeys.OpenCount, 1));

    /// <summary>Her sound is switched on here, whatever opened the chat: every close switches it off.</summary>
    private void TakeOverGame()
    {
        AumiGameBridge.PauseGame();
        _pausedGame = true;
        _savedTimeScale = GameClock.Scale;
        GameClock.Scale = 1f;
        SetChatAudible(true);
    }

    private void GiveGameBack()
    {
        BackButtonManager.Instance?.UnRegister(RequestClose);
        // The resume hook runs only after a pause made here, which keeps the two hooks paired.
        if (_pausedGame)
        {
            AumiGameBridge.ResumeGame();
            _pausedGame = false;
        }

        GameClock.Scale = _savedTimeScale;
        SetChatAudible(false);
    }

    private void Wire(AumiChatPanel panel)
    {
        if (panel == _wiredPanel)
        {
            return;
        }

        _wiredPanel = panel;
        PrepareMicrophone();
        panel.OnSend += message => StartRoutine(HandleMessage(message));
        panel.OnClose += RequestClose;
        panel.OnHistoryToggle += () => panel.ToggleHistory(_store.All);
        panel.OnMicToggle += ToggleMic;
        panel.OnSpeakerToggle += SetVoiceEnabled;
    }
}
