using Game.Cutscenes.Motion;

namespace Game.Cutscenes.Tracks;

/// <summary>Drives an <see cref="AutoTransformAnimator"/> from its clips' own time, so that it stands still with the timeline.</summary>
public sealed class AutoTransformAnimatorTimelineTrack : CueTrack<AutoTransformAnimatorTimelineClip>
{
    protected override TrackMixer CreateMixer(Staging stage) =>
        new AutoTransformAnimatorTimelineMixer(this, stage.Find<AutoTransformAnimator>(Of));
}

public sealed class AutoTransformAnimatorTimelineClip : TimelineClip
{
    public AutoTransformAnimatorTimelineBehaviour template = new();

    protected override bool Blends => false;
}

public sealed class AutoTransformAnimatorTimelineBehaviour
{
    /// <summary>Only stored: a release restores the pose either way.</summary>
    public bool restoreInitialStateOnStop = true;

    /// <summary>Leaves the animator switched off when the clip is over.</summary>
    public bool stopAnimatorAfterClip;
}
