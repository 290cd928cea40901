using Game.Base.Saves;
using Game.Character;
using Game.Shell.Home;

namespace Rig.Playing;

/// <summary>Writes the keys of a player who has come some way, so that a test need not play there.</summary>
public static class SavedGame
{
    /// <summary>The hero is set up, the story is selected, and the lessons of the days before are behind the player.</summary>
    public static void At(Rurav story, int day)
    {
        PlayerPrefsTracked.SetInt(HeroKeys.HeroIsSetUp, 1);
        PlayerPrefsTracked.SetInt(HomeKeys.Initialized, 1);
        PlayerPrefsTracked.SetString(HeroKeys.SelectedCharacter, "AFRICAN");
        PlayerPrefsTracked.SetString(SaveKey.SelectedRurav, story.ToString());
        RuravPlayerPrefs.SetInt(HomeKeys.Intro, 1);
        RuravPlayerPrefs.SetInt(SaveKey.CurrentDay, day);
        if (story.IsMain() && day > 1)
        {
            PlayerPrefsTracked.SetString(HeroKeys.BabyName, "Liam");
        }

        if (story.IsMain() && day > 6)
        {
            Array.ForEach([HomeKeys.CostumesUnlocked, HomeKeys.BusinessUnlocked, HomeKeys.DuesUnlocked], key =>
                RuravPlayerPrefs.SetInt(key, 1));
        }

        PlayerPrefsTracked.Save();
    }
}
