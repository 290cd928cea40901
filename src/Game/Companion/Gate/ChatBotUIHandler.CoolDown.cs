/*
 * Runs the wait from its start to the refill. CheckAndStartTimer takes up the stored end or stores
 * a new one, StartCountdown prepares the screen and the routine, and CountDown writes the time
 * left until EndCoolDown gives out messages. The stored end is what counts: stopping the routine
 * doesn't touch it, so a later call goes on from there. A skip token goes straight to EndCoolDown,
 * while a video moves the stored end and checks again.
 */
using System.Collections;
using Game.Base.Clock;

namespace Game.Companion.Gate;

// The wait for new messages. Its end is stored and counts by the trusted clock; the countdown runs only while the chat is open.
public sealed partial class ChatBotUIHandler
{
    public ContentRef<SceneObject> chatBotCoolDownScreen = new();

    private ChatBotCoolDownScreen? chatBotCoolDownScreen_instance;
    private DateTime endTime;
    private Routine? timerCoroutine;

    public static DateTime Now => CooldownClock.UtcNow;

    /// <summary>
    /// Hours aren't wrapped into days: 26 hours and 5 minutes give "26:05:00".
    /// </summary>
    public static string CountdownText(TimeSpan left) => Invariant($"{(int)left.TotalHours:D2}:{left.Minutes:D2}:{left.Seconds:D2}");

    /// <summary>The wait begins when her last answer is over. Its screen shows only when the player wants more.</summary>
    public void MessageResponseComplete()
    {
        if (remainCount <= 0 && GetChatBotConfig is { } config)
        {
            EngineLog.Info("Show cool down timer");
            ChatReports.CoolDownStarted();
            CheckAndStartTimer(config.ChatBot_CoolDownTime, show: false);
        }
    }

    public void ShowCoolDownScreen()
    {
        if (remainCount <= 0 && GetChatBotConfig is { } config)
        {
            CheckAndStartTimer(config.ChatBot_CoolDownTime, show: true);
        }
    }

    public void HideCoolDownScreen() => chatBotCoolDownScreen_instance.Alive()?.SetActive(false);

    public void UsedSkipToken() => EndCoolDown();

    public void ApplyRewardedVideoResult(int minutes)
    {
        if (StoredCoolDown.Load() is { } end)
        {
            // The floor of 1 keeps the ticks valid, as DateTime throws on negative ones. The 0
            // minutes passed next have no effect while an end is stored. With 8 minutes left and
            // 10 taken off, the end is past and a trusted clock refills at once.
            StoredCoolDown.Save(new DateTime(Math.Max(1, end.Ticks - (minutes * TimeSpan.TicksPerMinute)), DateTimeKind.Utc));
            CheckAndStartTimer(0, show: true);
        }
    }

    /// <summary>Goes on with the stored cool-down, or begins one of that many minutes.</summary>
    public void CheckAndStartTimer(int minutes, bool show)
    {
        CooldownClock.Sync();
        var stored = StoredCoolDown.Load();
        endTime = stored ?? Now.AddMinutes(minutes);
        if (stored is null)
        {
            StoredCoolDown.Save(endTime);
        }
        else if (CooldownClock.IsTrusted && Now >= endTime)
        {
            EndCoolDown();
            return;
        }

        StartCountdown(show);
    }

    public void StopTimerCoroutine()
    {
        StopRoutine(timerCoroutine);
        timerCoroutine = null;
    }

    protected override void OnDisabled()
    {
        EngineLog.Info("Timer Stop");
        StopTimerCoroutine();
    }

    protected override void OnQuitting() => StopTimerCoroutine();

    private void StartCountdown(bool show)
    {
        // The old routine stops first, so that two never count side by side. With no open chat
        // nothing is started, but the end is already stored.
        StopTimerCoroutine();
        if (!AumiChatManager.IsChatOpen || !IsLive || aumiChatManager.GetAumiChatPanel.Alive() is not { } panel)
        {
            return;
        }

        // The screen is made once, under the chat panel, and used again while it lives.
        if (chatBotCoolDownScreen_instance == null && chatBotCoolDownScreen.HasKey)
        {
            var template = Assets.Require<SceneObject>(chatBotCoolDownScreen.Address);
            chatBotCoolDownScreen_instance = Things.Clone(template.Require<ChatBotCoolDownScreen>(), panel.Placement);
            chatBotCoolDownScreen_instance.Name = template.Name;
            chatBotCoolDownScreen_instance.chatBotUIHandler = this;
        }

        if (show)
        {
            chatBotCoolDownScreen_instance.Alive()?.SetActive(true);
        }

        timerCoroutine = StartRoutine(CountDown());
    }

    private IEnumerator CountDown()
    {
        while (Now < endTime || !CooldownClock.IsTrusted)
        {
            var left = endTime - Now;
            // The end is past but the clock isn't trusted yet: another sync is requested each
            // second while the text stays at 00:00:00.
            if (left <= TimeSpan.Zero)
            {
                CooldownClock.Sync();
                left = TimeSpan.Zero;
            }

            chatBotCoolDownScreen_instance.Alive()?.UpdateText(CountdownText(left));
            // The time left is worked out anew from Now in each round, so late wake-ups don't add
            // up.
            yield return Wait.RealSeconds(1);
        }

        EndCoolDown();
    }

    /// <summary>
    /// Every way out of the wait ends here. Without a config the refill is 0 messages. The stored
    /// end must be deleted, or the next wait would find it past and end at once. The report reads
    /// remainCount, so it comes after StoreCount.
    /// </summary>
    private void EndCoolDown()
    {
        StopTimerCoroutine();
        StoreCount(GetChatBotConfig?.ChatBot_SecondMessage_Lot ?? 0);
        StoredCoolDown.Delete();
        HideCoolDownScreen();
        aumiChatManager.RefreshQuota();
        ChatReports.Refilled(remainCount);
    }
}
