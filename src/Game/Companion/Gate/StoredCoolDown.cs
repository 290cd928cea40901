using System.Globalization;
using Game.Base.Saves;

namespace Game.Companion.Gate;

/// <summary>The end of the running cool-down, as UTC ticks in the save.</summary>
public static class StoredCoolDown
{
    /// <summary>None if nothing is stored that can be a time. An end in the older form, which is local time, is moved over.</summary>
    public static DateTime? Load()
    {
        if (Read(ChatKeys.CoolDownEnd, DateTimeKind.Utc) is { } end)
        {
            return end;
        }

        if (Read(ChatKeys.OlderCoolDownEnd, DateTimeKind.Local)?.ToUniversalTime() is not { } older)
        {
            return null;
        }

        Save(older);
        PlayerPrefsTracked.DeleteKey(ChatKeys.OlderCoolDownEnd);
        Preferences.Flush();
        return older;
    }

    public static void Save(DateTime end)
    {
        PlayerPrefsTracked.SetString(ChatKeys.CoolDownEnd, end.Ticks.ToString(CultureInfo.InvariantCulture));
        Preferences.Flush();
    }

    public static void Delete()
    {
        PlayerPrefsTracked.DeleteKey(ChatKeys.CoolDownEnd);
        PlayerPrefsTracked.DeleteKey(ChatKeys.OlderCoolDownEnd);
        Preferences.Flush();
    }

    private static DateTime? Read(string key, DateTimeKind kind) =>
        long.TryParse(PlayerPrefsTracked.GetString(key), CultureInfo.InvariantCulture, out var ticks)
        && ticks > 0 && ticks <= DateTime.MaxValue.Ticks
            ? new DateTime(ticks, kind)
            : null;
}
