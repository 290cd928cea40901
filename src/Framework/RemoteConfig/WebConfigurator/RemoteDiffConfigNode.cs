using Kestrum.Config;

namespace Kestrum.WebConfigurator;

/// <summary>What a diff says about itself. As it is patched in with the rest, this is always the diff in force.</summary>
public sealed class RemoteDiffConfigNode : ConfigNode
{
    public const string ConfigKey = "diffInfo";

    /// <summary>Empty for a group's diff, which is no experiment.</summary>
    public string? experimentUuid = "";

    /// <summary>The variant within its experiment, as attribution is told.</summary>
    public string? experimentDiffShortId = "";
    public string? diffUuid = "";
    public string? groupName = "";

    public static RemoteDiffConfigNode Current => Core.Config.GetConfigNode<RemoteDiffConfigNode>(ConfigKey) ?? new();

    public override string Key => ConfigKey;
}
