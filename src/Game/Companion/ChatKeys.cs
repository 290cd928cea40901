namespace Game.Companion;

/// <summary>The chat's saved keys.</summary>
public static class ChatKeys
{
    // These go into the cloud save.
    public const string Unlocked = "rivir_chat_bot_unlocked";
    public const string OpenedOnce = "is_chat_bot_first_time_open";
    public const string MessageCount = "chat_bot_message_count";
    public const string CoolDownEnd = "chat_bot_cool_down_end_utc";
    public const string OlderCoolDownEnd = "chat_bot_cool_down_timer";

    // These stay on the device.
    public const string SkipCount = "rivir_chat_bot_bing_pass_use";
    public const string OpenCount = "rivir_chat_bot_screen_open_count";
    public const string LastOpen = "aumi_last_open";

    /// <summary>Adds to a count of the device and returns the sum.</summary>
    internal static int Raise(string key, int amount)
    {
        Preferences.SetInt(key, Preferences.GetInt(key) + amount);
        return Preferences.GetInt(key);
    }
}
