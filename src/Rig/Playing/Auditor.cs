using System.Text.RegularExpressions;
using Engine.Objects;
using Engine.Testing;
using Game.Base.Saves;
using Game.DayPlay.Progress;
using Game.DayPlay.Stats;

namespace Rig.Playing;

/// <summary>Looks for what no mishap may do to a player: progress that is gone, a figure that can't be, a text with its works showing.</summary>
internal sealed partial class Auditor
{
    // Goes with everything else when the player wipes the save.
    private const string Mark = "auditor.has_seen_this_save";

    private readonly Dictionary<Rurav, int> _furthest = [];

    /// <summary>A sentence, or null when all is well. Call it when the last change has had time to reach the disk.</summary>
    public string? FindFault() => FindLoss() ?? FindFigure() ?? FindText();

    private static string? FindFigure() =>
        Finder.All<VariableUIElement>(inactive: true).Find(counter => counter.currentValue < 0) is { } counter
            ? $"{counter.id} is {counter.currentValue}."
            : null;

    private static string? FindText() =>
        new Target("", IsText: true).Shown().FirstOrDefault(sight => Works().IsMatch(sight.Text)) is { } sight
            ? $"{sight.Item?.Path} reads \"{sight.Text}\"."
            : null;

    // The monkey itself types "<b>{0}".
    [GeneratedRegex(@"(?<!>)\{\d|\bNaN\b|\bInfinity\b|∞|^[A-Z]\w+/[a-z]\w+$")]
    private static partial Regex Works();

    private string? FindLoss()
    {
        if (!PlayerPrefsTracked.HasKey(Mark))
        {
            _furthest.Clear();
            PlayerPrefsTracked.SetInt(Mark, 1);
        }

        foreach (var story in Enum.GetValues<Rurav>())
        {
            var day = PlayerPrefsTracked.GetInt(RuravProgressService.MaxDayKey(story));
            var before = _furthest.GetValueOrDefault(story);
            if (day < before)
            {
                return $"Day {before} of {story} had been reached, and now it is day {day}.";
            }

            _furthest[story] = day;
        }

        return null;
    }
}
