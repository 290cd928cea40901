/*
 * Shows how long the player must wait and offers a skip token or a video against it. The gate
 * creates the screen, sets itself as chatBotUIHandler and sends the countdown text; no time is
 * kept here. A token ends the cool-down through the gate, a video takes minutes off it, and
 * closing only hides the screen. Buttons are wired once on waking, while texts, token balance and
 * the Back handler are renewed each time the screen is enabled.
 */
using Game.Base.Back;
using Game.DayPlay.Stats;
using Game.Economy.Ads;

namespace Game.Companion.Gate;

/// <summary>Out of messages: the countdown and the two ways to shorten it. Its template is inactive; the gate shows it.</summary>
public sealed class ChatBotCoolDownScreen : Component
{
    public const string VideoPlacement = "chat_bot_cooldown_screen_reduce_time_rv";

    private const string Card = "BGContent/EventTitle";
    private const float TitleWidth = 640f;

    public required Label countDownText;
    public required Button skipTokenButton;
    public required Button rv_skip_Button;
    public required Button closeButton;
    public required Label priceText;
    public required Label balanceText;

    [NotAuthored]
    public ChatBotUIHandler? chatBotUIHandler { get; set; }

    public DateTime GetRvStartTime { get; private set; }

    public DateTime GetRvEndTime { get; private set; }

    /// <summary>
    /// Without a gate, or while it has no config, the built-in defaults supply price and minutes,
    /// so callers needn't check for null.
    /// </summary>
    private ChatBotConfig Config => chatBotUIHandler.Alive()?.GetChatBotConfig ?? ChatBotConfig.CreateDefaultConfig();

    public void SetActive(bool active) => Owner.SetActive(active);

    public void UpdateText(string text) => countDownText.Text = text;

    /// <summary>The cool-down goes on.</summary>
    public void OnClickClose() => SetActive(false);

    public void OnClickSkipToken() => OnPlayWithZirivPass();

    public void OnClickRvButton() => OnRewardedVideoWatched();

    protected override void OnWake()
    {
        // Moves the close button's holder onto the card's background, its centre 55 units in from
        // the (1, 1) corner on both axes. If either is missing, the template's layout stays.
        if (closeButton.Rect.Parent.Alive() is { } holder && Placement.Find($"{Card}/BG") is { } background)
        {
            holder.Placement.SetParent(background);
            holder.Placement.MoveToFront();
            holder.AnchorMin = holder.AnchorMax = Vector2.One;
            holder.Pivot = new(0.5f);
            holder.AnchoredPosition = new(-55f);
            holder.Owner.SetActive(true);
        }

        Owner.AllInChildren<Button>(inactive: true).ForEach(ChatBotTapSound.AddTo);
        skipTokenButton.Click.Add(OnClickSkipToken);
        rv_skip_Button.Click.Add(OnClickRvButton);
        closeButton.Click.Add(OnClickClose);
    }

    protected override void OnEnabled()
    {
        ApplyTexts();
        skipTokenButton.Owner.SetActive(true);
        Focus.Selected = null;
        BackButtonManager.Instance?.Register(OnClickClose);
    }

    protected override void OnDisabled() => BackButtonManager.Instance?.UnRegister(OnClickClose);

    private void OnPlayWithZirivPass()
    {
        var price = Config.bingAmount_Skip_Cooldown_Timer;
        // Checked again at the press, because the button's state was worked out when the screen
        // was enabled and the balance may have changed since.
        if (Counters.Find(StatId.SkipTokens) is not { } tokens || tokens.currentValue < price)
        {
            return;
        }

        // The tokens are taken and saved before the cool-down ends. SkipCount rises by the price,
        // not by one, and shares its sum with the videos: one video and then a skip for 2 tokens
        // reports 3.
        tokens.UpdateUIElement(-price);
        tokens.SaveData();
        chatBotUIHandler.Alive()?.UsedSkipToken();
        ChatReports.Skipped(price, Config.ChatBot_SecondMessage_Lot, ChatKeys.Raise(ChatKeys.SkipCount, price));
    }

    /// <summary>
    /// The end time is written by the reward and also by the last callback; if both run, the later
    /// one stands.
    /// </summary>
    private void OnRewardedVideoWatched()
    {
        GetRvStartTime = ChatBotUIHandler.Now;
        VXSDKAdsManager.instance.ShowRewardAd(Reward, VideoPlacement, () => GetRvEndTime = ChatBotUIHandler.Now);
    }

    private void Reward()
    {
        GetRvEndTime = ChatBotUIHandler.Now;
        var minutes = Config.reduced_CoolDownTime_ByRV;
        ChatReports.Shortened(minutes, ChatKeys.Raise(ChatKeys.SkipCount, 1), Config.ChatBot_SecondMessage_Lot);
        chatBotUIHandler.Alive()?.ApplyRewardedVideoResult(minutes);
    }

    private void ApplyTexts()
    {
        var title = this.LabelAt($"{Card}/EventText");
        // Only narrows: a title 900 wide becomes 640, one of 500 keeps its width.
        title?.Rect.Size = title.Rect.Size with { X = Math.Min(title.Rect.Size.X, TitleWidth) };
        ChatTexts.Write(title, ChatTexts.Localized("chatbot_cooldown_title", "OUT OF MESSAGES"));
        ChatTexts.Write(
            this.LabelAt($"{Card}/TimerText/TimerText (1)"), ChatTexts.Localized("chatbot_cooldown_wait", "WAIT UNTIL MESSAGES REFILL"));
        ChatTexts.Write(
            this.LabelAt($"{Card}/InputButtons/RV_BTN/Rv_text"),
            ChatTexts.Localized("chatbot_cooldown_rv", "-{0} MIN", Config.reduced_CoolDownTime_ByRV));

        // A missing counter shows as 0 tokens. The button stays visible when the balance is below
        // the price, but can't be pressed.
        var tokens = Counters.Find(StatId.SkipTokens)?.currentValue ?? 0;
        priceText.Text = Invariant($"{Config.bingAmount_Skip_Cooldown_Timer}");
        ChatTexts.Write(balanceText, ChatTexts.Localized("chatbot_cooldown_tokens", "Your skip tokens: {0}", tokens));
        skipTokenButton.Interactable = tokens >= Config.bingAmount_Skip_Cooldown_Timer;
    }
}
