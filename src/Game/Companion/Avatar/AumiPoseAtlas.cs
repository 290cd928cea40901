namespace Game.Companion.Avatar;

/// <summary>The rest pose of the bones that move scripts may turn, and the named moves. All in the frame of the imported model.</summary>
public sealed record AumiPoseAtlas(AumiPoseAtlasBone[]? Bones, AumiPoseAtlasPrim[]? Prims)
{
    public const string Address = "aumi/pose_atlas";
}

/// <param name="Name">The node's exact name.</param>
/// <param name="Q">Its local rotation at rest: x, y, z, w.</param>
public sealed record AumiPoseAtlasBone(string Name, float[] Q);

public sealed record AumiPoseAtlasPrim(string Name, AumiPoseAtlasTarget[]? Targets);

/// <param name="Bone">One of the atlas's bones.</param>
/// <param name="Axis">In the frame of the bone's parent.</param>
/// <param name="W">Degrees for each unit of the channel's value.</param>
public sealed record AumiPoseAtlasTarget(string? Bone, float[]? Axis, float W);
