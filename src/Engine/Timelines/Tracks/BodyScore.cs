using Engine.Animation;

namespace Engine.Timelines.Tracks;

/// <summary>Which clips an actor's body plays at any time: its plays and walks, laid end to end.</summary>
internal sealed class BodyScore
{
    public const float UsualFade = 0.3f;

    private const float FastestWalk = 2.4f;
    private const int MostBlended = 4;

    private readonly List<Phrase> _phrases = [];
    private readonly ClipSample[] _samples = new ClipSample[MostBlended];
    private readonly Animator[] _animators;
    private readonly Staging _stage;
    private readonly float[] _cuts;
    private readonly float _phase;
    private ClipSample _last;
    private (ClipSample Sample, float SecondsLeft) _beforeSeam;

    public BodyScore(ActorTrack track, Staging stage, Route route, Animator[] animators)
    {
        _stage = stage;
        _animators = animators;
        _cuts = [0f, .. track.Sorted<ActorTrack.Put>().Select(put => put.At)];
        _phase = track.Of.Sum(letter => letter) * 0.618f % 4f;

        // A walk wins over a play that begins with it: nobody glides to their place in the pose that they stand there in.
        var walks = route.Walks.Where(walk => walk.Cue.Clip != "none")
            .Select(walk => (walk.Cue.At, Add: (Action)(() => AddWalk(walk.Cue, walk.End, walk.Speed))));
        var plays = track.Sorted<ActorTrack.Play>().Select(play => (play.At, Add: (Action)(() => AddPlay(play))));
        foreach (var (_, add) in plays.Concat(walks).OrderBy(entry => entry.At))
        {
            add();
        }
    }

    public void Show(in TimelineFrame frame)
    {
        var time = (float)(frame.Time + frame.Overtime);
        var count = 0;
        var left = 1f;

        // Across the seam of a loop, or a jump to a play that fades in, the pose from before it fades out, unless the actor is put
        // somewhere else there anyway.
        var current = IndexAt(time, (float)frame.Time);
        var goesOn = frame.Wrapped ? _cuts[^1] <= _stage.Asset.LoopFrom : frame.Jumped && current >= 0 && FadesInAt(time, _phrases[current]);
        _beforeSeam = goesOn ? (_last, UsualFade) : frame.Jumped ? default : _beforeSeam;
        if (_beforeSeam is ({ Clip: not null } faded, > 0f and var seconds))
        {
            _beforeSeam = (faded with { Time = faded.Time + frame.Delta }, seconds - frame.Delta);
            _samples[count++] = _beforeSeam.Sample with { Weight = Maths.SmoothStep(seconds / UsualFade) };
            left -= _samples[0].Weight;
        }

        for (var i = current; i >= 0 && count < MostBlended && (left > 0f || i == current); i--)
        {
            var phrase = _phrases[i];
            var share = phrase.Fade > 0f && count < MostBlended - 1 ? Maths.SmoothStep((time - phrase.Start) / phrase.Fade) : 1f;
            _samples[count] = new ClipSample(phrase.Clip, phrase.From + ((time - phrase.Start) * phrase.Speed), left * share);
            _last = i == current ? _samples[count] : _last;
            left -= _samples[count++].Weight;
        }

        foreach (var animator in _animators)
        {
            if (animator != null && animator.Owner.ActiveInTree)
            {
                animator.Pose(_samples.AsSpan(0, count));
            }
        }
    }

    public void Release()
    {
        foreach (var animator in _animators.Where(animator => !animator.IsMarked))
        {
            animator.ReleasePose();
        }
    }

    private static bool FadesInAt(float time, Phrase phrase) => phrase.Fade > 0f && MathF.Abs(time - phrase.Start) < 0.001f;

    /// <summary>While time is held, what has been cued plays on, but nothing new is.</summary>
    private int IndexAt(float time, float heldAt)
    {
        var index = _phrases.Count - 1;
        while (index >= 0 && (_phrases[index].Start > time || _phrases[index].CuedAt > heldAt))
        {
            index--;
        }

        return index;
    }

    private void AddWalk(ActorTrack.Go go, float end, float speed)
    {
        if (Find(go.Clip is not "" ? go.Clip : speed > FastestWalk ? "run" : "walk") is { } clip)
        {
            // Feet that slide a little look better than a run in slow motion.
            Add(go.At, clip, clip.Speed > 0f ? Math.Clamp(speed / clip.Speed, 0.7f, 2.4f) : 1f, from: 0f);
            AddFollower(go.At, end, go.Then);
        }
    }

    private void AddPlay(ActorTrack.Play play)
    {
        if (Find(play.Clip) is not { } clip)
        {
            return;
        }

        var resting = _phrases.FindLast(phrase => phrase.Start <= play.At && phrase.Clip.Loops && phrase.Clip.Speed == 0f);
        Add(play.At, clip, play.Speed, play.From, play.Fade);
        var seconds = play.For
            ?? (clip.Loops || play.Speed <= 0f ? null : Math.Max(0f, ((clip.Length - (play.From ?? 0f)) / play.Speed) - UsualFade));
        if (seconds is { } length && play.Then != "hold")
        {
            AddFollower(play.At, play.At + length, play.Then is not "" ? play.Then : resting?.Clip.Name ?? "idle");
        }
    }

    private void AddFollower(float cuedAt, float start, string name)
    {
        if (Find(name) is { } clip)
        {
            Add(start, clip, 1f, from: null);
            _phrases[^1] = _phrases[^1] with { CuedAt = cuedAt };
        }
    }

    /// <summary>Takes the place of whatever was to follow by itself from then on.</summary>
    private void Add(float start, AnimationClip clip, float speed, float? from, float fade = UsualFade)
    {
        _phrases.RemoveAll(phrase => phrase.Start >= start - 0.001f);
        _phrases.Add(new Phrase(start, clip, from ?? (clip.Loops ? _phase : 0f), speed, _cuts.Contains(start) ? 0f : fade));
    }

    private AnimationClip? Find(string name)
    {
        var clip = _animators[0].FindClipLike(name);
        if (clip is null)
        {
            _stage.Report($"\"{_animators[0].Name}\" has no clip \"{name}\".");
        }

        return clip;
    }

    private sealed record Phrase(float Start, AnimationClip Clip, float From, float Speed, float Fade)
    {
        public float CuedAt { get; init; } = Start;
    }
}
