/*
 * Declares the handlers for day 21 and days 28 to 64, mostly as constructor values passed to a
 * base class that runs the day. The choice of base decides how the hero's body is picked:
 * PatternDayHandler leaves it as inherited, while the pair, list and doctor bases bring their own
 * body fields and GetMainCharcter. Days 29 to 31 share a saved white-coat flag, which day 29
 * clears and sets and the other two only read. A type gets a body only where its day departs from
 * the pattern.
 */
using Game.Base.Saves;
using Game.Shell;

namespace Game.Cutscenes.Days.Pattern;

// Day, opening clip, opening entry, home clip. Scenes and day files name the types, so each day has its own.
public sealed class Day15_05CutSceneEventHandler() : PatternDayHandler(21, "1_Day15_5_Start", 639, "0_D15_5_Home_Screen");
/// <summary>
/// The number in the type name is not the day here: Day22 is day 28, and Day25 is day 31. From
/// Day32 on the two agree.
/// </summary>
public sealed class Day22CutSceneEventHandler() : PatternDayHandler(28, "1-D22-Start", 648, "0-D22-HomeScreen");

public sealed class Day23CutSceneEventHandler() : DoctorDayHandler(29, "1-Day-23_Start", 698, "0-D23-HomeScreen")
{
    public override void StartDay()
    {
        // Cleared before the base call, so a coat saved in an earlier run of this day is gone
        // before the base does its work.
        PlayerPrefsTracked.SetInt(IsDoctorKey, 0);
        base.StartDay();
    }

    public override void HomeScreenCycle()
    {
        // The home screen of this day comes without the coat too, so the flag is cleared ahead of
        // the base here as well.
        PlayerPrefsTracked.SetInt(IsDoctorKey, 0);
        base.HomeScreenCycle();
    }

    [ContentHook]
    public void SelectDoctorChar()
    {
        // Saved first, because GetMainCharcter reads the flag back. With 1 it shows the second
        // entry of maincharcter, or the first if there is no second, and then picks the doctor
        // body by the stored body type.
        PlayerPrefsTracked.SetInt(IsDoctorKey, 1);
        GetMainCharcter();
    }
}

/// <summary>
/// Does not touch the flag, so a coat put on during day 29 is still worn here.
/// </summary>
public sealed class Day24CutSceneEventHandler() : DoctorDayHandler(30, "1-Day-24_Start", 737, "0-D24-HomeScreen");

public sealed class Day25CutSceneEventHandler() : DoctorDayHandler(31, "1-Day-25_Start", 385, "0-D25-EndScreen")
{
    public override void HomeScreenCycle()
    {
        PlayScreen.Fade();
        base.HomeScreenCycle();
    }
}

public sealed class Day32CutSceneEventHandler() : PrisonerPairDayHandler(32, "1_Day_32_Start", 453, "1_Day_32_HomeScreen");
public sealed class Day33CutSceneEventHandler() : PrisonerPairDayHandler(33, "1_D33_Start", 545, "0_D33_Home_Screen");
public sealed class Day34CutSceneEventHandler() : PrisonerPairDayHandler(34, "1_D34_Start", 627, "0_D34_Home_Screen");
public sealed class Day35CutSceneEventHandler() : PrisonerPairDayHandler(35, "1_D35_Start", 693, "0_D35_Home_Screen");
public sealed class Day36CutSceneEventHandler() : PrisonerPairDayHandler(36, "1_D36_Start", 874, "0_D36_Homescreen");
/// <summary>
/// From here the scene fills lists of prisoner bodies instead of the one required body of each type
/// used on days 32 to 36.
/// </summary>
public sealed class Day37CutSceneEventHandler() : PrisonerListsDayHandler(37, "1_D37_Start", 736, "0_D37_Homescreen");
/// <summary>
/// The home clip begins with 1 where its neighbours begin with 0, so clip names cannot be built
/// from the day number.
/// </summary>
public sealed class Day38CutSceneEventHandler() : PrisonerListsDayHandler(38, "1_D38_Start", 802, "1_D38_Homescreen");
public sealed class Day39CutSceneEventHandler() : PatternDayHandler(39, "1_AD39_Start", 868, "0_AD39_Homescreen");
public sealed class Day40CutSceneEventHandler() : PatternDayHandler(40, "1_D40_Start", 931, "0_D40_Homescreen");
public sealed class Day41CutSceneEventHandler() : PatternDayHandler(41, "1_D41_Start", 976, "0_D41_Homescreen");
public sealed class Day42CutSceneEventHandler() : PatternDayHandler(42, "1_D42_Start", 1085, "0_D42_Homescreen");
/// <summary>
/// Opens at entry 1085 as day 42 does, and day 44 goes back to 1052. Entries neither identify a day
/// nor rise with it.
/// </summary>
public sealed class Day43CutSceneEventHandler() : PatternDayHandler(43, "1_D43_Start", 1085, "0_D43_Homescreen");
public sealed class Day44CutSceneEventHandler() : PatternDayHandler(44, "1_D44_Start", 1052, "0_D44_Homescreen");
public sealed class Day45CutSceneEventHandler() : PatternDayHandler(45, "1_D45_Start", 1134, "0_D45_HomeScreen");
public sealed class Day46CutSceneEventHandler() : PairDayHandler(46, "1_D46_Start", 1189, "0_D46_Homescreen");
public sealed class Day47CutSceneEventHandler() : PairDayHandler(47, "1_D47_Start", 1260, "0_D47_Homescreen");
public sealed class Day48CutSceneEventHandler() : PatternDayHandler(48, "1_D48_Start", 1329, "0_D48_Homescreen");
public sealed class Day49CutSceneEventHandler() : PatternDayHandler(49, "1_D49_Start", 1388, "0_D49_Homescreen");
public sealed class Day50CutSceneEventHandler() : PrisonerListsDayHandler(50, "1_D50_Start", 1462, "0_D50_Homescreen");

