using Engine.Rendering;
using Engine.Tweening;

namespace Engine.Timelines.Tracks;

/// <summary>How much of a person a shot shows.</summary>
public enum ShotSize
{
    /// <summary>A thing in a hand, a face alone.</summary>
    Detail,

    /// <summary>Head and shoulders.</summary>
    Close,

    /// <summary>From the hips up.</summary>
    Medium,

    /// <summary>Head to foot.</summary>
    Full,

    Wide,
}

/// <summary>Films the scene, shot by shot, with the camera or virtual camera that "of" names, or the one nearest to the director.</summary>
public sealed class CameraTrack : CueTrack<CameraTrack.Shot>
{
    protected internal override int Order => 10;

    protected internal override TrackMixer? CreateMixer(Staging stage) =>
        FindLens(stage) is { } camera && Cues.Count > 0 ? new CameraMixer(camera, Sorted<Shot>(), stage) : null;

    private Component? FindLens(Staging stage) =>
        stage.TryFind<Camera>(Of).Alive() ?? (Component?)(Of is "" ? null : stage.TryFind<VirtualCamera>(Of)) ?? stage.Find<Camera>(Of);

    /// <summary>
    /// Framed on somebody, or taken from a spot; with neither, from the set's own "Camera" mark. Its movement takes "for"
    /// seconds, or else lasts until the next shot.
    /// </summary>
    public sealed class Shot : Cue
    {
        /// <summary>Whom or what it frames and follows; several are kept in the picture together.</summary>
        public List<Spot> On { get; set; } = [];

        public ShotSize Size { get; set; } = ShotSize.Medium;

        /// <summary>
        /// Degrees round the subject from the audience's side; positive is from the right. Left out: the side one person looks to.
        /// </summary>
        public float? Angle { get; set; }

        /// <summary>Degrees above the subject; negative looks up to it.</summary>
        public float Rise { get; set; } = 4f;

        public Spot? From { get; set; }

        /// <summary>Where the camera travels.</summary>
        public Spot? To { get; set; }

        /// <summary>Left out: the subject, or the mark named like "from" with "Target" behind it.</summary>
        public Spot? Look { get; set; }

        /// <summary>What the camera pans to.</summary>
        public Spot? LookTo { get; set; }

        /// <summary>Vertical, in degrees. Left out: that of the mark, or the usual one.</summary>
        public float? Fov { get; set; }

        public float? FovTo { get; set; }

        /// <summary>The share of the distance by which it moves in; 0.1 is a slow push, a negative one pulls out.</summary>
        public float Push { get; set; }

        /// <summary>Degrees that it circles what it looks at.</summary>
        public float Orbit { get; set; }

        public float Roll { get; set; }

        /// <summary>Degrees of a hand-held camera's drift.</summary>
        public float Sway { get; set; }

        /// <summary>Degrees of a jolt at its start that dies away.</summary>
        public float Shake { get; set; }

        /// <summary>Seconds of gliding over from the shot before; 0 cuts.</summary>
        public float Blend { get; set; }

        public Ease Ease { get; set; } = Ease.InOutSine;
    }
}
