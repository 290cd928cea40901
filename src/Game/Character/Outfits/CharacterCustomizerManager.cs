using System.Text.Json;
using Game.Accounts;
using Game.Analytics;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.DayPlay.Stats;
using Game.Shell;

namespace Game.Character.Outfits;

/// <summary>
/// The closet: what the player owns, and every way of getting more. Gems, record and worn item change in one frame, so they reach the
/// disk together.
/// </summary>
public sealed partial class CharacterCustomizerManager : Component
{
    /// <summary>Global: the <see cref="ClothPurchaseSaveData"/>.</summary>
    public const string OutfitData = "OutfitData";

    private const string ByGems = "gems";
    private const string ByVideo = "rv";

    /// <summary>Gives the id of the item that is worn from now on.</summary>
    public static event Action<int>? UpdateCloth
    {
        add => Session.State<Listeners>().ClothChanged += value;
        remove => Session.State<Listeners>().ClothChanged -= value;
    }

    public static CharacterCustomizerManager? Instance => Singleton.Of<CharacterCustomizerManager>();

    /// <summary>The closet's own copy of the catalogue, whose items mirror the record.</summary>
    public ClothingItem_SO database { get; private set; } = new();

    public ClothPurchaseSaveData clothPurchaseSaveData { get; private set; } = new();

    private static VariableUIElement Gems => Counters.Of(StatId.Gems);

    public bool CheckDiamonds(int amount) => Gems.currentValue >= amount;

    public void Paid(int amount) => AddDIAMONDS(-amount);

    public void AddDIAMONDS(int amount)
    {
        Gems.UpdateUIElement(amount);
        Gems.SaveData();
    }

    /// <summary>What is owned already is only put on.</summary>
    public void BuyButtonClick(int id)
    {
        UiClickFeedback.Click();
        var item = database.clothingItems[id];
        if (clothPurchaseSaveData.IsPurchased(id))
        {
            OwnAndWear(item);
        }
        else if (CheckDiamonds(item.purchaseCost))
        {
            Paid(item.purchaseCost);
            Acquire(item, ByGems, item.purchaseCost);
        }
        else
        {
            ScriptRegistry.Current.rewardedVideoPanel.ShowDiamondIAP();
        }
    }

    /// <summary>The caller has shown the video.</summary>
    public void OutfitByRVs(int id)
    {
        UiClickFeedback.Click();
        Acquire(database.clothingItems[id], ByVideo, 0);
    }

    public void EquipButtonClick(int id)
    {
        UiClickFeedback.Click();
        if (clothPurchaseSaveData.IsPurchased(id))
        {
            OwnAndWear(database.clothingItems[id]);
        }
    }

    /// <summary>Back to the first outfit, which no list shows, and a bare head.</summary>
    public void WearOwnClothes()
    {
        var own = database.clothingItems[0];
        WornClothes.TakeOffHat();
        clothPurchaseSaveData.SelectOnly(own.id);
        Wear(own);
        SaveAndRedraw();
    }

    /// <returns>Whether it is new to the player.</returns>
    public bool GrantOutfit(int id, bool equip)
    {
        if (database.Find(id) is not { } item)
        {
            EngineLog.Error(Invariant($"[Outfit] GrantOutfit({id}) -- no clothing item with that id. Nothing granted."));
            return false;
        }

        var wasOwned = clothPurchaseSaveData.IsPurchased(id);
        if (equip)
        {
            OwnAndWear(item);
        }
        else
        {
            clothPurchaseSaveData.UpsertCloth(id, purchased: true, clothPurchaseSaveData.IsSelected(id));
            SaveAndRedraw();
        }

        EngineLog.Info(Invariant($"[Outfit] Granted outfit id {id} ({(wasOwned ? "already owned" : "new")}), equipped: {equip}."));
        return !wasOwned;
    }

    /// <summary>A record that can't be read counts as empty.</summary>
    public void LoadOutfitData()
    {
        clothPurchaseSaveData = new ClothPurchaseSaveData();
        if (PlayerPrefsTracked.HasKey(OutfitData))
        {
            var text = PlayerPrefsTracked.GetString(OutfitData);
            EngineLog.Info("Load OutfitData - " + text);
            try
            {
                clothPurchaseSaveData = Json.Read<ClothPurchaseSaveData>(text) ?? clothPurchaseSaveData;
            }
            catch (JsonException damage)
            {
                EngineLog.Warning($"Data Outfit failed: {damage.Message}");
            }
        }

        clothPurchaseSaveData.Init();
        RefreshAllButtons();
    }

    public void SaveOutfitData()
    {
        clothPurchaseSaveData.PrepareForSave();
        var text = Json.Write(clothPurchaseSaveData);
        EngineLog.Info("OutFit Data - " + text);
        PlayerPrefsTracked.SetString(OutfitData, text);
        PlayerPrefsTracked.Save();
        AchievementsController.Instance?.UnlockAchievement_Outfit();
    }

    protected override void OnWake()
    {
        Singleton.Set(this);
        database = ScriptRegistry.Current.ClothingItemDatabase?.Copy() ?? database;

        // Before anybody can grant something, and so save over a record that was never read.
        LoadOutfitData();
    }

    protected override void OnEnabled() => PlayFabRestoreManager.Instance.OnRestoreComplete += LoadOutfitData;

    protected override void OnDisabled() => PlayFabRestoreManager.Instance.OnRestoreComplete -= LoadOutfitData;

    private void Acquire(ClothingItem item, string currency, int amount)
    {
        OwnAndWear(item);
        SoundManager.Instance?.PlaySFX("purchase");
        OpenView.Alive()?.room.Celebrate();
        var story = ScriptRegistry.Current.ruravSelection.selectedRurav.ToString().ToLowerInvariant();
        App.Current.GetController<GAAnalyticsController>()?.OutfitPurchased_FirebaseEvent(story, CurrentDay, item.id, currency, amount);
    }

    private void OwnAndWear(ClothingItem item)
    {
        clothPurchaseSaveData.UpsertCloth(item.id, purchased: true, selected: true);
        clothPurchaseSaveData.SelectOnly(item.id, other => database.Find(other) is { } beside && beside.clothType != item.clothType);
        Wear(item);
        SaveAndRedraw();
    }

    /// <summary>Stored here, since no wearer may be switched on just now.</summary>
    private void Wear(ClothingItem item)
    {
        WornClothes.Store(item.clothType, database.IndexInGroup(item));
        Session.State<Listeners>().ClothChanged?.Invoke(item.id);
        OpenView.Alive()?.room.ShowOff();
    }

    private void SaveAndRedraw()
    {
        SaveOutfitData();
        RefreshAllButtons();
    }

    private sealed class Listeners
    {
        public Action<int>? ClothChanged;
    }
}
