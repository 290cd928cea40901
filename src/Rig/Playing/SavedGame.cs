using Game.Shell.Keys;

namespace Simulation.Playing;

/// <summary>Writes the keys of a player who has come some way, so that a test need not play there.</summary>
public static class SavedGame
{
    /// <summary>The hero is set up, the story is selected, and the lessons of the days before are behind the player.</summary>
    public static void At(Rurav story, int day)
    {
        PlayerPrefsTracked.SetInt(SaveKey.HeroIsSetUp, 1);
        PlayerPrefsTracked.SetInt(SaveKey.Initialized, 1);
        PlayerPrefsTracked.SetString(SaveKey.SelectedCharacter, "AFRICAN");
        PlayerPrefsTracked.SetString(SaveKey.SelectedRurav, story.ToString());
        RuravPlayerPrefs.SetInt(SaveKey.Intro, 1);
        RuravPlayerPrefs.SetInt(SaveKey.CurrentDay, day);
        if (story.IsMain() && day > 1)
        {
            PlayerPrefsTracked.SetString(SaveKey.BabyName, "Liam");
        }

        if (story.IsMain() && day > 6)
        {
            Array.ForEach([SaveKey.CostumesUnlocked, SaveKey.BusinessUnlocked, SaveKey.DuesUnlocked], key =>
                RuravPlayerPrefs.SetInt(key, 1));
        }

        PlayerPrefsTracked.Save();
    }
}
