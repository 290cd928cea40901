/*
 * Declares one handler type for each day from 65 to 120, all of them days with a drive, and leaves
 * the running of the day to the base classes. Most types only pass their values to
 * DrivingDayHandler. Those built on DrivingListsDayHandler also carry lists of bodies, from which
 * the stored body type picks. The few types with a body override a single property, either Early
 * or DriveDay, and add no steps of their own.
 */
namespace Game.Cutscenes.Days.Pattern;

// Day, opening clip, opening entry, home clip, entry of the drive. Scenes and day files name the types, so each day has its own.
public sealed class Day65CutSceneEventHandler() : DrivingDayHandler(65, "1_D65_Start", 2445, "0_D65_Homescreen", 2509);
public sealed class Day66CutSceneEventHandler() : DrivingDayHandler(66, "1_D66_Start", 2221, "0_D66_Homescreen", 2288);
/// <summary>
/// Has the same opening and drive entries as day 66; only the day number and the clips tell the two
/// apart.
/// </summary>
public sealed class Day67CutSceneEventHandler() : DrivingDayHandler(67, "1_D67_Start", 2221, "0_D67_Homescreen", 2288);
/// <summary>
/// The drive entry 2288 is lower than the opening entry 2325, so a drive need not come later in the
/// numbering. The same 2288 recurs on several days up to day 86.
/// </summary>
public sealed class Day68CutSceneEventHandler() : DrivingDayHandler(68, "1_D68_Start", 2325, "0_D68_Homescreen", 2288);
public sealed class Day69CutSceneEventHandler() : DrivingDayHandler(69, "1_D69_Start", 2396, "0_D69_Homescreen", 2288);
public sealed class Day70CutSceneEventHandler() : DrivingDayHandler(70, "1_D70_Start", 2475, "0_D70_Homescreen", 2544);
public sealed class Day71CutSceneEventHandler() : DrivingDayHandler(71, "1_D71_Start", 2608, "0_D71_Homescreen", 2288);

public sealed class Day72CutSceneEventHandler() : DrivingListsDayHandler(72, "1_D72_Start", 2747, "0_D72_Homescreen", 2684)
{
    /// <summary>
    /// Flags joined with a bitwise or: this day asks for the hook and the home screen, but not for
    /// the start.
    /// </summary>
    protected override EarlyBodies Early => EarlyBodies.AtHook | EarlyBodies.AtHome;
}

public sealed class Day73CutSceneEventHandler() : DrivingListsDayHandler(73, "1_D73_Start", 2580, "0_D73_Homescreen", 2667)
{
    /// <summary>
    /// Adds AtStart to the two flags of day 72. Days on the same base without this override, such
    /// as day 81, keep the inherited value.
    /// </summary>
    protected override EarlyBodies Early => EarlyBodies.AtStart | EarlyBodies.AtHook | EarlyBodies.AtHome;
}

