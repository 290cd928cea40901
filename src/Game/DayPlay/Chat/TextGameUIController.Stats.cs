/*
 * Shows and hides the stat counters and keeps the five stat names in the player's language. The
 * names start as English words and are replaced by ReadStatLabelsAsync, which runs on the first
 * frame and whenever the locale changes. GetLocalizeString returns whatever was read last, so it
 * never waits.
 */
using Game.Base.Saves;
using Game.DayPlay.Runner;
using Game.DayPlay.Stats;
using Game.Shell;

namespace Game.DayPlay.Chat;

// The stat bar as a whole, and the stats' names.
public sealed partial class TextGameUIController
{
    /// <summary>From this day of the main story on, money is no longer counted on the screen.</summary>
    public const int CashVisibleUntilDay = 23;

    public required VariableUIElement[] variableUIElements;
    public required LocalisedText diamond_localized;
    public required LocalisedText reputation_localized;
    public required LocalisedText power_localized;
    public required LocalisedText cash_localized;
    public required LocalisedText hp_localized;

    public string diamond_string { get; private set; } = "DIAMOND";

    public string reputation_string { get; private set; } = "REPUTATION";

    public string power_string { get; private set; } = "POWER";

    public string cash_string { get; private set; } = "CASH";

    public string hp_string { get; private set; } = "HP";

    /// <summary>
    /// A missing selection or LevelManager gives null, which makes its comparison false, so cash is
    /// hidden in doubt. In Marvane's story day 22 still shows cash and day 23 doesn't.
    /// </summary>
    public static bool ShouldShowCash() =>
        ScriptRegistry.Instance?.ruravSelection.Alive()?.selectedRurav == Rurav.Marvane
            && LevelManager.Instance?.CurrentDay() < CashVisibleUntilDay;

    /// <summary>Skip tokens show only on the wait screen, and cash only while it counts.</summary>
    public void ShowVariableUIElements()
    {
        var registry = ScriptRegistry.Current;
        foreach (var counter in variableUIElements)
        {
            // Shown first and then hidden again if need be, so a counter hidden by an earlier call
            // comes back.
            counter.Show();
            if (counter.id == StatId.SkipTokens && !registry.premiumScreenManager.premiumscreen.ActiveSelf)
            {
                counter.Hide();
            }
        }

        if (!ShouldShowCash())
        {
            EngineLog.Info("Hide currency");
            registry.cashDisplayer.Hide();
        }
    }

    public void HideVariableUIElements() => Array.ForEach(variableUIElements, static counter => counter.Hide());

    /// <summary>
    /// Null if no counter has the id; with duplicates, the first in the array wins.
    /// </summary>
    public VariableUIElement? GetVariableUIElement(string id) => Array.Find(variableUIElements, counter => counter.id == id);

    /// <summary>A stat's name in the player's language; empty for anything else.</summary>
    public string GetLocalizeString(string id) => id switch
    {
        StatId.Gems => diamond_string,
        StatId.Reputation => reputation_string,
        StatId.Power => power_string,
        StatId.Cash => cash_string,
        StatId.Hp => hp_string,
        _ => "",
    };

    private void OnLocaleChanged(Locale locale) => RefreshStatLabels();

    /// <summary>
    /// Not awaited: until the read ends, callers still get the old names.
    /// </summary>
    private void RefreshStatLabels() => ReadStatLabelsAsync().Forget();

    private async Task ReadStatLabelsAsync()
    {
        // Results come in the order of the arguments, so keep this list and the indices below in
        // step. If one read fails, none of the names is changed.
        var names = await Task.WhenAll(
            diamond_localized.GetOrAsync(diamond_string),
            reputation_localized.GetOrAsync(reputation_string),
            power_localized.GetOrAsync(power_string),
            cash_localized.GetOrAsync(cash_string),
            hp_localized.GetOrAsync(hp_string));
        diamond_string = names[0];
        reputation_string = names[1];
        power_string = names[2];
        cash_string = names[3];
        hp_string = names[4];
    }
}
