using Game.Content.Downloads;
using Game.Content.Stories;
using Game.DayPlay.Days;
using Game.Economy.Waits;
using Game.Shell.RemoteConfig;

namespace Game.Shell;

/// <summary>The root of the game's data: the current story, its waits between days, and what remote values may overwrite.</summary>
public sealed class GameSO : DataAsset
{
    public const float RuravSoLoadTimeoutSeconds = 20f;

    /// <summary>The story that the boot loads.</summary>
    public ContentRef<RuravSo> add_ruravSo = new();

    private RuravSo? _ruravSo;

    public required RemoteConfigInfoScriptableList RemoteConfigInfoScriptableList { get; set; }

    public required SubscriptionDataInfo SubscriptionDataInfo { get; set; }

    /// <summary>There once <see cref="LoadAllSo"/> has run; a switch of story replaces it.</summary>
    [NotAuthored]
    public RuravSo RuravSo
    {
        get => _ruravSo ?? throw new InvalidOperationException("No story has been loaded yet.");
        set => _ruravSo = value;
    }

    [NotAuthored]
    public Levels_SO? LevelsData
    {
        get => RuravSo.LevelsData;
        set => RuravSo.LevelsData = value;
    }

    [NotAuthored]
    public PlayerActorImages_SO? PlayerActorImages_SO
    {
        get => RuravSo.PlayerActorImages_SO;
        set => RuravSo.PlayerActorImages_SO = value;
    }

    [NotAuthored]
    public RuravSeasonData? RuravSeasonData
    {
        get => RuravSo.RuravSeasonData;
        set => RuravSo.RuravSeasonData = value;
    }

    public AddressableConfigSO? AddressableConfigSO => RuravSo.AddressableConfigSO;

    public string RuravID => RuravSo.RuravID;

    public async Task LoadAllSo(CancellationToken token)
    {
        var start = GameClock.RealNow;
        RuravSo = await add_ruravSo.Load().Task.Within(RuravSoLoadTimeoutSeconds, token);
        EngineLog.Info(Invariant($"[BOOT] RuravSo loaded in {GameClock.RealNow - start:F2}s"));
        await RuravSo.LoadAllRef(token);
    }
}
