using Game.Base.Saves;
using Game.Character;

namespace Game.Cutscenes.Days.Pattern;

// Days that choose between the hero's two bodies themselves. Without a stored body type, all stay as the scene has them.

/// <summary>One body of each type, in prison clothes.</summary>
public abstract class PrisonerPairDayHandler(int day, string openingClip, int openingEntry, string homeClip)
    : PatternDayHandler(day, openingClip, openingEntry, homeClip)
{
    public required SceneObject prisonerWhite;
    public required SceneObject prisonerBlack;

    public override void GetMainCharcter() => HeroBodies.ShowStored(prisonerWhite, prisonerBlack);
}

/// <summary>One body of each type.</summary>
public abstract class PairDayHandler(int day, string openingClip, int openingEntry, string homeClip)
    : PatternDayHandler(day, openingClip, openingEntry, homeClip)
{
    public required SceneObject White;
    public required SceneObject Black;

    public override void GetMainCharcter() => HeroBodies.ShowStored(White, Black);
}

/// <summary>Several bodies of each type, in prison.</summary>
public abstract class PrisonerListsDayHandler(int day, string openingClip, int openingEntry, string homeClip)
    : PatternDayHandler(day, openingClip, openingEntry, homeClip)
{
    public List<Placement?> prisonerWhite = [];
    public List<Placement?> prisonerBlack = [];

    public override void GetMainCharcter() => HeroBodies.ShowStored(prisonerWhite, prisonerBlack);
}

/// <summary>Several bodies of each type, on a day with a drive.</summary>
public abstract class DrivingListsDayHandler(int day, string openingClip, int openingEntry, string homeClip, int driveEntry)
    : DrivingDayHandler(day, openingClip, openingEntry, homeClip, driveEntry)
{
    public List<Placement?> White = [];
    public List<Placement?> Black = [];

    public override void GetMainCharcter() => HeroBodies.ShowStored(White, Black);
}

/// <summary>Days 29 to 31. Whether the hero has put on the white coat is saved, and so lasts from one day to the next.</summary>
public abstract class DoctorDayHandler(int day, string openingClip, int openingEntry, string homeClip)
    : PatternDayHandler(day, openingClip, openingEntry, homeClip)
{
    /// <summary>Global: 1 in the white coat.</summary>
    public const string IsDoctorKey = "IsDoctor";

    /// <summary>The hero as usual, and as a doctor.</summary>
    public List<SceneObject> maincharcter = [];

    public required SceneObject doctorWhite;
    public required SceneObject doctorBlack;

    /// <summary>A saved value that names no entry counts as the hero as usual.</summary>
    public override void GetMainCharcter()
    {
        var stored = PlayerPrefsTracked.GetInt(IsDoctorKey, 0);
        maincharcter.ForEach(hero => hero.SetActive(false));
        (maincharcter.ElementAtOrDefault(stored) ?? maincharcter.FirstOrDefault())?.SetActive(true);
        if (stored == 1)
        {
            HeroBodies.ShowStored(doctorWhite, doctorBlack);
        }
    }
}
