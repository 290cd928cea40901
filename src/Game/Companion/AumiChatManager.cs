/*
 * Starts the chat feature once its gate allows it, and keeps the home button in step with the
 * game. CustomeStart waits for the config, then polls until the chat is unlocked and the home
 * screen is open, and only then provisions the avatar model and spawns the button. From frame to
 * frame, OnFrame updates the microphone lock and hides the button while a day is played. The
 * static events keep their subscribers in session state, so listeners can be added before a
 * manager exists.
 */
using System.Collections;
using Game.Companion.Avatar;
using Game.Companion.Gate;
using Game.Companion.Home;
using Game.Companion.Panel;
using Game.Shell;
using Game.Shell.Home;

namespace Game.Companion;

/// <summary>Runs the chat with the companion. This file: its start, and the button on the home screen.</summary>
public sealed partial class AumiChatManager : Component
{
    /// <summary>None: messages are not counted.</summary>
    public ChatBotUIHandler? chatBotUIHandler;

    public ContentRef<SceneObject> chat_bot_buttonObj_prefab = new();

    /// <summary>The button's parent where there is no game canvas. On that canvas, it marks the button's depth.</summary>
    public Placement? chat_bot_buttonHolder;

    private SceneObject? chat_bot_buttonObj;
    private ChatBotButtonContent? chatBotButtonContent;
    private ChatBotConfig? chatBotConfig;
    private AumiChatPanel? _panel;

    /// <summary>A turn is over for the player: her answer has been spoken to its end, was cut off, or never came.</summary>
    public static event Action? MessageResponseComplete
    {
        add => Session.State<Listeners>().Complete += value;
        remove => Session.State<Listeners>().Complete -= value;
    }

    /// <summary>What only a conversation needs can go.</summary>
    public static event Action? ChatClosed
    {
        add => Session.State<Listeners>().Closed += value;
        remove => Session.State<Listeners>().Closed -= value;
    }

    public static AumiChatManager? Instance => Singleton.Of<AumiChatManager>();

    public static bool IsChatOpen => Instance is { _open: true };

    /// <summary>None until the first open.</summary>
    public AumiChatPanel? GetAumiChatPanel => _panel;

    /// <summary>
    /// Null without a registry or a living home screen; both checks below then answer false.
    /// </summary>
    private static HomeScreenManager? Home => ScriptRegistry.Instance?.homeScreenManager.Alive();

    private static bool IsOnHomeScreen => Home is { homeScreenOpen: true };

    private static bool IsDayPlaying => Home is { isGamePlaying: true };

    public static string LocalizedText(string key, string fallback) => ChatTexts.Localized(key, fallback);

    public void SpawnChatButton()
    {
        // A config that hasn't arrived counts as disabled, and an existing button is not doubled.
        if (chatBotConfig is not { ChatBot_Enable: true } || chat_bot_buttonObj != null)
        {
            return;
        }

        var parent = Finder.FindActive("GAME_CANVAS")?.Placement ?? chat_bot_buttonHolder.Alive() ?? Placement;
        chat_bot_buttonObj = chat_bot_buttonObj_prefab.Make(parent);
        // The holder's index means something only among children of the same parent: a holder at
        // index 3 puts the button at 4, right after it.
        if (chat_bot_buttonHolder != null && chat_bot_buttonHolder.Parent == parent)
        {
            chat_bot_buttonObj.Alive()?.Placement.ChildIndex = chat_bot_buttonHolder.ChildIndex + 1;
        }

        chatBotButtonContent = chat_bot_buttonObj.Alive()?.Get<ChatBotButtonContent>();
        chatBotButtonContent.Alive()?.chatbot_button.Click.Add(() => BeginOpening(OnClickOpenChat()));
    }

    public void SetActiveChatbotButton(bool active) => chat_bot_buttonObj.Alive()?.SetActive(active);

    protected override void OnWake() => Singleton.Set(this);

    protected override void OnFirstFrame() => StartRoutine(CustomeStart());

    protected override void OnFrame()
    {
        _voiceInput.Alive()?.UpdateMicLock();
        // Equal values mean the button is in the wrong state: active during a day, or inactive
        // outside one. Comparing first avoids a SetActive call on frames where nothing changes.
        if (chat_bot_buttonObj != null && chat_bot_buttonObj.ActiveSelf == IsDayPlaying)
        {
            chat_bot_buttonObj.SetActive(!IsDayPlaying);
        }
    }

    protected override void OnDestroyed()
    {
        // The provisioner would otherwise go on calling a destroyed manager.
        RivirAvatarProvisioner.FreshModelReady -= OnFreshAvatarModel;
        // Destroyed in mid-chat, the manager must hand the game back here, or it would stay
        // paused.
        if (_open)
        {
            GiveGameBack();
        }
    }

    private IEnumerator CustomeStart()
    {
        if (chatBotUIHandler.Alive() is not { } gate)
        {
            yield break;
        }

        yield return Wait.Until(gate.IsChatBotConfigFetched);
        chatBotConfig = gate.GetChatBotConfig;
        if (chatBotConfig is not { ChatBot_Enable: true })
        {
            yield break;
        }

        var second = Wait.RealSeconds(1);
        // Checked once per real second, so a slowed or paused game clock doesn't hold up the
        // button.
        while (!gate.IsChatBotUnlocked() || !IsOnHomeScreen)
        {
            yield return second;
        }

        // Subscribed before provisioning begins, so that a model which is ready at once isn't
        // missed.
        RivirAvatarProvisioner.FreshModelReady += OnFreshAvatarModel;
        RivirAvatarProvisioner.Provision(this);
        SpawnChatButton();
    }

    private sealed class Listeners
    {
        public Action? Complete;
        public Action? Closed;
    }
}
