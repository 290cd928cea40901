/*
 * Carries fetched remote values into data that the game already holds, with one class for each
 * kind of value. Each Execute reads through RemoteConfigController, so it has to run after that
 * controller's fetch; with no value, the data in place stays. Three classes parse JSON into
 * objects reached through App.Current.gameSO, and they log a failure instead of throwing it. The
 * last one keeps a plain string in the saved preferences and falls back to it when the remote
 * value is missing.
 */
using Game.Base.Saves;
using Game.Economy.Waits;

namespace Game.Shell.RemoteConfig;

/// <summary>Lays remote values over the assets of the game's overwrite list.</summary>
public sealed class UpdateScriptableUsingRC
{
    public void Execute()
    {
        if (App.Current.GetController<RemoteConfigController>() is not { IsRemoteConfigUpdated: true } remote)
        {
            return;
        }

        foreach (var pair in App.Current.gameSO.RemoteConfigInfoScriptableList.rcList)
        {
            // An empty slot in the authored list is logged and skipped, so the entries after it
            // are still applied.
            if (pair == null)
            {
                EngineLog.Error("RC list is null");
            }
            else if (remote.HasConfig(pair.remoteConfigKey))
            {
                // Caught per entry, so that one malformed value does not keep the remaining assets
                // from being overwritten.
                try
                {
                    Json.Overlay(remote.GetConfig(pair.remoteConfigKey), pair.target);
                }
                catch (Exception failure)
                {
                    EngineLog.Error($"{nameof(UpdateScriptableUsingRC)}:{pair.remoteConfigKey}:{failure}");
                }
            }
        }
    }
}

/// <summary>Gives an interstitial to every day of the current story but those that the remote value lists.</summary>
public sealed class UpdateLevelInterstitialsRemoteConfig
{
    private string _key = "interstitial_config_for_levels";

    /// <summary>An empty key means the default one.</summary>
    public void Execute(string? key = null)
    {
        // The chosen key stays in the field, so a later call without a key on the same instance
        // uses it again.
        _key = string.IsNullOrEmpty(key) ? _key : key;
        if (RemoteConfigController.Find(_key) is not { } json)
        {
            EngineLog.Warning("Interstitial config is not available in RC, key : " + _key);
            return;
        }

        try
        {
            EngineLog.Info($"config:  Key:{_key}  Value:{json}");
            // A null document or null list throws before the loop, so the days keep their flags.
            var spared = Json.Read<ConfigWrapper>(json)?.values ?? throw new FormatException("The value holds no list of days.");
            foreach (var day in App.Current.gameSO.LevelsData.Alive()?.levels ?? [])
            {
                // With values [2, 3], days 2 and 3 get false and the others true; an empty list
                // gives true to all. For a missing day the right side is not evaluated either.
                day.Alive()?.Level.showInterstitial = !spared.Contains(day.Level.levelId);
            }
        }
        catch (Exception failure)
        {
            EngineLog.Error($"{nameof(UpdateLevelInterstitialsRemoteConfig)}:{failure}");
        }
    }

    public sealed class ConfigWrapper
    {
        public int[]? values = [1, 2, 3, 4, 5];
    }
}

/// <summary>Replaces the table of waits between days.</summary>
public sealed class UpdateCooldownScreenRemoteConfig
{
    private const string DefaultKey = "cool_down_config";

    /// <summary>A story without a key of its own passes an empty one, which finds nothing and so keeps that story's table.</summary>
    public void Execute(string? key = DefaultKey)
    {
        if (string.IsNullOrEmpty(key) || RemoteConfigController.Find(key) is not { } json)
        {
            EngineLog.Warning("Cooldown config is not available in RC, key : " + key);
            return;
        }

        try
        {
            EngineLog.Info($"config:  Key:{key}  Value:{json}");
            var config = Json.Read<ConfigWrapper>(json);
            EngineLog.Info($"config{config}");
            // A null or empty list leaves the current table in place, so a remote value cannot
            // clear it.
            if (config?.values is not { Length: > 0 } days)
            {
                EngineLog.Warning("Cooldown config is null");
                return;
            }

            var table = App.Current.gameSO.SubscriptionDataInfo;
            // The new list is built completely before it is assigned, so an entry that fails to
            // convert leaves the old table whole.
            table.premiumDayData = [.. days.Select(SubscriptionData.FromJson)];
            table.DumpJson();
        }
        catch (Exception failure)
        {
            EngineLog.Error($"{nameof(UpdateCooldownScreenRemoteConfig)}:{failure}");
        }
    }

    public sealed class ConfigWrapper
    {
        public CooldownScreenConfigDTO[]? values;
    }
}

/// <summary>Keeps the remote analytics dimension with the player's progress. Nothing passes it on to analytics.</summary>
public sealed class UpdateGACustomDimension3FromRC
{
    private const string RemoteKey = "ga_dimension3";
    private const string CacheKey = "ga_dimension3_cached";

    public void Execute()
    {
        var value = RemoteConfigController.Find(RemoteKey);
        if (value is not null)
        {
            EngineLog.Info("GA Dim3 RC Value: " + value);
        }

        // An empty remote value counts as absent and does not overwrite the kept one.
        if (!string.IsNullOrEmpty(value))
        {
            PlayerPrefsTracked.SetString(CacheKey, value);
            PlayerPrefsTracked.Save();
            EngineLog.Info("GA Dim3 saved to PlayerPrefs: " + value);
        }
        else
        {
            value = PlayerPrefsTracked.GetString(CacheKey);
            // Empty here means that no earlier run has kept a value either.
            if (value is "")
            {
                EngineLog.Routine(LogKind.Warning, "GA Dimension3 value is null (RC + PlayerPrefs failed)");
                return;
            }

            EngineLog.Info("GA Dim3 loaded from PlayerPrefs: " + value);
        }

        EngineLog.Info($"GA Dim3 '{value}' is kept, but not applied.");
    }
}
