using System.Xml.Linq;
using Engine.Hosting;
using Game.Base.Saves;
using Game.Character;
using Game.DayPlay.Goals;
using Game.DayPlay.Stats;
using Game.Shell.Home;

namespace Rig.Playing;

/// <summary>Writes the keys of a player who has come some way, so that a test need not play there.</summary>
public static class SavedGame
{
    private const int UsualCash = 300;

    private static readonly Action<Rurav, int>[] Features = Contributions.Of<SavedByDayAttribute, Action<Rurav, int>>();

    /// <summary>The last day of the main story that can be played, as the content build has listed them.</summary>
    public static int LastDay =>
        XElement.Load(Path.Combine(WorkingCopy.BuiltContent ?? "", "data/data/stories/Marvane/days.xml")).Elements().Count() - 1;

    /// <summary>The hero is set up, the story is selected, and what came before the day is behind the player.</summary>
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

        if (story.IsMain() && day > 2)
        {
            WriteGoal(day);
        }

        Array.ForEach(Features, write => write(story, day));
        PlayerPrefsTracked.Save();
    }

    /// <summary>The deposit is set on day 2 and paid on day 3; the second bill is set on day 6 and paid on day 22.</summary>
    private static void WriteGoal(int day)
    {
        RuravPlayerPrefs.SetInt(MilestoneManager.BegunKey, 1);
        RuravPlayerPrefs.SetInt(StatId.Cash, UsualCash);
        new MilestoneSave { currentIndex = day > 6 ? 1 : 0, isCurrentComplete = day is (> 3 and <= 6) or > 22 }.Save();
    }
}
