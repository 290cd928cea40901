using Game.Base.Saves;
using Game.Economy.Waits;

namespace Game.Content.Stories;

/// <summary>The table of stories.</summary>
public sealed class RuravSelection_SO : DataAsset
{
    [Items]
    public RuravData[] ruravDatas = [];

    /// <summary>A story that is not listed gives the first entry.</summary>
    public RuravData GetGameSO(Rurav rurav) => Array.Find(ruravDatas, entry => entry.rurav == rurav) ?? ruravDatas[0];
}

/// <summary>One story of the table.</summary>
public sealed class RuravData
{
    public Rurav rurav;

    /// <summary>Filled from <see cref="add_ruravSo"/> when the story is first needed.</summary>
    public RuravSo? ruravSo;

    /// <summary>The story's own waits between days.</summary>
    public required SubscriptionDataInfo subscriptionDataInfo;

    public ContentRef<RuravSo> add_ruravSo = new();
}
