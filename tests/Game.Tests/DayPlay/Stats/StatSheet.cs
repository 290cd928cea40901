/*
 * Works out which stats a transcript should lead to, independently of the game's counters, and
 * reads the counters for comparison. After folds the lines over a starting sheet in order, which
 * matters because each step is clamped. Sheets are records, so tests compare all five values at
 * once.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Game.Base.Saves;
using Game.DayPlay.Stats;

namespace Game.Tests.DayPlay.Stats;

/// <summary>The five stats at one moment, and the arithmetic that a player would do on paper.</summary>
internal sealed partial record StatSheet(int Hp, int Power, int Cash, int Reputation, int Gems)
{
    private const int HpAfterTheToast = 60;
    private const int JamStandPrice = 100;

    /// <summary>Enough for every price of the first days, and none of the story's own starting values.</summary>
    public static StatSheet Comfortable => new(Hp: 71, Power: 62, Cash: 233, Reputation: 24, Gems: 35);

    public static StatSheet OnScreen =>
        new(Shown(StatId.Hp), Shown(StatId.Power), Shown(StatId.Cash), Shown(StatId.Reputation), Shown(StatId.Gems));

    /// <summary>
    /// The sign is required, so a stat name followed by a bare number isn't a change.
    /// </summary>
    [GeneratedRegex(@"\b(HP|POWER|CASH|REPUTATION|DIAMOND) ([+-]\d+)")]
    private static partial Regex Change { get; }

    public void Save()
    {
        RuravPlayerPrefs.SetInt(StatId.Hp, Hp);
        RuravPlayerPrefs.SetInt(StatId.Power, Power);
        RuravPlayerPrefs.SetInt(StatId.Cash, Cash);
        RuravPlayerPrefs.SetInt(StatId.Reputation, Reputation);
        PlayerPrefsTracked.SetInt(GemBalance.DIAMOND_PREFS_KEY, Gems);
    }

    /// <summary>After the bubbles and the lessons among a transcript's lines.</summary>
    public StatSheet After(IEnumerable<string> lines) => lines.Aggregate(this, (sheet, line) => sheet.After(line));

    private static int Shown(string stat) => Counters.Of(stat).currentValue;

    /// <summary>
    /// The two named calls start with a space themselves, so they must stand before the arm that
    /// skips such lines. One line may hold several changes, applied from left to right.
    /// </summary>
    private StatSheet After(string line) => line switch
    {
        "  @ ShowFtue" => this with { Hp = HpAfterTheToast },
        "  @ BusinessBTN_FTUE" => With(StatId.Cash, -JamStandPrice),
        ['=' or ' ', ..] => this,
        _ => Change.Matches(line).Aggregate(this, (sheet, change) =>
            sheet.With(change.Groups[1].Value, int.Parse(change.Groups[2].Value, CultureInfo.InvariantCulture))),
    };

    /// <summary>
    /// HP that falls below 1 comes back as 5: 71 - 80 gives 5, not 0. Gems take the last arm.
    /// </summary>
    private StatSheet With(string stat, int change) => stat switch
    {
        StatId.Hp => this with { Hp = Hp + change < 1 ? 5 : Math.Min(100, Hp + change) },
        StatId.Power => this with { Power = Math.Max(0, Power + change) },
        StatId.Cash => this with { Cash = Math.Max(0, Cash + change) },
        StatId.Reputation => this with { Reputation = Math.Max(0, Reputation + change) },
        _ => this with { Gems = Math.Max(0, Gems + change) },
    };
}
