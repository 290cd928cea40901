namespace Game.Testers;

/// <summary>The settings of the debug menu. It opens only while both switches are on.</summary>
public sealed class DebugBuildConfig_SO : DataAsset
{
    public bool isDebugModeOn;
    public int addDiamond;

    /// <summary>Taken by both reduce buttons: from the gems, and from the skip tokens.</summary>
    public int dudectDiamond;

    /// <summary>The remote values allow this version. Written once, on a copy, when the main scene starts.</summary>
    [NotAuthored]
    public bool isDebugOnFromRC { get; set; }
}
