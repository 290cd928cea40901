/*
 * Plays one actor in one run by combining its route, its body clips and its face. Prepare builds
 * the body and face scores only where cues or an animator call for them. Each evaluation then
 * places the actor, switches it on or off and shows both scores. The route is applied again after
 * all tracks have been evaluated, and stopping the run releases the scores.
 */
using Engine.Animation;

namespace Engine.Timelines.Tracks;

internal sealed class ActorMixer(ActorTrack track, Staging stage, Route route) : TrackMixer
{
    private readonly ActorTrack.Act[] _entrances =
        [.. track.Sorted<ActorTrack.Act>().Where(act => act is ActorTrack.Put or ActorTrack.Exit)];
    private BodyScore? _body;
    private FaceScore? _face;

    private SceneObject Actor => route.Placement.Owner;

    internal override void Prepare()
    {
        // A walk alone does not require an Animator, so a prop can move without one; a Play does,
        // and Bodies throws if none is found.
        if (track.Cues.Exists(act => act is ActorTrack.Play) || Actor.Get<Animator>() != null)
        {
            _body = new BodyScore(track, stage, route, Bodies<Animator>());
        }

        if (track.Cues.Exists(act => act is ActorTrack.Mood or ActorTrack.Talk or ActorTrack.Look or ActorTrack.Shape))
        {
            stage.Faces[route.Placement] = _face = new FaceScore(track, stage, Bodies<Face>());
        }
    }

    protected internal override void Evaluate(in TimelineFrame frame)
    {
        if (Actor == null)
        {
            return;
        }

        route.Apply(frame.Time);
        Actor.ActiveSelf = IsOnStage(frame.Time);
        _body?.Show(frame);
        _face?.Show(frame.Time, frame.Overtime);
    }

    // The hand or the vehicle that carries it may have moved since.
    protected internal override void AfterEvaluate(in TimelineFrame frame) => route.Apply(frame.Time);

    protected internal override void OnRunStopped()
    {
        _body?.Release();
        _face?.Release();
    }

    /// <summary>The actor's own, or else those of its children: a person may have several bodies, of which one is shown.</summary>
    private T[] Bodies<T>() where T : Component
    {
        T[] found = Actor.Get<T>() is { } own ? [own] : [.. Actor.Placement.Children.Select(child => child.Owner.Get<T>()).OfType<T>()];
        return found is [] ? throw new FormatException($"\"{track.Of}\" has no {typeof(T).Name}.") : found;
    }

    private bool IsOnStage(double time)
    {
        var isOn = _entrances is not [ActorTrack.Put, ..];
        foreach (var act in _entrances)
        {
            // The last entrance begun decides: after a Put at 3 and an Exit at 8, the actor is on
            // at 5 and off at 9. A Put also lapses once the set differs from the one at its time.
            isOn = act.At > time ? isOn : act is ActorTrack.Put && stage.SetAt(act.At) == stage.SetAt(time);
        }

        return isOn;
    }
}
