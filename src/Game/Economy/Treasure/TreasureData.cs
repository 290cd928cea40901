/*
 * Holds the key count up to its limit, counts the overflow and stores the count in the player
 * prefs. Load reads it back; Add changes and stores it.
 */
using Game.Base.Saves;

namespace Game.Economy.Treasure;

/// <summary>The keys in the meter.</summary>
public sealed class TreasureData
{
    public const string AmountKey = "treasure_amount";

    /// <summary>At least 1.</summary>
    public int maxLimit = 1;

    public int currentAmount { get; private set; }

    /// <summary>The keys that did not fit, since the start.</summary>
    public int missAmount { get; private set; }

    public bool IsFull => currentAmount >= maxLimit;

    public float GetProgress() => (float)currentAmount / maxLimit;

    public string GetText() => Invariant($"{currentAmount}/{maxLimit}");

    public void Load() => currentAmount = Math.Clamp(PlayerPrefsTracked.GetInt(AmountKey), 0, maxLimit);

    public void Add(int keys)
    {
        currentAmount += keys;
        // Overflow is measured before the cap removes it: with a limit of 10, 8 keys plus 5 make
        // 13, so 3 are missed and 10 kept.
        CheckMissAmount();
        currentAmount = Math.Min(currentAmount, maxLimit);
        SaveData();
    }

    /// <summary>Does not flush.</summary>
    public void SaveData() => PlayerPrefsTracked.SetInt(AmountKey, currentAmount);

    private void CheckMissAmount() => missAmount += Math.Max(0, currentAmount - maxLimit);
}
