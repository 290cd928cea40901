using Game.Base.Saves;

namespace Game.Character.Outfits;

/// <summary>What every wearer puts on when it is switched on, in all stories: for each type, a position in its group.</summary>
internal static class WornClothes
{
    public const string PREF_OUTFIT = "custom.outfit.index";
    public const string PREF_HAT = "custom.hat.index";

    public static int? IndexOf(ClothType type) => PlayerPrefsTracked.HasKey(KeyOf(type)) ? PlayerPrefsTracked.GetInt(KeyOf(type)) : null;

    public static void Store(ClothType type, int index)
    {
        if (IndexOf(type) != index)
        {
            PlayerPrefsTracked.SetInt(KeyOf(type), index);
            PlayerPrefsTracked.Save();
        }
    }

    public static void TakeOffHat() => PlayerPrefsTracked.DeleteKey(PREF_HAT);

    private static string KeyOf(ClothType type) => type == ClothType.Outfit ? PREF_OUTFIT : PREF_HAT;
}
