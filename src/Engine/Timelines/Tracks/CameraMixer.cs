/*
 * Turns a list of timed shots into one camera pose and field of view per frame. The constructor
 * binds each shot to its marks in a Setup, Prepare then picks the viewing angles, and
 * AfterEvaluate finds the running shot, asks its Setup for a View and blends in the shot before
 * where needed. Setups and their Subjects remember the last clock and head offsets, so ViewAt
 * depends on the calls before it and not on the time alone.
 */
using Engine.Rendering;
using Engine.Tweening;

namespace Engine.Timelines.Tracks;

internal sealed class CameraMixer(Component camera, CameraTrack.Shot[] shots, Staging stage) : TrackMixer
{
    private const float SecondsToSettle = 3f;

    /// <summary>
    /// Without its own length, a shot moves until the next one has fully blended in. With shots at
    /// 0 and 4 and a Blend of 1 on the second, the first moves for 5 seconds, so it doesn't stop
    /// dead during the blend.
    /// </summary>
    private readonly Setup[] _setups = [.. shots.Select((shot, i) =>
        new Setup(
            shot,
            shot.For ?? ((i + 1 < shots.Length ? shots[i + 1].At + shots[i + 1].Blend : (float)stage.Asset.Duration) - shot.At),
            stage))];

    private float _clock;
    private float _time;
    private float _pace = 1f;

    /// <summary>
    /// Has to come before the first view: until then each angle is 0. It moves the stage through
    /// previews, so it belongs to preparation and not to a frame.
    /// </summary>
    internal override void Prepare() => Array.ForEach(_setups, setup => setup.ChooseAngle(stage));

    protected internal override void Evaluate(in TimelineFrame frame)
    {
    }

    protected internal override void AfterEvaluate(in TimelineFrame frame)
    {
        var time = (float)frame.Time;
        // The last shot that has begun wins; before the first one begins, index stays 0 and the
        // first shot is shown.
        var index = shots.Length - 1;
        while (index > 0 && shots[index].At > time)
        {
            index--;
        }

        // Sway goes on evenly across a loop's seam. While time is held, the hand that holds the camera comes to rest.
        _pace = frame.Jumped ? 1f : Maths.MoveTowards(_pace, time == _time ? 0f : 1f, frame.Delta / SecondsToSettle);
        // Stored only after the pace has compared it with the new time, since equality of the two
        // is how held time is noticed.
        _time = time;
        var delta = frame.Delta * _pace;
        // Adds up paced steps instead of copying the time, so it keeps rising when the time wraps
        // round; only a jump sets it to the time.
        _clock = frame.Jumped ? time : _clock + delta;
        var view = _setups[index].ViewAt(time, _clock, delta);
        // A Blend of 0 never gets in here, so the division below has no zero divisor. Both shots
        // get the same clock, which keeps their sway in step. For a shot at 4 with a Blend of 2,
        // time 5 is halfway.
        if (index > 0 && time < shots[index].At + shots[index].Blend)
        {
            view = _setups[index - 1].ViewAt(time, _clock, delta)
                .Towards(view, Ease.InOutSine.At((time - shots[index].At) / shots[index].Blend));
        }

        // The tilt is multiplied on the right, so it turns the camera about its own axes after it
        // has been aimed.
        camera.Placement.SetPose(view.Eye, Rotations.Look(view.Aim - view.Eye) * Rotations.Euler(view.Tilt));
        (camera as Camera)?.FieldOfView = view.Fov;
        (camera as VirtualCamera)?.FieldOfView = view.Fov;
    }

    private readonly record struct View(Vector3 Eye, Vector3 Aim, Vector3 Tilt, float Fov)
    {
        /// <summary>
        /// Blends the points and not the rotations, so that during a blend the camera looks at a
        /// spot between the two aims.
        /// </summary>
        public View Towards(View other, float t) =>
            new(
                Vector3.Lerp(Eye, other.Eye, t),
                Vector3.Lerp(Aim, other.Aim, t),
                Vector3.Lerp(Tilt, other.Tilt, t),
                float.Lerp(Fov, other.Fov, t));
    }

    /// <summary>A shot that has found its marks.</summary>
    private sealed class Setup
    {
        private const string UsualMark = "Camera";
        /// <summary>
        /// Degrees left between the camera and the direction a person faces.
        /// </summary>
        private const float ThreeQuarters = 25f;

        /// <summary>Further round, the camera would see past the edges of a room.</summary>
        private const float WidestAngle = 45f;

        private readonly CameraTrack.Shot _shot;
        private readonly float _seconds;
        private readonly float _fov;
        private readonly Subject[] _subjects;
        private readonly BoundSpot? _from;
        private readonly BoundSpot? _to;
        private readonly Subject? _look;
        private readonly Subject? _lookTo;
        private float _angle;
        /// <summary>
        /// NaN fails the comparison in ViewAt, so the first view snaps into place.
        /// </summary>
        private float _lastClock = float.NaN;

        public Setup(CameraTrack.Shot shot, float seconds, Staging stage)
        {
            _shot = shot;
            _seconds = seconds;
            var from = shot.From ?? (shot.On is [] ? new Spot(UsualMark, Vector3.Zero) : null);
            // With no subjects, a "from" mark called "Door" gives "DoorTarget" and an unnamed one
            // gives "CameraTarget". With subjects this stays null and the framing supplies the
            // aim.
            var look = shot.Look ?? (shot.On is [] ? new Spot((from?.Mark is "" ? UsualMark : from?.Mark) + "Target", Vector3.Zero) : null);
            _subjects = [.. shot.On.Select(spot => new Subject(spot.Bind(stage, shot.At)))];
            _from = from?.Bind(stage, shot.At);
            _to = shot.To?.Bind(stage, shot.At);
            _look = look is { } first ? new Subject(first.Bind(stage, shot.At)) : null;
            _lookTo = shot.LookTo is { } last ? new Subject(last.Bind(stage, shot.At)) : null;
            _fov = shot.Fov ?? _from?.Anchor.Owner.Get<VirtualCamera>()?.FieldOfViewOnStage
                ?? ShotFraming.LensOf(shot.Size);
        }

