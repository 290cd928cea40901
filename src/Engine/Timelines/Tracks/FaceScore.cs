/*
 * Works out an actor's mood, speech, gaze and face shapes from sorted cues and writes them to all
 * of the actor's faces. The constructor looks up the gaze targets once and keeps the first face's
 * state from before. Show then derives everything from the time it is given, without memory of
 * earlier calls, so times may come in any order. LookedAt answers for the gaze alone and writes
 * nothing, and Release puts the remembered state back.
 */
using Engine.Animation;

namespace Engine.Timelines.Tracks;

/// <summary>What an actor's face does at any time. It writes only the kinds of things that the track has cues for.</summary>
internal sealed class FaceScore
{
    private readonly Face[] _faces;
    private readonly ActorTrack.Mood[] _moods;
    private readonly ActorTrack.Talk[] _talks;
    private readonly ActorTrack.Look[] _looks;
    /// <summary>
    /// Runs parallel to _looks, index for index. Null stands for a cue that looks at nothing.
    /// </summary>
    private readonly Placement?[] _lookedAt;
    private readonly ActorTrack.Shape[] _shapes;
    private readonly (Mood Mood, float Strength, Placement? LookAt) _before;

    public FaceScore(ActorTrack track, Staging stage, Face[] faces)
    {
        _faces = faces;
        _moods = track.Sorted<ActorTrack.Mood>();
        _talks = track.Sorted<ActorTrack.Talk>();
        _looks = track.Sorted<ActorTrack.Look>();
        _shapes = track.Sorted<ActorTrack.Shape>();
        _lookedAt = Array.ConvertAll(_looks, look => look.To is "" ? null : ShownBody(stage.Find<Placement>(look.To, look.At)));
        // Read from the first face only and later restored to all of them, so there must be at
        // least one face, not yet driven by this score.
        _before = (faces[0].Mood, faces[0].MoodStrength, faces[0].LookAt);
        foreach (var shape in _shapes.Where(shape => !Face.Knows(shape.Name)))
        {
            stage.Report($"A face has no shape \"{shape.Name}\".");
        }
    }

    /// <param name="time">Before 0, nothing has begun.</param>
    /// <param name="overtime">Seconds for which that time has been held.</param>
    public void Show(double time, double overtime = 0)
    {
        var mood = Latest(_moods, time, overtime);
        foreach (var face in _faces)
        {
            if (_moods is not [])
            {
                (face.Mood, face.MoodStrength) = mood < 0 ? (_before.Mood, _before.Strength) : (_moods[mood].Is, _moods[mood].Strength);
            }

            if (_talks is not [])
            {
                face.Talking = Latest(_talks, time, overtime) >= 0;
            }

            if (_looks is not [])
            {
                face.LookAt = LookedAt(time, overtime);
            }

            foreach (var shape in _shapes)
            {
                face.AddShape(shape.Name, WeightOf(shape.Name, (float)time, (float)overtime));
            }
        }
    }

    /// <summary>
    /// A running cue with an empty target gives null, which is not the same as no running cue: that
    /// gives back the earlier gaze.
    /// </summary>
    public Placement? LookedAt(double time, double overtime = 0) =>
        Latest(_looks, time, overtime) is >= 0 and var look ? _lookedAt[look] : _before.LookAt;

    /// <summary>
    /// At -1 no cue has begun, so mood and gaze fall back to the remembered ones, talking stops and
    /// shapes get weight 0.
    /// </summary>
    public void Release() => Show(-1);

    private static Placement? ShownBody(Placement? item) => item == null ? null : Staging.PersonOf(item).Alive() ?? item;

    /// <summary>
    /// Searches from the end, so of two overlapping cues the later in order wins, and the earlier
    /// one shows again once the later no longer covers the time. Returns -1 when none does.
    /// </summary>
    private static int Latest<T>(T[] cues, double time, double overtime) where T : Cue
    {
        var index = cues.Length - 1;
        while (index >= 0 && !cues[index].Covers(time, overtime))
        {
            index--;
        }

        return index;
    }

    private float WeightOf(string name, float time, float overtime)
    {
        var weight = 0f;
        foreach (var shape in _shapes)
        {
            if (shape.Name == name && shape.Covers(time, overtime))
            {
                // The distance in seconds to the nearer end of the cue. One from 2 to 5 with a
                // Fade of 1 is half in at 2.5 and half out at 4.5; one without a length doesn't
                // fade out.
                var fromEdge = Math.Min(time + overtime - shape.At, shape.For is null ? float.MaxValue : shape.End - time - overtime);
                // Each cue pulls the weight so far towards its own instead of adding to it, so
                // overlapping cues of one name cross-fade.
                weight = float.Lerp(weight, shape.Weight, shape.Fade > 0f ? Maths.SmoothStep(fromEdge / shape.Fade) : 1f);
            }
        }

        return weight;
    }
}
