/*
 * Decides whether the companion can be talked to and keeps the count of messages left. OnWake
 * settles the config first; IsChatBotUnlocked and SetupScreenOnOpen turn away while it is null.
 * OnFirstFrame then hands the bridge functions that read the live count, the chapter and the story
 * so far. At an open, SetupScreenOnOpen loads the count from the save, and RemoveMessage lowers it
 * by one. StoreCount writes memory and save together, so that the two agree.
 */
using System.Text.Json;
using Game.Base.Saves;
using Game.DayPlay.Runner;
using Game.Shell;
using Game.Shell.RemoteConfig;

namespace Game.Companion.Gate;

/// <summary>The gate between the game and the chat: whether the companion is on and unlocked, and how many messages are left.</summary>
public sealed partial class ChatBotUIHandler : Component
{
    public required AumiChatManager aumiChatManager;
    public ContentRef<SceneObject> loadingScreenTemplate = new();

    /// <summary>What is stored when there is no count yet. The very first open puts the first allotment here.</summary>
    public int messageCount;

    private ChatBotLoadingScreen? _loadingScreen;

    public static Rurav SelectedRurav => RuravPlayerPrefs.SelectedRurav;

    public static int CurrentDay => RuravPlayerPrefs.CurrentDay;

    /// <summary>None when the remote value can't be read: she is then never offered.</summary>
    public ChatBotConfig? GetChatBotConfig { get; private set; }

    /// <summary>What the remote value says; false while the defaults are in use.</summary>
    public bool isChatBotEnable { get; private set; }

    public int remainCount { get; private set; }

    /// <summary>Made on first use.</summary>
    public ChatBotLoadingScreen? chatBotLoadingScreen =>
        _loadingScreen = _loadingScreen.Alive() ?? loadingScreenTemplate.Make(aumiChatManager.Placement)?.Get<ChatBotLoadingScreen>();

    /// <summary>What happened on the last three days before today, a line each.</summary>
    public static string RuravSoFar()
    {
        if (LevelManager.Instance is not { } runner)
        {
            return "";
        }

        // Today is left out, and days past the last level are cut off. On day 6 with 30 levels,
        // last is 5 and the loop covers 3, 4 and 5; on day 1, last is 0 and the result is empty.
        var last = Math.Min(CurrentDay - 1, runner.levels_SO.GetTotalLevelsCount());
        var lines = new List<string>();
        for (var day = Math.Max(last - 2, 1); day <= last; day++)
        {
            // Days count from 1, descriptions from 0. Both a written-out backslash-n and real line
            // breaks become spaces, since each day must stay on one line.
            var text = runner.GetLocalizeDescription(day - 1).Replace("\\n", " ", StringComparison.Ordinal).ReplaceLineEndings(" ").Trim();
            if (text is not "")
            {
                lines.Add(Invariant($"Day {day}: {text}"));
            }
        }

        return string.Join('\n', lines);
    }

    public bool IsChatBotConfigFetched() => GetChatBotConfig is not null;

    /// <summary>
    /// Asking can also unlock: the first call on or after the unlock day stores the flag, and from
    /// then on the flag decides, even if CurrentDay falls again.
    /// </summary>
    public bool IsChatBotUnlocked()
    {
        if (GetChatBotConfig is not { } config)
        {
            return false;
        }

        // The day limit applies just to the config's rurav. With another one selected the answer
        // is true, and nothing is stored.
        if (SelectedRurav != config.rurav || PlayerPrefsTracked.GetInt(ChatKeys.Unlocked) == 1)
        {
            return true;
        }

        if (CurrentDay < config.ChatBot_UnlockAt)
        {
            return false;
        }

        UnlockChatBot(config.rurav, CurrentDay);
        EngineLog.Info(Invariant($"[ChatBot] Unlocked: on day {CurrentDay} (unlock day {config.ChatBot_UnlockAt})."));
        return true;
    }

