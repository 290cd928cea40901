using Engine.Sound;

namespace Engine.Timelines.Tracks;

/// <summary>Sounds that stand still with the timeline and start in the middle with it. "of" may name a source to play through.</summary>
public sealed class SoundTrack : CueTrack<SoundTrack.Play>
{
    /// <summary>The mixer group, when no source is named.</summary>
    public string Group { get; set; } = "SFXVolume";

    public override float End => LastOf(Cues, static cue => cue.At + (cue.For ?? (cue.Loop ? 0f : cue.Clip.Alive()?.Length ?? 0f)));

    protected internal override TrackMixer? CreateMixer(Staging stage) => new Player(this, Of is "" ? null : stage.Find<SoundSource>(Of));

    /// <summary>A clip to its end, or a loop to the timeline's, unless "for" ends it sooner.</summary>
    public sealed class Play : Cue
    {
        public Clip? Clip { get; set; }

        public float Volume { get; set; } = 1f;

        public bool Loop { get; set; }

        /// <summary>Seconds of fading in, and of fading out before "for" is over.</summary>
        public float Fade { get; set; }
    }

    private sealed class Player(SoundTrack track, SoundSource? source) : TrackMixer
    {
        private readonly Voice?[] _voices = new Voice?[track.Cues.Count];

        protected internal override void Evaluate(in TimelineFrame frame)
        {
            for (var i = 0; i < _voices.Length; i++)
            {
                var cue = track.Cues[i];

                // A loop runs on, or the wheels of a ride would start to roll anew whenever its beat begins again.
                var startsAgain = !cue.Loop && (frame.Jumped || (frame.Wrapped && cue.At >= Run.Asset.LoopFrom));
                if (startsAgain || !cue.Covers(frame.Time))
                {
                    Silence(i);
                }

                if (cue.Clip != null && cue.Covers(frame.Time))
                {
                    var local = (float)frame.Time - cue.At;
                    var fade = cue.Fade > 0f
                        ? Maths.Clamp01(Math.Min(local + (float)frame.Overtime, (cue.For ?? float.MaxValue) - local) / cue.Fade)
                        : 1f;
                    var voice = _voices[i] ??= Start(cue, cue.Clip, frame.Jumped ? local : 0f, cue.Volume * fade);
                    voice.Volume = cue.Volume * fade;
                    voice.IsPaused = frame.State != PlayState.Playing || Run.Root.Speed <= 0 || GameClock.Stands;
                }
            }
        }

        protected internal override void OnPaused() => Array.ForEach(_voices, static voice => voice?.IsPaused = true);

        protected internal override void OnRunStopped() => Array.ForEach(_voices, static voice => voice?.IsStopped = true);

        private Voice Start(Play cue, Clip clip, float time, float volume)
        {
            var voice = new Voice(clip, cue.Loop ? time % clip.Length : time)
            {
                Source = source,
                Group = track.Group,
                IsOneShot = true,
                Loops = cue.Loop,
                Volume = volume,
            };
            return voice.IsOver ? voice : Session.State<MixingDesk>().Start(voice);
        }

        private void Silence(int index)
        {
            _voices[index]?.IsStopped = true;
            _voices[index] = null;
        }
    }
}
