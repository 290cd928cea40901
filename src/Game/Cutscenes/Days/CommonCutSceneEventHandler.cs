namespace Game.Cutscenes.Days;

/// <summary>A day that is all content: its record names the start clip, the conversation with its first entry, and the home clip.</summary>
public abstract class CommonCutSceneEventHandler : CutSceneEventHandler
{
    public override void StartDay()
    {
        base.StartDay();
        ShowContent();
        HideButtonElipsis();
        LoadStats();
        ShowStats();
        PlayClipFromStart(cutSceneBaseData.startDayClipName);
        ContinueAt(cutSceneBaseData.startNodeId);
        ShowButtonElipsis();
    }

    public override void HomeScreenCycle()
    {
        base.HomeScreenCycle();
        PlayClipFromStart(cutSceneBaseData.homeScreenCycleClip);
    }
}

/// <summary>A common day with entry points for trying it by hand.</summary>
public abstract class TestableCommonCutSceneEventHandler : CommonCutSceneEventHandler
{
    /// <summary>Where <see cref="PlayFrom"/> starts the conversation.</summary>
    public int nodeIdForTest;

    public void PlayFrom()
    {
        ShowContent();
        ContinueAt(nodeIdForTest);
    }

    public void StartDayDebug() => StartDay();

    /// <summary>Adds the prisoner's two bodies to the record's lists. They are switched when the body type is next applied.</summary>
    public void FindCharacterAndAssign()
    {
        var prisoner = ContentRoot.Find("Characters/Gangster_Trans/Gangster_Prisoner")
            ?? ContentRoot.Find("Characters/Jack_Trans/Gangster_Prisoner");
        if (prisoner == null)
        {
            EngineLog.Error("Gangster_Prisoner nahi mila!");
            return;
        }

        var white = Enlist(prisoner.Find("character/White"), cutSceneBaseData.whiteCharacters);
        var black = Enlist(prisoner.Find("character/Black"), cutSceneBaseData.blackCharacters);
        EngineLog.Info($"Done! White: {white} | Black: {black}");
    }

    private static Placement? Enlist(Placement? body, List<Placement?> bodies)
    {
        if (body != null)
        {
            bodies.Add(body);
        }

        return body;
    }
}

public sealed class MainRuravCommonCutSceneEventHandler : CommonCutSceneEventHandler;

public sealed class RizuVazudCommonCutSceneEventHandler : CommonCutSceneEventHandler;

/// <summary>For the days of the story DadOravuz.</summary>
public sealed class PrisonRuravCommonCutSceneEventHandler : TestableCommonCutSceneEventHandler;

/// <summary>For the days of the story Vozaz_Ezovi.</summary>
public sealed class RivirAliveRuravCommonCutSceneEventHandler : TestableCommonCutSceneEventHandler;
