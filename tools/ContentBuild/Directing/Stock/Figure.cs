/*
 * Poses a body once in one clip and keeps the world matrix of its bones, from which the face, the
 * hips and the posture are worked out.
 */
using System.Numerics;
using Engine.Animation;
using Engine.Objects;
using Engine.Timelines.Tracks;

namespace ContentBuild.Directing.Stock;

/// <summary>Where the bones of a person are in one clip, who stands at the origin and looks along +z.</summary>
internal sealed class Figure
{
    private const float LowestStandingHips = 0.72f;

    private readonly Dictionary<string, Matrix4x4> _bones = [];

    public Figure(Animator body, AnimationClip clip)
    {
        Clip = clip.Name;
        Loops = clip.Loops;
        // A looping clip is measured at its start, any other at its end, where it leaves the body.
        body.Pose([new ClipSample(clip, clip.Loops ? 0f : clip.Length, 1f)]);
        foreach (var bone in body.Owner.AllInChildren<Placement>(inactive: true))
        {
            // Of bones with the same name the first counts. Matrices are copied, so later poses of
            // the body don't change them.
            _bones.TryAdd(bone.Name, bone.ToWorld);
        }
    }

    /// <summary>Its full name.</summary>
    public string Clip { get; }

    public bool Loops { get; }

    public Vector3 Face => Bone("Head").Translation
        + (Vector3.Normalize(Vector3.TransformNormal(Vector3.UnitY, Bone("Head"))) * ShotFraming.FaceAboveNeck);

    public Vector3 Hips => Bone("Hips").Translation;

    public bool Stands => Hips.Y > LowestStandingHips;

    public bool Lies => Face.Y - Hips.Y < 0.3f;

    public Matrix4x4 Bone(string name) => _bones[name];
}
