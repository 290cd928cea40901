using Game.DayPlay.Import;

namespace Game.Cutscenes.Days.Pattern;

/// <summary>Where a day chooses the hero's body earlier than at the end of a step.</summary>
[Flags]
public enum EarlyBodies
{
    None = 0,
    AtStart = 1,
    AtHome = 2,
    AtHook = 4,
}

/// <summary>
/// Day 21 and all from 28 on: one clip opens the day, one plays behind the home screen. Each of its clips names its director itself.
/// </summary>
/// <param name="day">As the conversation counts; the numbers in the class names lag behind until day 32.</param>
/// <param name="openingClip">The id of the clip that opens the day.</param>
/// <param name="openingEntry">Where the conversation starts.</param>
/// <param name="homeClip">The id of the clip behind the home screen.</param>
public abstract class PatternDayHandler(int day, string openingClip, int openingEntry, string homeClip) : CutSceneEventHandler
{
    public override string ConversationTitle => DialogueContract.TitleOfDay(day);

    protected virtual EarlyBodies Early => EarlyBodies.None;

    public override void StartDay()
    {
        base.StartDay();
        ShowContent();
        WithBodies(EarlyBodies.AtStart, () =>
        {
            HideButtonElipsis();
            LoadStats();
            ShowStats();
            PlayClipFromStart(openingClip);
            ContinueAt(openingEntry);
            ShowButtonElipsis();
        });
    }

    public override void HomeScreenCycle()
    {
        base.HomeScreenCycle();
        WithBodies(EarlyBodies.AtHome, () => PlayClipFromStart(homeClip));
    }

    /// <summary>What the day's one extra hook does.</summary>
    protected void GoOn(int inDay, int entry) => WithBodies(EarlyBodies.AtHook, () =>
    {
        ContinueInDay(inDay, entry);
        ShowButtonElipsis();
    });

    protected override void OnWake() => HideContent();

    private void WithBodies(EarlyBodies step, Action work)
    {
        if (Early.HasFlag(step))
        {
            GetMainCharcter();
            work();
        }
        else
        {
            work();
            GetMainCharcter();
        }
    }
}

/// <summary>Days 65 to 120, which go on in the green car at <paramref name="driveEntry"/>.</summary>
public abstract class DrivingDayHandler(int day, string openingClip, int openingEntry, string homeClip, int driveEntry)
    : PatternDayHandler(day, openingClip, openingEntry, homeClip)
{
    /// <summary>The day in whose conversation the drive is looked for first.</summary>
    protected virtual int DriveDay { get; } = day;

    [ContentHook]
    public void DriveCar() => GoOn(DriveDay, driveEntry);
}
