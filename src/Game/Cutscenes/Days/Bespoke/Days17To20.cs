namespace Game.Cutscenes.Days.Bespoke;

// The bare numbers are entries of the day's conversation.

/// <summary>Day 17: Swann's offer, and a shave.</summary>
public sealed class Day15CutSceneEventHandler() : BespokeDayHandler(day: 17)
{
    public override void StartDay() => Open("1-Day-15_Start", 272);

    [ContentHook]
    public void GOToWareHouse() => GoToWarehouse(inDay: 17);

    [ContentHook]
    public void RazerHappy() => ShowAt(98);
}

/// <summary>Day 18: Razor moves in.</summary>
public sealed class Day15_02CutSceneEventHandler() : BespokeDayHandler(day: 18)
{
    public override void StartDay()
    {
        WakeUp(453, MeetRazor);
        ShowButtonElipsis();
    }

    [ContentHook]
    public void MeetRazor() => FadeAndMeet("1_Day15_2_Start");
}

/// <summary>Day 19: back at Kindly. Its hooks look in day 18's conversation first.</summary>
public sealed class Day15_03CutSceneEventHandler() : BespokeDayHandler(day: 19)
{
    public override void StartDay()
    {
        Manager.isStreetWalkUpScene = true;
        WakeUp(588, meeting: null);
    }

    [ContentHook]
    public void MeetElina() => FadeAndMeet("1_Day15_3_Start_Ch123");

    [ContentHook]
    public void GOToWareHouse() => GoToWarehouse(inDay: 18);

    [ContentHook]
    public void RazerHappy() => ShowAt(inDay: 18, 98);
}

/// <summary>Day 20: tea at a table for twenty-four.</summary>
public sealed class Day15_04CutSceneEventHandler() : BespokeDayHandler(day: 20)
{
    public override void StartDay()
    {
        WakeUp(589, MeetElina);
        ShowButtonElipsis();
    }

    [ContentHook]
    public void MeetElina() => FadeAndMeet("1_Day15_4_Start");
}
