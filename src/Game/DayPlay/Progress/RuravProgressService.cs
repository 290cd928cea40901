using Game.Base.Extensions;
using Game.Base.Saves;

namespace Game.DayPlay.Progress;

/// <summary>Which stories are completed and how far each has come. Kept in tracked keys, so it travels with the cloud save.</summary>
public sealed class RuravProgressService
{
    public const string CompletedKey = "RuravProgress.Completed";

    private readonly HashSet<Rurav> _completedIds = LoadSet(CompletedKey);

    /// <summary>Reads value names joined by "|"; other pieces are skipped.</summary>
    public static HashSet<Rurav> LoadSet(string key) =>
        [.. PlayerPrefsTracked.GetString(key).Split('|').Intersect(Enum.GetNames<Rurav>()).Select(EnumExtensions.ToEnum<Rurav>)];

    public static void Save(string key, IEnumerable<Rurav> set)
    {
        PlayerPrefsTracked.SetString(key, string.Join('|', set));
        PlayerPrefsTracked.Save();
    }

    public static string MaxDayKey(Rurav rurav) => $"RuravProgress.MaxDay.{rurav.ToStringValue()}";

    public static string RuravScopedKey(string key, Rurav rurav) => RuravPlayerPrefs.GetRuravSpecificKey(key, rurav);

    public bool IsCompleted(Rurav rurav) =>
        _completedIds.Contains(rurav) || rurav.IsFinished();

    public void MarkCompleted(Rurav rurav)
    {
        _completedIds.Add(rurav);
        Save(CompletedKey, _completedIds);
    }

    public int GetMaxDayReached(Rurav rurav) => PlayerPrefsTracked.GetInt(MaxDayKey(rurav));

    /// <summary>The stored day never goes down.</summary>
    public void RecordRuravDay(Rurav rurav, int day)
    {
        if (GetMaxDayReached(rurav) < day)
        {
            PlayerPrefsTracked.SetInt(MaxDayKey(rurav), day);
        }
    }
}
