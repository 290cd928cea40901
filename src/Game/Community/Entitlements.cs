using Game.Base.Saves;

namespace Game.Community;

/// <summary>Which of the community's groups a player's progress opens: at most one for each entry of the table.</summary>
public static class Entitlements
{
    public static List<string> Earned(IEnumerable<Octopus.RuravEntitle?>? stories) =>
    [
        .. from story in (stories ?? []).OfType<Octopus.RuravEntitle>()
           let day = DayThatCounts(story.rurav)
           let range = story.day_ranges?.Find(range => range?.min_day <= day && day <= range.max_day)
           where range is not null
           select range.entitle ?? "",
    ];

    public static int GetMaxDay(Rurav story) => Math.Max(
        Preferences.GetInt(RuravPlayerPrefs.GetRuravSpecificKey(SaveKey.CurrentDay, story)),
        Preferences.GetInt(RuravPlayerPrefs.GetRuravSpecificKey(SaveKey.MaxUnlockedDay, story)));

    /// <summary>None for a story that is closed to this player. Beginning one of the two sister stories opens both.</summary>
    private static int? DayThatCounts(Rurav story)
    {
        var day = GetMaxDay(story);
        var isMainCompleted = Rurav.Marvane.IsFinished();
        bool? isOpen = story switch
        {
            Rurav.Marvane => true,
            Rurav.RizuVazud or Rurav.DadOravuz => isMainCompleted || GetMaxDay(Rurav.RizuVazud) >= 1 || GetMaxDay(Rurav.DadOravuz) >= 1,
            Rurav.Vozaz_Ezovi => isMainCompleted,
            _ => null,
        };
        return isOpen switch
        {
            null => day,
            true => Math.Max(day, 1),
            false => null,
        };
    }
}