public sealed class Day51CutSceneEventHandler() : PrisonerListsDayHandler(51, "1_D51_Start", 1554, "0_D51_Homescreen")
{
    /// <summary>The home screen's day label on this day.</summary>
    public LocalisedText season2Day1Text = LocalisedText.Parse("Days/day_51");

    public override void HomeScreenCycle()
    {
        base.HomeScreenCycle();
        // Set after the base call, so this text is the one that stays if the base writes the label
        // too.
        ScriptRegistry.Current.initializationManager.currentDayText.Text = season2Day1Text.Get();
    }
}

public sealed class Day52CutSceneEventHandler() : PrisonerListsDayHandler(52, "1_D52_Start", 1681, "0_D52_Homescreen");
public sealed class Day53CutSceneEventHandler() : PrisonerListsDayHandler(53, "1_D53_Start", 1724, "0_D53_Homescreen");
public sealed class Day54CutSceneEventHandler() : PrisonerListsDayHandler(54, "1_D54_Start", 1766, "0_D54_Homescreen");
public sealed class Day55CutSceneEventHandler() : PrisonerListsDayHandler(55, "1_D55_Start", 1871, "0_D55_Homescreen");
public sealed class Day56CutSceneEventHandler() : PrisonerListsDayHandler(56, "1_D56_Start", 1921, "0_D56_Homescreen");
public sealed class Day57CutSceneEventHandler() : PatternDayHandler(57, "1_D57_Start", 1995, "0_D57_Homescreen");
public sealed class Day58CutSceneEventHandler() : PatternDayHandler(58, "1_D58_Start", 1995, "0_D58_Homescreen");
public sealed class Day59CutSceneEventHandler() : PatternDayHandler(59, "1_D59_Start", 2065, "0_D59_Homescreen");
public sealed class Day60CutSceneEventHandler() : PatternDayHandler(60, "1_D60_Start", 2065, "0_D60_Homescreen");
public sealed class Day61CutSceneEventHandler() : PatternDayHandler(61, "1_D61_Start", 2139, "0_D61_Homescreen");
public sealed class Day62CutSceneEventHandler() : PatternDayHandler(62, "1_D62_Start", 2234, "0_D62_Homescreen");
public sealed class Day63CutSceneEventHandler() : PatternDayHandler(63, "1_D63_Start", 2349, "0_D63_Homescreen");

public sealed class Day64CutSceneEventHandler() : PatternDayHandler(64, "1_D64_Start", 2349, "0_D64_Homescreen")
{
    /// <summary>
    /// Passes the day with the entry; both belong to this type's own day, which opened at 2349.
    /// </summary>
    [ContentHook]
    public void RazorOffice() => GoOn(inDay: 64, entry: 2389);
}

