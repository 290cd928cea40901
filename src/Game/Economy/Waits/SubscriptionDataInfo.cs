using Game.Base.Extensions;
using Game.Base.Saves;
using Game.Shell.RemoteConfig;

namespace Game.Economy.Waits;

/// <summary>The days that have a wait before them.</summary>
public sealed class SubscriptionDataInfo : BaseRemoteConfigScriptable
{
    /// <summary>A remote value may put null in the list's place, or into it.</summary>
    [Items]
    public List<SubscriptionData> premiumDayData { get; set => field = [.. value?.OfType<SubscriptionData>() ?? []]; } = [];

    /// <summary>Logs the table in the form of its remote value, for authors to start from.</summary>
    public void DumpJson() => EngineLog.Info(Json.Write(new { values = premiumDayData.ConvertAll(day => day.ToJson()) }, indented: true));
}

/// <summary>The wait before one day. Times are in minutes.</summary>
public sealed class SubscriptionData
{
    public int subscriptionDay;
    public LocalisedText titleText_localized = LocalisedText.Empty;
    public int subscriptionResetDays;
    public float premium_timer_value;
    public bool isDiamondSkip;
    public int diamondCost;
    public float diamondReduceTime = 15;
    public float rvReduceTime = 10;

    public static SubscriptionData FromJson(CooldownScreenConfigDTO remote) => new()
    {
        subscriptionDay = remote.cooldownLevel,
        titleText_localized = new(string.IsNullOrEmpty(remote.tableName) ? TitleTable() : remote.tableName, remote.cooldownTitleKey ?? ""),
        subscriptionResetDays = remote.cooldownResetLevel,
        premium_timer_value = remote.cooldownTime,
        isDiamondSkip = remote.canUseGems,
        diamondCost = remote.gemsCost,
        diamondReduceTime = remote.timerReduceByGems,
        rvReduceTime = remote.timerReduceByRv,
    };

    /// <summary>Names no table, so that the row fits whichever story it is laid over.</summary>
    public CooldownScreenConfigDTO ToJson() => new()
    {
        cooldownLevel = subscriptionDay,
        cooldownResetLevel = subscriptionResetDays,
        cooldownTime = premium_timer_value,
        canUseGems = isDiamondSkip,
        gemsCost = diamondCost,
        timerReduceByGems = diamondReduceTime,
        timerReduceByRv = rvReduceTime,
        cooldownTitleKey = titleText_localized.Key,
    };

    /// <summary>Throws for a story that this version doesn't know: its waits would get another story's titles.</summary>
    private static string TitleTable()
    {
        var stored = PlayerPrefsTracked.GetString(SaveKey.SelectedRurav);
        return (stored is "" ? Rurav.Marvane : stored.ToEnum<Rurav>()) switch
        {
            Rurav.RizuVazud => "Cooldown_RizuVazud_Table",
            Rurav.DadOravuz => "Cooldown_PrisonRurav_Table",
            Rurav.Vozaz_Ezovi => "Cooldown_RivirAliveRurav_Table",
            _ => "CoolDown Table",
        };
    }
}

/// <summary>A <see cref="SubscriptionData"/> as remote values spell it.</summary>
public sealed class CooldownScreenConfigDTO
{
    public int cooldownLevel;
    public int cooldownResetLevel;
    public float cooldownTime;
    public bool canUseGems;
    public int gemsCost;
    public float timerReduceByGems;
    public float timerReduceByRv;
    public string? cooldownTitleKey;
    public string? tableName;
}