    public void UnlockChatBot(Rurav rurav, int currentDay)
    {
        if (GetChatBotConfig is { } config && rurav == config.rurav && currentDay >= config.ChatBot_UnlockAt)
        {
            PlayerPrefsTracked.SetInt(ChatKeys.Unlocked, 1);
        }
    }

    public void OpenChat() => aumiChatManager.DebugChatOpen();

    /// <summary>Reads the count anew at every open, so a restored cloud save needs no notice.</summary>
    public void SetupScreenOnOpen()
    {
        if (GetChatBotConfig is not { } config)
        {
            return;
        }

        // The first open sets the fallback to the first allotment before the read below. A count
        // already in the save wins over it.
        if (!PlayerPrefsTracked.HasKey(ChatKeys.OpenedOnce))
        {
            PlayerPrefsTracked.SetInt(ChatKeys.OpenedOnce, 1);
            messageCount = config.ChatBot_FirstMessage_Lot;
        }

        StoreCount(PlayerPrefsTracked.GetInt(ChatKeys.MessageCount, messageCount));
        ShowCoolDownScreen();
        AumiGameBridge.GrantMessages(messageCount);
        aumiChatManager.RefreshQuota();
    }

    /// <summary>
    /// All or nothing: with 2 left, an amount of 3 logs a warning and leaves 2.
    /// </summary>
    public void ConsumeMessage(int amount)
    {
        if (remainCount >= amount)
        {
            StoreCount(Math.Max(0, remainCount - amount));
        }
        else
        {
            EngineLog.Warning(Invariant($"Message Count - {remainCount}"));
        }
    }

    public void RemoveMessage()
    {
        ConsumeMessage(1);
        aumiChatManager.RefreshQuota();
    }

    /// <summary>The next open is the first again.</summary>
    public void DeleteChatBotCountDownKey()
    {
        PlayerPrefsTracked.DeleteKey(ChatKeys.MessageCount);
        PlayerPrefsTracked.DeleteKey(ChatKeys.OpenedOnce);
        StoredCoolDown.Delete();
    }

    protected override void OnWake()
    {
        // Without a remote value the defaults serve as config, so the unlock check still works,
        // but isChatBotEnable stays false and the object stays active.
        if (App.GetInstance()?.FindController<RemoteConfigController>() is not { } remote || !remote.HasConfig(ChatBotConfig.RemoteKey))
        {
            GetChatBotConfig = ChatBotConfig.CreateDefaultConfig();
            return;
        }

        try
        {
            // If this throws, GetChatBotConfig stays null, which differs from disabled: the object
            // stays active, yet the unlock check answers false.
            GetChatBotConfig = Json.Read<ChatBotConfig>(remote.GetConfig(ChatBotConfig.RemoteKey));
        }
        catch (JsonException failure)
        {
            EngineLog.Warning($"[ChatBot] {ChatBotConfig.RemoteKey} can't be read: {failure.Message}");
        }

        isChatBotEnable = GetChatBotConfig is { ChatBot_Enable: true };
        if (GetChatBotConfig is { ChatBot_Enable: false })
        {
            Owner.SetActive(false);
        }
    }

    protected override void OnFirstFrame()
    {
        EngineLog.Info("Chat bot Handler START");
        AumiGameBridge.MessagesRemainingProvider = () => remainCount;
        AumiGameBridge.CurrentChapterProvider = static () => Math.Max(1, CurrentDay);
        AumiGameBridge.RuravSoFarProvider = RuravSoFar;
        AumiGameBridge.OutOfMessagesHandler = ShowCoolDownScreen;
        AumiChatManager.MessageResponseComplete += MessageResponseComplete;
        EngineLog.Info("Chat bot Handler END");
    }

    /// <summary>
    /// The event is static and would otherwise go on holding and calling this handler after its
    /// end.
    /// </summary>
    protected override void OnDestroyed() => AumiChatManager.MessageResponseComplete -= MessageResponseComplete;

    private void StoreCount(int count)
    {
        remainCount = count;
        PlayerPrefsTracked.SetInt(ChatKeys.MessageCount, count);
    }
}
