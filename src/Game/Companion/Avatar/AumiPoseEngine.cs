/*
 * Turns the channel values of a move script into bone rotations and a hip offset. TryCreate reads
 * the atlas and ties its bones to the model's nodes by name. After that, Play, Stop and Update
 * only pass on to Channels, and Apply writes the result to the skeleton. Update has to run each
 * frame for the values to move, and Apply after the clips, or they would overwrite the pose.
 */
using System.Text.Json;
using Game.Companion.Wire;

namespace Game.Companion.Avatar;

/// <summary>Plays move scripts on a skeleton. A bone that a script turns leaves its clip for as long; all others keep theirs.</summary>
public sealed class AumiPoseEngine
{
    private const float CrouchDepth = 0.55f;

    private readonly Dictionary<string, (Placement Node, Quaternion AtRest)> _bones = [];
    private readonly Dictionary<string, AumiPoseAtlasTarget[]> _prims = [];
    private readonly Dictionary<string, Quaternion> _turns = [];
    private readonly Placement? _hips;
    private readonly Vector3 _hipsBase;

    private AumiPoseEngine(SceneObject root, AumiPoseAtlasBone[] bones, AumiPoseAtlasPrim[] prims)
    {
        var nodes = new Dictionary<string, Placement>();
        foreach (var node in root.Walk(inactive: true))
        {
            // Of several nodes with the same name, the last one walked is used.
            nodes[node.Name] = node.Placement;
        }

        // Atlas bones that the model lacks are skipped, but a known bone with fewer than four
        // numbers makes the whole atlas unusable: TryCreate catches the exception and returns
        // null.
        foreach (var bone in bones.Where(bone => bone?.Name is { } name && nodes.ContainsKey(name)))
        {
            _bones[bone.Name] = bone.Q is [var x, var y, var z, var w, ..]
                ? (nodes[bone.Name], new Quaternion(x, y, z, w))
                : throw new JsonException($"The rotation of \"{bone.Name}\" needs four numbers.");
        }

        foreach (var prim in prims.Where(prim => prim?.Name is not null))
        {
            _prims[prim.Name] = prim.Targets ?? [];
        }

        // Hips that the atlas does not list give a null node, and MoveHips then moves nothing. The
        // base position is read here, so build the engine before a clip moves the hips.
        _hips = _bones.GetValueOrDefault("Hips").Node;
        _hipsBase = _hips.Alive()?.LocalPosition ?? default;
    }

    public MoveChannels Channels { get; } = new();

    public bool Active => Channels.Active;

    /// <summary>None when the atlas is unusable, or has no bone of this model.</summary>
    public static AumiPoseEngine? TryCreate(SceneObject root, string atlasText)
    {
        try
        {
            return Json.Read<AumiPoseAtlas>(atlasText) is { Bones: { } bones, Prims: { } prims }
                && new AumiPoseEngine(root, bones, prims) is { _bones.Count: > 0 } engine
                ? engine
                : null;
        }
        catch (JsonException failure)
        {
            EngineLog.Warning($"[AumiChat] pose atlas parse failed: {failure.Message}");
            return null;
        }
    }

    public void Play(AumiMoves? moves) => Channels.Play(moves);

    /// <summary>Returns to rest over so many seconds.</summary>
    public void Stop(float seconds) => Channels.Stop(seconds);

    public void Update(float delta) => Channels.Update(delta);

    /// <summary>Writes the pose; call it after the clips have.</summary>
    public void Apply()
    {
        if (!Active)
        {
            return;
        }

        _turns.Clear();
        for (var i = 0; i < Channels.All.Count; i++)
        {
            Compose(Channels.All[i]);
        }

        foreach (var (name, turn) in _turns)
        {
            if (_bones.TryGetValue(name, out var bone))
            {
                // The turn is multiplied in front of the rest rotation, so it acts in the parent's
                // frame, as the atlas axes expect. It starts from rest, not from the clip's pose,
                // which is replaced.
                bone.Node.LocalRotation = turn * bone.AtRest;
            }
        }

        MoveHips(Channels[MoveChannels.Sway], Channels[MoveChannels.Bounce], Channels[MoveChannels.Crouch]);
    }

    private void Compose(MoveChannels.Channel channel)
    {
        // A channel without an entry in _prims turns no bone, though MoveHips may still read its
        // value.
        if (MathF.Abs(channel.Value) < MoveChannels.Slack || !_prims.TryGetValue(channel.Name, out var targets))
        {
            return;
        }

        foreach (var target in targets)
        {
            if (target is { Bone: { } bone, Axis: [var x, var y, var z, ..] })
            {
                // A value of 0.5 with a W of 30 turns by 15 degrees. Several turns of one bone are
                // multiplied, so the order of channels and targets affects the result.
                var turn = Rotations.About(new Vector3(x, y, z), channel.Value * target.W);
                _turns[bone] = _turns.GetValueOrDefault(bone, Quaternion.Identity) * turn;
            }
        }
    }

    private void MoveHips(float sway, float bounce, float crouch)
    {
        // With all three at rest the hips keep the clip's position. A crouch of 1 with a bounce of
        // 0.1 puts them 0.45 below their base.
        if (MathF.Abs(sway) > MoveChannels.Slack || MathF.Abs(bounce) > MoveChannels.Slack || MathF.Abs(crouch) > MoveChannels.Slack)
        {
            _hips.Alive()?.LocalPosition = _hipsBase + new Vector3(-sway, bounce - (CrouchDepth * crouch), 0f);
        }
    }
}
