using Game.Content.Downloads;
using Game.DayPlay.Days;

namespace Game.Content.Stories;

/// <summary>One story: its id, its remote keys and its four data assets. The game works on clones of those, which it may change.</summary>
public sealed class RuravSo : DataAsset
{
    /// <summary>Real seconds for one attempt at one asset.</summary>
    public const double LoadTimeoutSeconds = 12;

    public const int LoadAttempts = 2;

    public ContentRef<Levels_SO> add_ref_levelsData = new();
    public ContentRef<PlayerActorImages_SO> add_ref_playerActorImages_SO = new();
    public ContentRef<RuravSeasonData> add_ref_ruravSeasonData = new();
    public ContentRef<AddressableConfigSO> add_ref_addressableConfigSO = new();

    /// <summary>Names the story in analytics.</summary>
    public string RuravID { get; set; } = "";

    public string CoolDownScreenRemoteConfigKey { get; set; } = "";

    public string InterstitialRemoteConfigKey { get; set; } = "";

    public Levels_SO? LevelsData { get; set; }

    public PlayerActorImages_SO? PlayerActorImages_SO { get; set; }

    public RuravSeasonData? RuravSeasonData { get; set; }

    public AddressableConfigSO? AddressableConfigSO { get; set; }

    /// <summary>All that a day is built from has loaded. Without portraits it can still be played.</summary>
    public bool IsPlayable => LevelsData != null && RuravSeasonData != null && AddressableConfigSO != null;

    /// <summary>Loads the assets that are still missing, side by side. One that can't be loaded is logged and stays missing.</summary>
    public async Task LoadAllRef(CancellationToken token)
    {
        var start = GameClock.RealNow;
        var portraits = LoadCloneAsync(PlayerActorImages_SO, add_ref_playerActorImages_SO, nameof(add_ref_playerActorImages_SO), token);
        var seasons = LoadCloneAsync(RuravSeasonData, add_ref_ruravSeasonData, nameof(add_ref_ruravSeasonData), token);
        var contentMap = LoadCloneAsync(AddressableConfigSO, add_ref_addressableConfigSO, nameof(add_ref_addressableConfigSO), token);
        var days = LoadCloneAsync(LevelsData, add_ref_levelsData, nameof(add_ref_levelsData), token);
        await Task.WhenAll(portraits, seasons, contentMap, days);

        // Two calls may run at once; the first to finish keeps its clones.
        PlayerActorImages_SO ??= await portraits;
        RuravSeasonData ??= await seasons;
        AddressableConfigSO ??= await contentMap;
        LevelsData ??= await days;
        EngineLog.Info(Invariant($"[BOOT] RuravSo.LoadAllRef finished in {GameClock.RealNow - start:F2}s"));
    }

    private static async Task<T?> LoadCloneAsync<T>(T? present, ContentRef<T> reference, string label, CancellationToken token)
        where T : DataAsset
    {
        if (present != null)
        {
            return present;
        }

        if (!reference.HasKey)
        {
            EngineLog.Error($"Addressable Reference '{label}' assign nahi kiya gaya hai!");
            return null;
        }

        for (var attempt = 1; attempt <= LoadAttempts; attempt++)
        {
            var start = GameClock.RealNow;
            try
            {
                var loaded = await JoinOrLoad(reference).Task.Within(LoadTimeoutSeconds, token);
                EngineLog.Info(Invariant($"[BOOT] {label} loaded in {GameClock.RealNow - start:F2}s (attempt {attempt})"));
                return Things.Clone(loaded);
            }
            catch (OperationCanceledException) when (token.IsCancellationRequested)
            {
                EngineLog.Info($"{label} loading was canceled.");
                return null;
            }
            catch (TimeoutException)
            {
                Release(reference, label);
                EngineLog.Warning(Invariant($"[BOOT] {label} timed out after {LoadTimeoutSeconds}s (attempt {attempt}/{LoadAttempts})."));
            }
            catch (Exception failure)
            {
                EngineLog.Error($"Error loading {label}: {failure.Message}");
                return null;
            }
        }

        EngineLog.Error(Invariant($"[BOOT] {label} failed to load after {LoadAttempts} attempts -- continuing without it."));
        return null;
    }

    private static ContentHandle<T> JoinOrLoad<T>(ContentRef<T> reference) where T : DataAsset => reference.Load();

    private static void Release<T>(ContentRef<T> reference, string label) where T : DataAsset
    {
        try
        {
            reference.Release();
        }
        catch (Exception failure)
        {
            EngineLog.Warning($"[BOOT] {label} release failed: {failure.Message}");
        }
    }
}
