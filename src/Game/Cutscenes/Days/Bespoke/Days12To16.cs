namespace Game.Cutscenes.Days.Bespoke;

// The bare numbers are entries of the day's conversation.

/// <summary>Day 12: the blackout, Juno under her lamp, and Razor at his gate.</summary>
public sealed class Day10CutSceneEventHandler() : BespokeDayHandler(day: 12)
{
    public override void StartDay()
    {
        WakeUp(1, meeting: null);
        ShowButtonElipsis();
    }

    [ContentHook]
    public void PlayMeetBlaze() => Meet("1-Meet_Blaze");

    [ContentHook]
    public void WarnHim()
    {
        PlayScreen.ShowSharedCamera(false);
        ShowAt(19);
    }
}

/// <summary>Day 13: four hundred boxes leave the warehouse in one night.</summary>
public sealed class Day12CutSceneEventHandler() : VehicleDayHandler(day: 13)
{
    public override void StartDay() => Open("1-Day-12_Start", 38);

    [ContentHook]
    public void GOToWareHouse() => GoToWarehouse(inDay: 13);

    [ContentHook]
    public void RazerHappy() => ShowAt(98);
}

/// <summary>Day 14: Mrs. Pim's story of 1974.</summary>
public sealed class Day12_02CutSceneEventHandler() : VehicleDayHandler(day: 14)
{
    public override void StartDay() => Open("1_Day12_2_Start", 443);
}

/// <summary>Day 15: forty jars for the house on the hill.</summary>
public sealed class Day13CutSceneEventHandler() : BespokeDayHandler(day: 15)
{
    public override void StartDay()
    {
        WakeUp(178, EnterMention);
        ShowButtonElipsis();
    }

    [ContentHook]
    public void EnterMention()
    {
        FadeAndMeet("1-Enter_Mansion");
        ShowButtonElipsis();
    }

    [ContentHook]
    public void RazerHappy() => ShowAt(180);
}

/// <summary>Day 16: the lady in white, and a ride with a cake.</summary>
public sealed class Day14CutSceneEventHandler() : BespokeDayHandler(day: 16)
{
    private const int CakeRide = 4;

    public override void StartDay()
    {
        AfterRide(CakeRide, ReachAtCheckPost);
        WakeUp(178, MeetElina);
        ShowButtonElipsis();
    }

    [ContentHook]
    public void MeetElina()
    {
        FadeAndMeet("1-Day-14_Start");
        ShowButtonElipsis();
    }

    [ContentHook]
    public void GOToWareHouse() => GoToWarehouse(inDay: 16);

    [ContentHook]
    public void PlayMiniGame() => Ride(CakeRide);

    [ContentHook]
    public void ReachAtCheckPost() => ArriveAt(228);

    [ContentHook]
    public void ReachAtMenstion()
    {
        PlayScreen.Fade();
        ShowAt(245);
    }
}
