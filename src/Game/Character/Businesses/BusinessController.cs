/*
 * Keeps the state of the configured businesses and charges the player for unlocks and upgrades.
 * LoadStates rebuilds both tables from businessConfigs and lays the save over them; income, prices
 * and the screen are worked out from these. A purchase goes from the click through TryPay to a
 * changed state, and ShowPurchase then redraws the rows and writes the save. Because LoadStates
 * replaces the state objects, a change must be saved before it runs again, and no state may be
 * held across it.
 */
using System.Text.Json;
using Game.Base.Saves;
using Game.Base.Sound;

namespace Game.Character.Businesses;

/// <summary>Businesses turn cash into a daily income. Income and the price of the next level both grow with the level.</summary>
public sealed partial class BusinessController : Component
{
    /// <summary>Global: the <see cref="BusinessSaveWrapper"/>.</summary>
    public const string SAVE_KEY = "BUSINESS_PROGRESS_DATA";

    public List<BusinessData> businessConfigs = [];

    /// <summary>
    /// Businesses pairs the two tables by position, so both need the same ids in the same order.
    /// LoadStates fills them side by side, and replacing the value of a known id keeps its place.
    /// </summary>
    private readonly OrderedDictionary<string, BusinessData> dataLookup = [];
    private readonly OrderedDictionary<string, BusinessState> states = [];
    private bool isInitialized;

    public static BusinessController? instanse => Singleton.Of<BusinessController>();

    private static int CurrentDay => RuravPlayerPrefs.CurrentDay;

    private IEnumerable<(BusinessData Data, BusinessState State)> Businesses => dataLookup.Values.Zip(states.Values);

    /// <summary>
    /// Compound growth: a base of 100 and a multiplier of 1.1 give 100 at level 0 and 121 at level
    /// 2.
    /// </summary>
    public static double ComputeIncome(BusinessData data, BusinessState state) =>
        data.baseIncome * Math.Pow(data.incomeMultiplier, state.level);

    /// <summary>
    /// A level below 0 counts as 0. With a base of 100 and a multiplier of 1.2, level 2 asks 144
    /// for the next.
    /// </summary>
    public static double ComputeNextUpgradeCost(BusinessData data, BusinessState state) =>
        data.baseUpgradeCost * Math.Pow(data.costMultiplier, Math.Max(0, state.level));

    public double GetTotalDailyIncome() =>
        Businesses.Where(static one => one.State.isUnlocked).Sum(static one => ComputeIncome(one.Data, one.State));

    public void EnsureInitialized()
    {
        if (isInitialized)
        {
            return;
        }

        if (businessConfigs is [])
        {
            EngineLog.Warning("BusinessController: businessConfigs is empty! Assign configs in the Inspector.");
        }

        LoadStates();
        isInitialized = true;
    }

    /// <summary>A save that can't be read changes nothing; ids that are no longer known are passed over.</summary>
    public void LoadProgress()
    {
        if (!PlayerPrefsTracked.HasKey(SAVE_KEY))
        {
            EngineLog.Info("No saved business progress found, starting fresh.");
            return;
        }

        if (ReadSave()?.businesses is not { } saved)
        {
            EngineLog.Warning("Invalid business save data.");
            return;
        }

        foreach (var entry in saved)
        {
            // A null entry or id is skipped, since the table can't be asked for null. The saved
            // object itself becomes the state, and of two with the same id the last one stays.
            if (entry?.businessId is { } id && states.ContainsKey(id))
            {
                states[id] = entry;
            }
        }
    }

    /// <summary>
    /// Writes just the states in memory, so LoadStates must have run before. Entries whose id has
    /// left the configuration drop out of the save here.
    /// </summary>
    public void SaveProgress()
    {
        var text = Json.Write(new BusinessSaveWrapper { businesses = [.. states.Values] }, indented: true);
        PlayerPrefsTracked.SetString(SAVE_KEY, text);
        PlayerPrefsTracked.Save();
        EngineLog.Info("✅ Business progress saved:\n" + text);
    }

    public void OnUnlockClicked(string businessId)
    {
        if (!dataLookup.TryGetValue(businessId, out var data) || states[businessId].isUnlocked)
        {
            return;
        }

        PointAtExit();
        if (CurrentDay < data.unlockDay)
        {
            EngineLog.Info("Not yet unlocked by day");
        }
        else if (TryPay(data.unlockPrice, "Not enough cash to unlock"))
        {
            states[businessId] = new BusinessState { businessId = businessId, isUnlocked = true };
            ShowPurchase(businessId);
            screen.BuiltView<BusinessView>()?.confetti.Play();
        }
    }

    public void OnUpgradeClicked(string businessId)
    {
        if (!dataLookup.TryGetValue(businessId, out var data))
        {
            return;
        }

        var state = states[businessId];
        if (!state.isUnlocked)
        {
            EngineLog.Info("Business locked — cannot upgrade");
        }
        else if (TryPay(ComputeNextUpgradeCost(data, state), "Not enough cash to upgrade"))
        {
            // This object stands in the table, so ShowPurchase saves the new level without putting
            // it back.
            state.level++;
            ShowPurchase(businessId);
        }
    }

    protected override void OnWake() => Singleton.Set(this);

    protected override void OnFirstFrame() => EnsureInitialized();

    private static BusinessSaveWrapper? ReadSave()
    {
        try
        {
            return Json.Read<BusinessSaveWrapper>(PlayerPrefsTracked.GetString(SAVE_KEY));
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static bool TryPay(double price, string refusal)
    {
        // A price equal to the balance passes.
        if (price > LastingCash.Balance)
        {
            EngineLog.Info(refusal);
            return false;
        }

        LastingCash.Change(-LastingCash.Whole(price));
        SoundManager.Instance?.PlaySFX("cash");
        return true;
    }

    /// <summary>From the configuration and the save, which a restore or a reset may have changed.</summary>
    private void LoadStates()
    {
        // The defaults go in first because LoadProgress only replaces ids that it finds; a
        // business new to the save keeps them.
        dataLookup.Clear();
        states.Clear();
        foreach (var data in businessConfigs)
        {
            dataLookup[data.businessId] = data;
            states[data.businessId] = new BusinessState { businessId = data.businessId, isUnlocked = data.unlockedAtStart };
        }

        LoadProgress();
    }
}
