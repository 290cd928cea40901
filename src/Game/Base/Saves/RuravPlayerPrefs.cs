using Game.Base.Extensions;

namespace Game.Base.Saves;

/// <summary>The tracked keys of the selected story. The main story keeps the bare key; the others append "_" and their name.</summary>
public static class RuravPlayerPrefs
{
    /// <summary>Read anew on every call, so that a switch of story takes effect at once.</summary>
    public static Rurav SelectedRurav =>
        PlayerPrefsTracked.GetString(SaveKey.SelectedRurav, nameof(Rurav.Marvane)).ToEnumOrDefault(Rurav.Marvane);

    /// <summary>The story's day to be played next; 0 until the day runner has first looked for it.</summary>
    public static int CurrentDay => GetInt(SaveKey.CurrentDay);

    public static string GetRuravSpecificKey(string key) => GetRuravSpecificKey(key, SelectedRurav);

    public static string GetRuravSpecificKey(string key, Rurav rurav) => rurav.IsMain() ? key : $"{key}_{rurav.ToStringValue()}";

    public static int GetInt(string key, int fallback = 0) => PlayerPrefsTracked.GetInt(GetRuravSpecificKey(key), fallback);

    public static string GetString(string key, string fallback = "") => PlayerPrefsTracked.GetString(GetRuravSpecificKey(key), fallback);

    public static void SetInt(string key, int value) => PlayerPrefsTracked.SetInt(KeyToWrite(key), value);

    public static void SetString(string key, string value) => PlayerPrefsTracked.SetString(KeyToWrite(key), value);

    public static bool HasKey(string key) => PlayerPrefsTracked.HasKey(GetRuravSpecificKey(key));

    public static void DeleteKey(string key) => PlayerPrefsTracked.DeleteKey(GetRuravSpecificKey(key));

    public static void Save() => PlayerPrefsTracked.Save();

    private static string KeyToWrite(string key)
    {
        if (key == "POWER")
        {
            EngineLog.Info("First Power Key Found");
        }

        return GetRuravSpecificKey(key);
    }
}
