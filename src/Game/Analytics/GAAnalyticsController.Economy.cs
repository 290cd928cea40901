/*
 * Each method builds the parameters that belong to its own event and hands them to Log or
 * LogAndForward, which merge them with the general ones. LogAndForward also raises OnEventCall, so
 * choosing between the two decides whether listeners hear of the event. The private builders at
 * the end keep the keys alike across events of one family. Only the cooldown reset goes out bare,
 * with its day in the event name.
 */
namespace Game.Analytics;

// Outfits, ads, the wait between days, and daily rewards.
public sealed partial class GAAnalyticsController
{
    /// <param name="currencyType">"gems", or "rv" with an amount of 0.</param>
    public void OutfitPurchased_FirebaseEvent(string ruravName, int day, int outfitId, string currencyType, int amount) =>
        LogAndForward("outfit_purchased", new()
        {
            ["outfit_id"] = Invariant($"outfit_{outfitId:000}"),
            ["currency_type"] = currencyType,
            ["amount"] = amount,
        });

    public void ShowISEvent(string ruravName, int day, string placement) =>
        LogAndForward("interstitials_shown", new() { ["placement"] = placement });

    public void ShowRVEvent(string ruravName, int day, string placement, string? sessionId, int shownCount) =>
        Log("rv_shown", Video(placement, sessionId, "rv_count", shownCount));

    public void RVCompleted_FirebaseEvent(string ruravName, int day, string placement, string? sessionId, int videosLeft) =>
        LogAndForward("rv_completed", Video(placement, sessionId, "rv_left", videosLeft));

    public void RvSessionStart_FirebaseEvent(string sessionId) => Log("rv_session_start", new() { ["rv_session_id"] = sessionId });

    /// <summary>
    /// rv_limit is 1 here and 0 in the reset event, so the two can be told apart by that value as
    /// well as by name.
    /// </summary>
    public void RvSessionLimitReached_FirebaseEvent(string sessionId) =>
        Log("rv_session_limit_reached", new() { ["rv_session_id"] = sessionId, ["rv_limit"] = 1 });

    public void RvSessionReset_FirebaseEvent(string sessionId, int purchased, int videosUsed) =>
        Log("rv_session_reset", new()
        {
            ["rv_session_id"] = sessionId,
            ["rv_limit"] = 0,
            ["purchased"] = purchased,
            ["rv_used"] = videosUsed,
        });

    public void CooldownShow_FirebaseEvent(string ruravName, int day, int cooldownIndex, int skipTokens, int gems, int minutes) =>
        LogAndForward("cooldown_show", new() { ["cooldown_index"] = Invariant($"{cooldownIndex}"), ["cooldown_duration_mins"] = minutes });

    /// <param name="amount">Reported only for the methods "token" and "gem".</param>
    public void CooldownActions_FirebaseEvent(string ruravName, int day, string method, int cooldownIndex, int amount)
    {
        // Lower case comes first because both the comparison below and the key built from the
        // method depend on it: "Gem" must match "gem".
        method = method.ToLowerInvariant();
        var own = Cooldown(cooldownIndex, method);
        if (method is "token" or "gem")
        {
            // The key follows the method: "token" gives "tokens_spent" and "gem" gives
            // "gems_spent". Any other method leaves the amount out, whatever was passed.
            own[method + "s_spent"] = amount;
        }

        LogAndForward("cooldown_action", own);
    }

    public void CooldownDismissed_FirebaseEvent(string ruravName, int day, int cooldownIndex, string method, int skipTokens, int gems) =>
        LogAndForward("cooldown_dismissed", Cooldown(cooldownIndex, method.ToLowerInvariant()));

    /// <summary>
    /// The day becomes part of the event name, without padding: day 3 is sent as "cooldown_reset3".
    /// No parameters are attached.
    /// </summary>
    public void OnCoolDownResetLevelStart(int day) =>
        LogBare(Invariant($"cooldown_reset{day}"), Invariant($"Firebase cooldown Reset event:{day}"));

    public void DailyRewardShowFirebaseEvent(int rewardDay) => Log("daily_reward_shown", RewardDay(rewardDay));

    public void DailyRewardClaimFirebaseEvent(int rewardDay) => LogAndForward("daily_reward_claimed", RewardDay(rewardDay));

    /// <summary>
    /// A null or empty session id drops the count together with the id, so a count is never
    /// reported without the session it belongs to. The caller picks the count's key, "rv_count" or
    /// "rv_left".
    /// </summary>
    private static EventParameters Video(string placement, string? sessionId, string countKey, int count) => string.IsNullOrEmpty(sessionId)
        ? new() { ["placement"] = placement }
        : new() { ["placement"] = placement, ["rv_session_id"] = sessionId, [countKey] = count };

    private static EventParameters Cooldown(int index, string method) =>
        new() { ["cooldown_index"] = Invariant($"{index}"), ["method"] = method };

    private static EventParameters RewardDay(int day) => new() { ["reward_day"] = Invariant($"day{day}") };
}
