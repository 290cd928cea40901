using Game.Base.Saves;

namespace Game.Companion.Gate;

/// <summary>The companion's remote value. A member that it leaves out is 0 or false, and so switches her off.</summary>
public sealed class ChatBotConfig
{
    public const string RemoteKey = "rivir_chat_bot_config";

    /// <summary>The day from which she is there in <see cref="rurav"/>. In every other story she is there at once.</summary>
    public int ChatBot_UnlockAt;

    public int ChatBot_FirstMessage_Lot;

    /// <summary>Messages after each cool-down.</summary>
    public int ChatBot_SecondMessage_Lot;

    public bool ChatBot_Enable;

    /// <summary>Minutes.</summary>
    public int ChatBot_CoolDownTime;

    public Rurav rurav;

    /// <summary>Skip tokens that end a cool-down.</summary>
    public int bingAmount_Skip_Cooldown_Timer;

    /// <summary>Minutes that a video takes off.</summary>
    public int reduced_CoolDownTime_ByRV;

    public static ChatBotConfig CreateDefaultConfig() => new()
    {
        ChatBot_UnlockAt = 7,
        ChatBot_FirstMessage_Lot = 20,
        ChatBot_SecondMessage_Lot = 10,
        ChatBot_Enable = true,
        ChatBot_CoolDownTime = 30,
        rurav = Rurav.Marvane,
        bingAmount_Skip_Cooldown_Timer = 1,
        reduced_CoolDownTime_ByRV = 10,
    };
}
