using Game.Shell;

namespace Game.Cutscenes.Days.Bespoke;

// The bare numbers are entries of the day's conversation.

/// <summary>Day 22: the bill is paid, and the baby comes home.</summary>
public sealed class Day16CutSceneEventHandler() : BespokeDayHandler(day: 22)
{
    public override void StartDay() => Open("1-Day-16-Start", 299);

    public override void HomeScreenCycle()
    {
        base.HomeScreenCycle();
        PlayClipFromStart("1-Day-16-HomeScreen");
    }

    [ContentHook]
    public void RushHome() => ShowAt(337);

    [ContentHook]
    public void SignOnPaper() => ShowAt(360);
}

/// <summary>Day 23: the landlady in the kitchen.</summary>
public sealed class Day17CutSceneEventHandler() : BespokeDayHandler(day: 23)
{
    public override void StartDay()
    {
        WakeUp(360, MeetElina);
        ShowButtonElipsis();
    }

    [ContentHook]
    public void MeetElina() => FadeAndMeet("1-Day-17_Start");
}

/// <summary>Day 24: the safe behind the ugly painting.</summary>
public sealed class Day18CutSceneEventHandler() : BespokeDayHandler(day: 24)
{
    public override void StartDay() => Open("1-Day-18_Start", 460);

    /// <summary>The keypad lets the timeline go on when it closes.</summary>
    [ContentHook]
    public void OpenSafeByPSW()
    {
        PauseCutscene();
        ScriptRegistry.Current.lockerMinigame.OpenLockerKeypad();
    }
}

/// <summary>Day 25: what is in the blue bag.</summary>
public sealed class Day19CutSceneEventHandler() : BespokeDayHandler(day: 25)
{
    public override void StartDay() => Open("1-Day-19_Start", 539);
}

/// <summary>Day 26: Penny's names. Its hook looks in day 20's conversation first.</summary>
public sealed class Day20CutSceneEventHandler() : BespokeDayHandler(day: 26)
{
    public override void StartDay() => Open("1-Day-20_Start", 535);

    [ContentHook]
    public void Rush() => ShowAt(inDay: 20, 565);
}

/// <summary>Day 27: the loose step, and a ride with the names.</summary>
public sealed class Day21CutSceneEventHandler() : BespokeDayHandler(day: 27)
{
    private const int NamesRide = 5;

    public override void StartDay()
    {
        WakeUp(584, MeetElina);
        AfterRide(NamesRide, AtWarehouse);
        ShowButtonElipsis();
    }

    [ContentHook]
    public void MeetElina() => FadeAndMeet("1-Day21_Start");

    [ContentHook]
    public void StartDeliveryMinigame() => Ride(NamesRide);

    [ContentHook]
    public void AtWarehouse() => ArriveAt(651);
}
