using Game.Content.Stories;

namespace Game.DayPlay.Runner;

/// <summary>The server folders of the stories' day files, as an asset.</summary>
public sealed class RuravRCListSO : DataAsset
{
    public RuravRCList? ruravRCList;

    public void DumpJson() => EngineLog.Info(Json.Write(ruravRCList, indented: true));
}
