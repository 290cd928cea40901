/*
 * Carries the chat's requests to the game through delegates that the game assigns to the provider
 * properties. The methods invoke a delegate if there is one and otherwise return a default or do
 * nothing. The delegates live in a Hooks object held by the session, so they last as long as that
 * state does. An exception from a hook reaches the caller, except in GetRuravSoFar. The time of
 * day and the player id need no hook: they come from the device clock and the preferences.
 */
using Game.Companion.Panel;

namespace Game.Companion;

/// <summary>The chat's way to the game: hooks that the game fills in, and operations that answer neutrally while a hook is unset.</summary>
public static class AumiGameBridge
{
    public const string PlayerIdKey = "aumi_chat_player_id";

    public static Func<int>? CurrentChapterProvider { get => Set.Chapter; set => Set.Chapter = value; }

    public static Func<string?>? RuravSoFarProvider { get => Set.SoFar; set => Set.SoFar = value; }

    public static Func<(int Bond, int Trust, int Courage)>? StatsProvider { get => Set.Stats; set => Set.Stats = value; }

    public static Func<int>? MessagesRemainingProvider { get => Set.Remaining; set => Set.Remaining = value; }

    public static Func<string, bool>? TryConsumeMessageProvider { get => Set.TryConsume; set => Set.TryConsume = value; }

    public static Action<int>? GrantMessagesProvider { get => Set.Grant; set => Set.Grant = value; }

    public static Action? OutOfMessagesHandler { get => Set.OutOfMessages; set => Set.OutOfMessages = value; }

    public static Action? PauseGameProvider { get => Set.Pause; set => Set.Pause = value; }

    public static Action? ResumeGameProvider { get => Set.Resume; set => Set.Resume = value; }

    public static Action? DuckMusicProvider { get => Set.Duck; set => Set.Duck = value; }

    public static Action? UnduckMusicProvider { get => Set.Unduck; set => Set.Unduck = value; }

    public static Func<AumiChatPanel?>? ShowChatPanelProvider { get => Set.ShowPanel; set => Set.ShowPanel = value; }

    public static Action? HideChatPanelProvider { get => Set.HidePanel; set => Set.HidePanel = value; }

    public static Func<string?>? LocalAvatarPathProvider { get => Set.AvatarPath; set => Set.AvatarPath = value; }

    /// <summary>
    /// Tells a real limit from the int.MaxValue that MessagesRemaining returns without a hook.
    /// </summary>
    public static bool HasQuotaProvider => Set.Remaining is not null;

    /// <summary>
    /// Open asks this first, because a null from ShowChatPanel doesn't tell a missing hook from one
    /// that had no panel to give.
    /// </summary>
    public static bool HasChatPanelProvider => Set.ShowPanel is not null;

    /// <summary>
    /// Looked up on each access, so the static properties hold no state of their own.
    /// </summary>
    private static Hooks Set => Session.State<Hooks>();

    /// <summary>
    /// The limits apply to the hook's chapter and to TestDay alike. With a MaxChapter of 10, for
    /// example, 12 becomes 10 and 0 becomes 1. Max runs last, so the result is never below 1.
    /// </summary>
    public static int GetCurrentChapter() =>
        Math.Max(1, Math.Min(Set.Chapter?.Invoke() ?? AumiChatConfig.TestDay, AumiChatConfig.MaxChapter));

    /// <summary>The summary only colours her answers, so a message goes out without it rather than not at all.</summary>
    public static string GetRuravSoFar()
    {
        try
        {
            return Set.SoFar?.Invoke() ?? "";
        }
        catch (Exception failure) when (failure is not OutOfMemoryException)
        {
            return "";
        }
    }

    /// <summary>
    /// Without a hook all three values are 0.
    /// </summary>
    public static (int Bond, int Trust, int Courage) GetStats() => Set.Stats?.Invoke() ?? default;

    /// <summary>
    /// A negative count from the hook reads as 0, so callers needn't handle one.
    /// </summary>
    public static int MessagesRemaining() => Math.Max(0, Set.Remaining?.Invoke() ?? int.MaxValue);

    /// <summary>
    /// Without a hook each message is allowed; with one, its answer decides.
    /// </summary>
    public static bool TryConsumeMessage(string message) => Set.TryConsume?.Invoke(message) ?? true;

    public static void GrantMessages(int count) => Set.Grant?.Invoke(count);

    public static void ShowOutOfMessages() => Set.OutOfMessages?.Invoke();

    public static void PauseGame() => Set.Pause?.Invoke();

    public static void ResumeGame() => Set.Resume?.Invoke();

    public static void DuckMusic() => Set.Duck?.Invoke();

    public static void UnduckMusic() => Set.Unduck?.Invoke();

    public static AumiChatPanel? ShowChatPanel() => Set.ShowPanel?.Invoke();

    public static void HideChatPanel() => Set.HidePanel?.Invoke();

    public static string LocalAvatarPath() => Set.AvatarPath?.Invoke() ?? "";

    /// <summary>
    /// Only the hour counts: 11:59 is still morning and 12:00 is afternoon. The last case wraps
    /// around midnight, from 21:00 to 4:59.
    /// </summary>
    public static string TimeOfDay() => GameClock.DeviceLocal.Hour switch
    {
        >= 5 and <= 11 => "morning",
        >= 12 and <= 16 => "afternoon",
        >= 17 and <= 20 => "evening",
        _ => "night",
    };

    /// <summary>It belongs to the installation, and is no part of the cloud save.</summary>
    public static string GetPlayerId()
    {
        // The first call makes an id of 32 hex digits without dashes and flushes it at once, so
        // that it isn't lost if the game ends abruptly. Later calls read the same id back.
        if (Preferences.GetString(PlayerIdKey) is "")
        {
            Preferences.SetString(PlayerIdKey, Guid.NewGuid().ToString("N"));
            Preferences.Flush();
        }

        return Preferences.GetString(PlayerIdKey);
    }

    private sealed class Hooks
    {
        public Func<int>? Chapter;
        public Func<string?>? SoFar;
        public Func<(int, int, int)>? Stats;
        public Func<int>? Remaining;
        public Func<string, bool>? TryConsume;
        public Action<int>? Grant;
        public Action? OutOfMessages;
        public Action? Pause;
        public Action? Resume;
        public Action? Duck;
        public Action? Unduck;
        public Func<AumiChatPanel?>? ShowPanel;
        public Action? HidePanel;
        public Func<string?>? AvatarPath;
    }
}
