/*
 * Builds the wording of rewards from translations, with English fallbacks. Label names an item and
 * AmountText gives its number; AmountAndLabel joins them through Counted, and the first Summary
 * strings the results together. The second Summary, for a whole day, puts in the bare amount
 * instead, so it shows no plus sign.
 */
using System.Globalization;

namespace Game.Economy.DailyRewards;

// How rewards are put into words, on the board, the wheel and the pop-up alike.
public sealed partial class DailyRewardsUI
{
    public LocalisedText reputationLabel = LocalisedText.Empty;
    public LocalisedText powerLabel = LocalisedText.Empty;
    public LocalisedText healthLabel = LocalisedText.Empty;
    /// <summary>
    /// Used for an amount of exactly 1; zero takes the plural below.
    /// </summary>
    public LocalisedText diamondLabel = LocalisedText.Empty;
    public LocalisedText diamondsLabel = LocalisedText.Empty;
    public LocalisedText skipLabel = LocalisedText.Empty;
    public LocalisedText outfitLabel = LocalisedText.Empty;
    public LocalisedText spinWheelLabel = LocalisedText.Empty;

    /// <summary>
    /// A translation that exists but is empty counts as missing, so a label never goes blank while
    /// its fallback has text.
    /// </summary>
    public static string Text(LocalisedText text, string fallback) => text.TryGet(out var found) && found is not "" ? found : fallback;

    /// <summary>The content build has refused translations whose placeholders don't fit.</summary>
    public static string Format(LocalisedText text, string fallback, params ReadOnlySpan<object?> arguments) =>
        text.TryGet(out var found, arguments) && found is not "" ? found : string.Format(CultureInfo.InvariantCulture, fallback, arguments);

    /// <summary>Empty for what is not counted.</summary>
    public static string AmountText(DailyRewardItem item) => item.type switch
    {
        DailyRewardType.Reputation or DailyRewardType.Power or DailyRewardType.Health => Invariant($"+{item.amount}"),
        DailyRewardType.Diamonds or DailyRewardType.Skip => Invariant($"{item.amount}"),
        _ => "",
    };

    /// <summary>
    /// The arms are tried in order, so a custom label wins over the type's own name. The last arm
    /// takes outfits and also any type added without an arm of its own.
    /// </summary>
    public string Label(DailyRewardItem item) => item.type switch
    {
        _ when !item.customLabel.IsEmpty => Text(item.customLabel, item.customLabelFallback ?? ""),
        DailyRewardType.Reputation => Text(reputationLabel, "Reputation"),
        DailyRewardType.Power => Text(powerLabel, "Power"),
        DailyRewardType.Health => Text(healthLabel, "Health"),
        DailyRewardType.Diamonds => item.amount == 1 ? Text(diamondLabel, "Gem") : Text(diamondsLabel, "Gems"),
        DailyRewardType.Skip => Text(skipLabel, "Skip"),
        DailyRewardType.SpinWheel => Text(spinWheelLabel, "Spin Wheel"),
        _ => Text(outfitLabel, "Outfit"),
    };

    /// <summary>
    /// An empty amount marks an item that is not counted, such as an outfit, which is then named by
    /// its label alone.
    /// </summary>
    public string AmountAndLabel(DailyRewardItem item) =>
        AmountText(item) is { Length: > 0 } amount ? Counted(amount, Label(item)) : Label(item);

    /// <summary>"+10 Power, 5 Gems".</summary>
    public string Summary(IEnumerable<DailyRewardItem> items) => string.Join(", ", items.Select(AmountAndLabel));

    /// <summary>"100 Gems + 2 Skip".</summary>
    public string Summary(DailyRewardDay? day, bool lowerSkip) => string.Join(" + ", (day?.items ?? []).Select(item =>
    {
        // Only the skip label is lowered, and by invariant rules, so the device's language does
        // not change the result.
        var label = lowerSkip && item.type == DailyRewardType.Skip ? Label(item).ToLowerInvariant() : Label(item);
        return item.type is DailyRewardType.Outfit or DailyRewardType.SpinWheel ? label : Counted(item.amount, label);
    }));

    /// <summary>
    /// One table entry sets the order of number and name for all counted rewards, so a translation
    /// can turn them round.
    /// </summary>
    private static string Counted(object amount, string label) => StringTables.Get("Rewards", "counted", amount, label);
}