public sealed class Day74CutSceneEventHandler() : DrivingDayHandler(74, "1_D74_Start", 2746, "0_D74_Homescreen", 2704);
public sealed class Day75CutSceneEventHandler() : DrivingDayHandler(75, "1_D75_Start", 2811, "0_D75_Homescreen", 2288);
public sealed class Day76CutSceneEventHandler() : DrivingDayHandler(76, "1_DAY76_Starting", 2811, "0_DAY76_Home", 2773);
/// <summary>
/// Opening and drive use one entry, 2893. Days 81, 117 and 118 do the same with theirs, so equal
/// numbers are a normal case.
/// </summary>
public sealed class Day77CutSceneEventHandler() : DrivingDayHandler(77, "0_D77_start", 2893, "0_D77_Home screen", 2893);
public sealed class Day78CutSceneEventHandler() : DrivingDayHandler(78, "1_D78_Start", 2894, "0_D78_Homescreen", 2969);
/// <summary>
/// The numbering drops from 2894 on day 78 to 1391 here, so entries cannot be checked by comparing
/// them with the day before.
/// </summary>
public sealed class Day79CutSceneEventHandler() : DrivingDayHandler(79, "1_DAY79_Starting", 1391, "0_DAY79_Homescreen", 1412);
public sealed class Day80CutSceneEventHandler() : DrivingDayHandler(80, "01_Day80_start", 1493, "0_Day80_Homescreen", 2288);
public sealed class Day81CutSceneEventHandler() : DrivingListsDayHandler(81, "1_D81_start", 2720, "0_D81_Homescreen", 2720);
public sealed class Day82CutSceneEventHandler() : DrivingDayHandler(82, "01_Day82_start", 2798, "00_Day82_Homescreen", 2807);
public sealed class Day83CutSceneEventHandler() : DrivingDayHandler(83, "1_DAY83_Starting", 2861, "0_DAY83_Homescreen", 2288);
public sealed class Day84CutSceneEventHandler() : DrivingDayHandler(84, "1_D84_Start", 2922, "0_D84_Homescreen", 2288);
public sealed class Day85CutSceneEventHandler() : DrivingDayHandler(85, "1_D85_Start", 2970, "0_D85_Homescreen", 2288);
public sealed class Day86CutSceneEventHandler() : DrivingDayHandler(86, "1_D86_Start", 2862, "0_D86_Homescreen", 2288);
public sealed class Day87CutSceneEventHandler() : DrivingDayHandler(87, "1_DAY87_Starting", 2925, "0_DAY87_Home", 2970);
public sealed class Day88CutSceneEventHandler() : DrivingDayHandler(88, "1_DAY88_Start", 3000, "0_D88_Homescreen", 3015);
public sealed class Day89CutSceneEventHandler() : DrivingDayHandler(89, "01_Day_89_Start", 3066, "00_Day_89_Homescreen", 3086);
public sealed class Day90CutSceneEventHandler() : DrivingDayHandler(90, "0_D90_Start", 3137, "00_D90_Homescreen", 3178);
public sealed class Day91CutSceneEventHandler() : DrivingDayHandler(91, "1_D91_Start", 2935, "0_D91_Homescreen", 2971);
/// <summary>
/// Days 92 to 99 all open at 3137, as day 90 does, and drive at 3182, apart from day 94 with 3237.
/// A change to one of these entries has to be weighed for each day separately.
/// </summary>
public sealed class Day92CutSceneEventHandler() : DrivingDayHandler(92, "1_D92_Start", 3137, "0_0_D92_Homescreen", 3182);
public sealed class Day93CutSceneEventHandler() : DrivingDayHandler(93, "1_D93_Start", 3137, "0_D93_Homescreen", 3182);

public sealed class Day94CutSceneEventHandler() : DrivingListsDayHandler(94, "01_Day94_start", 3137, "00_Day94_Homescreen", 3237)
{
    /// <summary>
    /// Asks for the start and the hook, but not for the home screen, which day 73 includes.
    /// </summary>
    protected override EarlyBodies Early => EarlyBodies.AtStart | EarlyBodies.AtHook;
}

public sealed class Day95CutSceneEventHandler() : DrivingDayHandler(95, "1_D95_Start", 3137, "0_D95_Homescreen", 3182);
public sealed class Day96CutSceneEventHandler() : DrivingDayHandler(96, "1_D96_Start", 3137, "0_D96_Homescreen", 3182);
public sealed class Day97CutSceneEventHandler() : DrivingListsDayHandler(97, "1_D97_Start", 3137, "0_D97_Homescreen", 3182);
public sealed class Day98CutSceneEventHandler() : DrivingListsDayHandler(98, "1_D98_Start", 3137, "0_D98_Homescreen", 3182);
public sealed class Day99CutSceneEventHandler() : DrivingDayHandler(99, "1_D99_Start", 3137, "0_D99_Homescreen", 3182);
public sealed class Day100CutSceneEventHandler() : DrivingDayHandler(100, "01_Day100_Start", 3266, "00_Day100_Homescreen", 3341);
public sealed class Day101CutSceneEventHandler() : DrivingDayHandler(101, "1_D101_Start", 3271, "0_D101_Homescreen", 3297);
public sealed class Day102CutSceneEventHandler() : DrivingDayHandler(102, "1_D102_Start", 3271, "0_D102_Homescreen", 3280);

