/*
 * Writes the preferences to JSON as entries of key, type and text, and reads such JSON back into
 * the preferences. Entries picks the keys and names their types for both the export and the debug
 * print, so the print shows what an export would hold. Restore reverses one entry at a time, and
 * texts are written and parsed in the invariant culture so that they survive a change of language.
 */
using System.Globalization;
using System.Text.Json;
using Engine.Plugins;
using Game.Accounts.Providers;
using Game.Accounts.Store;

namespace Game.Accounts.Older;

public sealed class PrefEntry
{
    public string key = "";

    /// <summary>"int", "float" or "string".</summary>
    public string? type;

    /// <summary>
    /// The invariant text of the value: a float of 0.5 is "0.5" in every language.
    /// </summary>
    public string? value;
}

// Its layout of the file: all preferences, tracked or not, but for those that look like an SDK's.
public sealed partial class PlayGamesCloudSaveManager_1
{
    /// <summary>A key that contains one of them, in any case, is left out.</summary>
    public static IReadOnlyList<string> IgnoredPrefixes { get; } =
    [
        "ostrel", "ostr_", "qx_", "com.ostrel", "firebase", "fb_analytics", "google_analytics", "com.google.firebase", "com.facebook",
        "facebook", "fb_mobile_", "metica", "com.metica", "gameanalytics", "ga_", "GameAnalytics", "usercentrics", "kestrum", "consent",
        "gdpr", "uc_", "applovin", "al_", "max_", "ironsource", "vantryads", "adjust", "appsflyer", "vantry.", "vantry_", "Screenmanager",
        "vantryplayer",
    ];

    /// <summary>
    /// Matches anywhere in the key, not just at its start: "total_coins" contains "al_" and is left
    /// out. Keep this in mind when naming a key that has to be exported. A null or empty key is
    /// left out too.
    /// </summary>
    public static bool IsPluginOrSystemKey(string? key) =>
        string.IsNullOrEmpty(key) || IgnoredPrefixes.Any(part => key.Contains(part, StringComparison.OrdinalIgnoreCase));

    public string ExportAllPlayerPrefsToJson()
    {
        Preferences.Flush();
        return Json.Write(new Container(GameClock.DeviceUtc.ToString("o", CultureInfo.InvariantCulture), [.. Entries()]), indented: true);
    }

    /// <summary>Other keys stay, and these are not tracked. Gives how many were written.</summary>
    public int RestoreAllPlayerPrefsFromJson(string? json)
    {
        try
        {
            // Count does the writing, as Restore stores each entry and tells whether it did. The
            // whole text is parsed before the first write, so malformed JSON changes nothing and
            // gives 0.
            var written = Json.Read<Container>(json)?.items?.Count(Restore) ?? 0;
            Preferences.Flush();
            return written;
        }
        catch (JsonException)
        {
            return 0;
        }
    }

    public void DebugPrintClassifiedKeys()
    {
        // Made into a list so that the count in the heading and the lines below come from one
        // reading of the store.
        var entries = Entries().ToList();
        EngineLog.Info(Invariant($"<color=green><b>=== [GAME KEYS TO BE SAVED TO CLOUD: {entries.Count}] ===</b></color>"));
        foreach (var entry in entries)
        {
            // The keys that hold sign-in e-mail addresses are listed, but their values stay out of
            // the log.
            var value = entry.key is GoogleLogin.EmailKey or AppleLogin.EmailKey ? Journal.Hidden : entry.value;
            EngineLog.Info($"🟢 [GAME] {entry.key} ({entry.type}) = \"{value}\"");
        }
    }

    /// <summary>
    /// Runs anew each time it is enumerated. What is neither int nor float is labelled "string".
    /// </summary>
    private static IEnumerable<PrefEntry> Entries() =>
        from key in Preferences.Store.Keys
        where !IsPluginOrSystemKey(key)
        let value = Preferences.Store.Find(key)
        select new PrefEntry
        {
            key = key,
            type = value is int ? "int" : value is float ? "float" : "string",
            value = Convert.ToString(value, CultureInfo.InvariantCulture),
        };

    private static bool Restore(PrefEntry? entry)
    {
        switch (entry)
        {
            case null or { key: null or "" }:
                EngineLog.Warning(LoggedDownload.LogPrefix + "[CloudSave] Failed to restore key : it has no name");
                return false;
            case { type: "int" } when int.TryParse(entry.value, CultureInfo.InvariantCulture, out var whole):
                Preferences.SetInt(entry.key, whole);
                return true;
            case { type: "float" } when float.TryParse(entry.value, CultureInfo.InvariantCulture, out var number):
                Preferences.SetFloat(entry.key, number);
                return true;
            // Reached when the text does not fit its type, such as "int" with "1.5". The entry is
            // skipped, so the key keeps its present value and does not turn into a string.
            case { type: "int" or "float" }:
                return false;
            default:
                // Takes "string" as well as a missing or unknown type.
                Preferences.SetString(entry.key, entry.value);
                return true;
        }
    }

    /// <summary>
    /// The root of the JSON. Both members may be null because the text read may lack them; a
    /// restore uses only the items and ignores the timestamp.
    /// </summary>
    private sealed record Container(string? timestamp, List<PrefEntry?>? items);
}
