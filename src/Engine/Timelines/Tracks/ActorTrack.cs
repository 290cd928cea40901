using Engine.Tweening;

namespace Engine.Timelines.Tracks;

/// <summary>
/// All that one person, vehicle or prop does: where it stands and goes, what its body plays, what its face shows.
/// It is on stage from its first <see cref="Put"/> (from the start, if it has none) until an <see cref="Exit"/> or a change of set.
/// </summary>
public sealed class ActorTrack : CueTrack<ActorTrack.Act>
{
    protected internal override TrackMixer? CreateMixer(Staging stage)
    {
        if (stage.Find<Placement>(Of, Cues.FirstOrDefault()?.At ?? 0f).Alive() is not { } actor)
        {
            return null;
        }

        var route = new Route(stage, actor, Sorted<Move>());
        stage.Routes.Add(route);
        return new ActorMixer(this, stage, route);
    }

    public abstract class Act : Cue;

    /// <summary>A move begins wherever the one before has got to.</summary>
    public abstract class Move : Act
    {
        /// <summary>Ends up upright and turned to this.</summary>
        public Spot? Face { get; set; }

        /// <summary>
        /// Degrees by which facing gives way to the audience, so that its face is seen. Left out: 30 towards a person, else 0.
        /// </summary>
        public float? Cheat { get; set; }

        /// <summary>Ends up turned so many degrees about the world's y; at 180 people face the audience.</summary>
        public float? Yaw { get; set; }

        /// <summary>Ends up with these angles in the world.</summary>
        public Quaternion? Rotation { get; set; }
    }

    /// <summary>Stands on a spot, turned like its mark, and stays on it when it moves: a seat in a van, a hand.</summary>
    public sealed class Put : Move
    {
        public Spot To { get; set; } = new("", Vector3.Zero);
    }

    /// <summary>Goes to a spot in "for" seconds, or else at its speed.</summary>
    public sealed class Go : Move
    {
        public Spot To { get; set; } = new("", Vector3.Zero);

        public List<Spot> Via { get; set; } = [];

        /// <summary>Metres a second.</summary>
        public float Speed { get; set; } = 1.15f;

        public Ease Ease { get; set; }

        /// <summary>Metres of height in the middle of the way, for a throw or a hop.</summary>
        public float Arc { get; set; }

        /// <summary>Faces the way it goes.</summary>
        public bool Steers { get; set; } = true;

        /// <summary>Turns like the mark on arrival, as a seat needs.</summary>
        public bool Aligns { get; set; }

        /// <summary>
        /// What the body plays, in step with the ground. Left out: a walk or a run, by the speed. "none": what it plays already.
        /// </summary>
        public string Clip { get; set; } = "";

        /// <summary>What the body plays on arrival.</summary>
        public string Then { get; set; } = "idle";
    }

    public sealed class Turn : Move
    {
        /// <summary>Angles about its own axes, as a door swings.</summary>
        public Vector3? By { get; set; }

        public Ease Ease { get; set; } = Ease.InOutSine;
    }

    /// <summary>Off stage until the next <see cref="Put"/>.</summary>
    public sealed class Exit : Act;

    /// <summary>A clip of the body. After a gesture, or after "for" seconds, the body goes back to the loop it played before.</summary>
    public sealed class Play : Act
    {
        /// <summary>A clip's name, or a piece of it in any case: "sit_talk".</summary>
        public string Clip { get; set; } = "";

        /// <summary>Seconds of cross-fade from what played before; none at a <see cref="Put"/>.</summary>
        public float Fade { get; set; } = BodyScore.UsualFade;

        public float Speed { get; set; } = 1f;

        /// <summary>Seconds into the clip. Left out, loops begin somewhere, so that people don't breathe in step.</summary>
        public float? From { get; set; }

        /// <summary>Another clip to go on with, or "hold" to stay in the last pose.</summary>
        public string Then { get; set; } = "";
    }

    /// <summary>An expression, for "for" seconds or until the next.</summary>
    public sealed class Mood : Act
    {
        public Animation.Mood Is { get; set; }

        public float Strength { get; set; } = 1f;
    }

    /// <summary>Moves the mouth.</summary>
    public sealed class Talk : Act;

    /// <summary>Turns the head to an object, for "for" seconds or until the next; without one, ahead again.</summary>
    public sealed class Look : Act
    {
        public string To { get; set; } = "";
    }

    /// <summary>One face shape on top of the mood, eased in and out.</summary>
    public sealed class Shape : Act
    {
        public string Name { get; set; } = "";

        public float Weight { get; set; } = 1f;

        public float Fade { get; set; } = 0.15f;
    }
}