public sealed class Day103CutSceneEventHandler() : DrivingDayHandler(103, "1_D103_Start", 3271, "00_D103_Homescreen", 3286)
{
    /// <summary>
    /// The drive's day is 101 although this is day 103, so the drive entry 3286 goes with 101. The
    /// other types here leave DriveDay as inherited; change the day and the entry together.
    /// </summary>
    protected override int DriveDay => 101;
}

public sealed class Day104CutSceneEventHandler() : DrivingDayHandler(104, "1_D104_Start", 3325, "0_D104_Homescreen", 3353);
public sealed class Day105CutSceneEventHandler() : DrivingDayHandler(105, "1_DAY105_Starting", 3294, "0_DAY105_Homescreen", 3297);
/// <summary>
/// Both clips begin with 01 here, while day 100 uses 01 and 00 and day 105 uses 1 and 0. Each name
/// has to be copied exactly as the clip has it.
/// </summary>
public sealed class Day106CutSceneEventHandler() : DrivingDayHandler(106, "01_Day106_Start", 3320, "01_Day106_Homescreen", 3336);
/// <summary>
/// Repeats the pair 3325 and 3353 of day 104, with clips of its own.
/// </summary>
public sealed class Day107CutSceneEventHandler() : DrivingDayHandler(107, "01_Day107_start", 3325, "01_Day107_Homescreen", 3353);
/// <summary>
/// Goes back to the opening entry 3271 of days 101 to 103, but has its own drive entry, 3335.
/// </summary>
public sealed class Day108CutSceneEventHandler() : DrivingDayHandler(108, "1_D108_Start", 3271, "0_D108_Homescreen", 3335);
public sealed class Day109CutSceneEventHandler() : DrivingListsDayHandler(109, "1_D109_Start", 3446, "0_D109_Homescreen", 3421);
public sealed class Day110CutSceneEventHandler() : DrivingDayHandler(110, "1_D110_Start", 3507, "0_D110_Homescreen", 3516);
public sealed class Day111CutSceneEventHandler() : DrivingDayHandler(111, "1_DAY111_Starting", 3554, "0_DAY111_HomeScreen", 3584);
public sealed class Day112CutSceneEventHandler() : DrivingDayHandler(112, "1_D112_Start", 3650, "0_D112_Homescreen", 3664);
public sealed class Day113CutSceneEventHandler() : DrivingDayHandler(113, "1_D113_Start", 3724, "0_D113_Homescreen", 3738);
public sealed class Day114CutSceneEventHandler() : DrivingDayHandler(114, "01_Day114_start", 3796, "01_Day114_Homescreen", 3810);
public sealed class Day115CutSceneEventHandler() : DrivingDayHandler(115, "01_Day115_start", 3796, "00_Day115_HomeScreen", 3810);
public sealed class Day116CutSceneEventHandler() : DrivingDayHandler(116, "1_D116_Start", 3796, "0_D116_Homescreen", 3810);
/// <summary>
/// Still opens at 3796 like days 114 to 116, but the drive entry is now 3796 as well, where those
/// days have 3810.
/// </summary>
public sealed class Day117CutSceneEventHandler() : DrivingDayHandler(117, "01_Day117_Start", 3796, "01_Day117_Homescreen", 3796);
public sealed class Day118CutSceneEventHandler() : DrivingDayHandler(118, "1_DAY118_Starting", 3796, "0_DAY118_HomeScreen", 3796);
/// <summary>
/// Shares the drive entry 3516 with day 110, far below its own opening entry 3848.
/// </summary>
public sealed class Day119CutSceneEventHandler() : DrivingDayHandler(119, "01_Day119_start", 3848, "00_Day119_HomeScreen", 3516);
public sealed class Day120CutSceneEventHandler() : DrivingDayHandler(120, "1_D120_Start", 3847, "0_D120_Homescreen", 3903);
