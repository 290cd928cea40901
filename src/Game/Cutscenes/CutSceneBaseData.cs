using Game.Character;

namespace Game.Cutscenes;

/// <summary>A timeline under the name by which code, scripts and signals ask for it.</summary>
public sealed class CutSceneClip
{
    /// <summary>Compared exactly, case included.</summary>
    public string id = "";

    public TimelineAsset? playableAsset;

    /// <summary>Most days leave it out: their handler fills in the day's one director when it wakes.</summary>
    public TimelineDirector? playableDirector;

    /// <summary>Puts the timeline on its director; without a time, at the one where that stands. Gives the director.</summary>
    internal TimelineDirector? Cue(double? time, bool play = true)
    {
        if (playableDirector == null)
        {
            EngineLog.Warning($"CutSceneClip '{id}' has no director.");
            return null;
        }

        playableDirector.Asset = playableAsset;
        playableDirector.Time = time ?? playableDirector.Time;
        if (play)
        {
            playableDirector.Play();
        }

        return playableDirector;
    }

    internal static void WarnOfMissing(string id) => EngineLog.Warning($"CutSceneClip with id '{id}' not found!");
}

public sealed class CutSceneList
{
    /// <summary>A label for authors.</summary>
    public string dayName = "";

    [Items]
    public List<CutSceneClip> cutSceneClips = [];

    /// <summary>Of two clips with one id, the first.</summary>
    public CutSceneClip? Find(string id) => cutSceneClips.Find(clip => clip.id == id);
}

/// <summary>A day's clips and where it starts. Handlers that are written for one day name their own start.</summary>
public sealed class CutSceneBaseData
{
    public CutSceneList cutSceneList = new();

    /// <summary>The title of the day's conversation.</summary>
    public string conversationID = "";

    public int startNodeId;
    public string startDayClipName = "";
    public string homeScreenCycleClip = "";
    public List<Placement?> whiteCharacters = [];
    public List<Placement?> blackCharacters = [];

    /// <summary>Shows the bodies of the stored type and hides the others. Before the hero's set-up nothing changes.</summary>
    public void GetMainCharacter() => HeroBodies.ShowStored(whiteCharacters, blackCharacters);
}
