using Game.Analytics;
using Game.Base.Saves;
using Game.DayPlay.Stats;
using Game.Shell;
using Kestrum.Notifications;

namespace Game.Economy.Waits;

/// <summary>What the wait screen and its offer of a reminder tell analytics.</summary>
internal static class WaitReports
{
    public const string WaitScreen = "cooldown_screen";
    public const string ComingSoonScreen = "comingsoon_screen";

    private static GAAnalyticsController? Analytics => App.Current.GetController<GAAnalyticsController>();

    private static string Story => RuravPlayerPrefs.SelectedRurav.ToString().ToLowerInvariant();

    private static int Day => RuravPlayerPrefs.CurrentDay;

    /// <summary>The number of the day's wait in the table, from 1; 0 for a day without a wait.</summary>
    private static int Position =>
        App.Current.gameSO.SubscriptionDataInfo.premiumDayData.FindIndex(wait => wait.subscriptionDay == Day) + 1;

    private static int Tokens => Counters.Of(StatId.SkipTokens).currentValue;

    private static int Gems => Counters.Of(StatId.Gems).currentValue;

    public static void Reset(int day) => Analytics?.OnCoolDownResetLevelStart(day);

    /// <summary>Unlike the others, this event sends the day where they send the <see cref="Position"/>.</summary>
    public static void Shown(int minutes) => Analytics?.CooldownShow_FirebaseEvent(Story, Day, Day, Tokens, Gems, minutes);

    public static void Action(string method, int amount) => Analytics?.CooldownActions_FirebaseEvent(Story, Day, method, Position, amount);

    public static void Dismissed(string method) => Analytics?.CooldownDismissed_FirebaseEvent(Story, Day, Position, method, Tokens, Gems);

    public static void Skipped()
    {
        Action("skip_token", 1);
        Design(Invariant($"rurav:{App.Current.gameSO.RuravID}:skiptimerbyskiptoken:day{Day}"));
        Dismissed("token");
    }

    public static void Notification(string step, string screen = WaitScreen) => Design(Invariant($"notification:{step}:{screen}:day{Day}"));

    public static string NameOf(NTPermissionStates state) => state.ToString().ToLowerInvariant();

    public static void Design(string path) => Analytics?.TriggerNewDesignEvent(path);
}
