using System.Globalization;
using Game.Base.Saves;
using Game.Shell;
using Game.Shell.RemoteConfig;

namespace Game.DayPlay.Stats;

/// <summary>Where the gem counter gets its value: the saved balance, that of an older version, or a new player's gift.</summary>
public static class GemBalance
{
    public const string DIAMOND_PREFS_KEY = "PlayerDiamond";

    private const string LegacyDiamondKey = "DIAMOND";
    private const string StartingGemsRemoteConfigKey = "default_gems";
    private const int MaxStartingGems = 1000;

    /// <summary>Older versions kept gems under two keys. Of those found on this device, the player keeps the larger balance.</summary>
    [RunAtStart(StartStage.BeforeFirstScene)]
    public static void MigrateLegacyDiamondKey()
    {
        if (!Preferences.HasKey(LegacyDiamondKey))
        {
            return;
        }

        int? saved = Preferences.HasKey(DIAMOND_PREFS_KEY) ? Preferences.GetInt(DIAMOND_PREFS_KEY) : null;
        var legacy = Preferences.GetInt(LegacyDiamondKey);
        var kept = Math.Max(saved ?? legacy, legacy);
        if (kept != saved)
        {
            PlayerPrefsTracked.SetInt(DIAMOND_PREFS_KEY, kept);
        }

        DropLegacyKey();
        var before = saved?.ToString(CultureInfo.InvariantCulture) ?? "none";
        EngineLog.Info(Invariant($"[Gems] Moved to one gem key: PlayerDiamond={before}, DIAMOND={legacy} -> PlayerDiamond={kept}"));
    }

    /// <summary>An old cloud save can bring the legacy key back; here it counts only when there is no other balance.</summary>
    public static int LoadSavedDiamonds()
    {
        var isSaved = PlayerPrefsTracked.HasKey(DIAMOND_PREFS_KEY);
        if (!PlayerPrefsTracked.HasKey(LegacyDiamondKey))
        {
            return isSaved ? PlayerPrefsTracked.GetInt(DIAMOND_PREFS_KEY) : StartingGems();
        }

        var legacy = PlayerPrefsTracked.GetInt(LegacyDiamondKey);
        if (!isSaved)
        {
            PlayerPrefsTracked.SetInt(DIAMOND_PREFS_KEY, legacy);
        }

        DropLegacyKey();
        var gems = PlayerPrefsTracked.GetInt(DIAMOND_PREFS_KEY);
        EngineLog.Info(Invariant($"[Gems] Restored save had the old DIAMOND key ({legacy}) -- using PlayerDiamond={gems}."));
        return gems;
    }

    /// <summary>The remote value if it makes sense, else what the story starts with.</summary>
    public static int StartingGems()
    {
        var usual = Dialogue.Variables.GetInt(StatId.Gems);
        try
        {
            return RemoteGems(usual);
        }
        catch (Exception failure)
        {
            const string key = StartingGemsRemoteConfigKey;
            EngineLog.Warning(Invariant($"[Gems] Reading Remote Config \"{key}\" failed ({failure.Message}) -- starting with {usual}."));
            return usual;
        }
    }

    private static void DropLegacyKey()
    {
        PlayerPrefsTracked.DeleteKey(LegacyDiamondKey);
        PlayerPrefsTracked.Save();
    }

    private static int RemoteGems(int usual)
    {
        const string key = StartingGemsRemoteConfigKey;
        if (App.GetInstance()?.GetController<RemoteConfigController>() is not { } remote || !remote.HasConfig(key))
        {
            EngineLog.Info(Invariant($"[Gems] New install -- starting with the default {usual} gems (no Remote Config \"{key}\")."));
            return usual;
        }

        var text = remote.GetConfig(key).Trim();
        if (int.TryParse(text, CultureInfo.InvariantCulture, out var gems) && gems is >= 0 and <= MaxStartingGems)
        {
            EngineLog.Info(Invariant($"[Gems] New install -- starting with {gems} gems (Remote Config \"{key}\")."));
            return gems;
        }

        EngineLog.Warning($"[Gems] Remote Config \"{key}\" = \"{text}\" is not a whole number "
            + Invariant($"from 0 to {MaxStartingGems} -- starting with the default {usual}."));
        return usual;
    }
}