        /// <summary>Unless told, a lone person is seen in three-quarter view, as they stand and look in the middle of the shot.</summary>
        public void ChooseAngle(Staging stage)
        {
            _angle = _shot.Angle ?? 0f;
            if (_shot.Angle is null && _shot.Size < ShotSize.Wide && _subjects is [{ IsPerson: true } person])
            {
                var middle = _shot.At + (_seconds / 2f);
                var body = person.Anchor;
                // The poses read below are those of the middle of the shot, so the preview must
                // come first.
                stage.Preview(middle);
                var gaze = (stage.Faces.GetValueOrDefault(body)?.LookedAt(middle).Alive()?.Position - body.Position) ?? body.Forward;
                var frontal = Maths.DeltaAngle(Rotations.Look(gaze with { Y = 0f }).ToEuler().Y, 180f);
                // A person 60 degrees off is filmed from 35, one 20 degrees off from 0, and one
                // 100 degrees off from 45, because 75 is clamped.
                _angle = Math.Clamp(Maths.MoveTowards(frontal, 0f, ThreeQuarters), -WidestAngle, WidestAngle);
            }
        }

        public View ViewAt(float time, float clock, float delta)
        {
            // A shot that was not shown a moment ago has nothing to lag behind.
            var lag = Math.Abs(clock - delta - _lastClock) < 0.001f ? delta : float.PositiveInfinity;
            // Has to be written on each call, after the lag was worked out: the next call compares
            // its own previous clock with this one to tell whether the shot was running.
            _lastClock = clock;

            // A shot without length is at its end at once.
            var t = _shot.Ease.At(_seconds > 0f ? (time - _shot.At) / _seconds : 1f);
            var (eye, aim) = Framing(lag);
            eye = _from?.Position ?? eye;
            aim = _look?.Locate(lag) ?? aim;
            // Without a "to" or "lookTo", the blend goes from a point to itself and changes
            // nothing.
            eye = Vector3.Lerp(eye, _to?.Position ?? eye, t);
            aim = Vector3.Lerp(aim, _lookTo?.Locate(lag) ?? aim, t);
            // Orbit and push act on the offset from the aim, so they come after eye and aim have
            // travelled. A Push of 0.1 leaves 0.9 of the distance at the end.
            eye = aim + (Rotations.Euler(0f, -_shot.Orbit * t, 0f).Turn(eye - aim) * (1f - (_shot.Push * t)));

            // Falls to about 14% after half a second and 2% after one. Max keeps the exponent from
            // growing the jolt when the shot is shown before its start.
            var jolt = _shot.Shake * MathF.Exp(-4f * Math.Max(0f, time - _shot.At));
            var tilt = (Drift(clock) * _shot.Sway) + (Drift(clock * 35f) * jolt) + (Vector3.UnitZ * _shot.Roll);
            return new View(eye, aim, tilt, float.Lerp(_fov, _shot.FovTo ?? _fov, t));
        }

        /// <summary>
        /// The weights 0.65 and 0.35 add up to 1, so each axis stays within -1 and 1, and Sway is
        /// the largest drift in degrees per axis.
        /// </summary>
        private static Vector3 Drift(float time) =>
            (Vector3.Sin(new Vector3(1.1f, 0.8f, 0.6f) * time) * 0.65f) + (Vector3.Sin(new Vector3(2.3f, 1.9f, 1.4f) * time) * 0.35f);

        private (Vector3 Eye, Vector3 Aim) Framing(float lag)
        {
            if (_subjects is [])
            {
                // These zeros don't reach the picture: with no subjects, the constructor fills in
                // both "from" and "look", which replace them in ViewAt.
                return default;
            }

            Span<Vector3> points = stackalloc Vector3[_subjects.Length];
            for (var i = 0; i < points.Length; i++)
            {
                points[i] = _subjects[i].Locate(lag) - (Vector3.UnitY * (_subjects[i].IsPerson ? ShotFraming.Drop(_shot.Size) : 0f));
            }

            return ShotFraming.Of(points, _shot.Size, _angle, _shot.Rise, _fov);
        }
    }

    /// <summary>What a camera looks at. Of a person that is the head, followed softly so that the picture does not bob with it.</summary>
    private sealed class Subject(BoundSpot spot)
    {
        private readonly Placement? _head = spot.IsMark ? Staging.PersonOf(spot.Anchor).Alive()?.FindBelow("Head") : null;

        private Vector3 _headOffset;

        public bool IsPerson => _head != null;

        public Placement Anchor => spot.Anchor;

        /// <summary>
        /// Changes the stored offset, so call it once per frame for each subject.
        /// </summary>
        public Vector3 Locate(float seconds)
        {
            if (_head != null)
            {
                var face = _head.Position + (_head.Up * ShotFraming.FaceAboveNeck);
                // Only the head's offset from the anchor is smoothed; the anchor's own movement is
                // followed at once. Zero seconds keep the old offset, half a second closes 63% of
                // the gap, and infinity takes the new one whole.
                _headOffset = Vector3.Lerp(_headOffset, face - spot.Anchor.Position, 1f - MathF.Exp(-2f * seconds));
            }

            return spot.Position + _headOffset;
        }
    }
}
