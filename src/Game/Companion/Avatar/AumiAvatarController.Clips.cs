using System.Collections;

namespace Game.Companion.Avatar;

// Her clips, and the blinks and glances that keep her alive between them.
public sealed partial class AumiAvatarController
{
    private const string Idle = "idle";
    private const string Talking = "talking";
    private const float LongestSettle = 3f;
    private const float GazeSpeed = 2.5f;

    private readonly Blink _blink = new(firstWait: 0f, longestWait: 4.5f);
    private string _currentClip = "";
    private Routine? _settle;
    private SkinnedRenderer? _face;
    private int _blinkIdx = -1;
    private Quaternion _gazeOffset = Quaternion.Identity;
    private Quaternion _gazeTarget = Quaternion.Identity;
    private Quaternion? _headWithoutGaze;
    private double _nextGaze;

    /// <summary>The clip that was last asked for and found.</summary>
    public string CurrentClip => _currentClip;

    /// <summary>Fades to a clip; one that the model lacks is "talking". Without a model nothing happens.</summary>
    public void Play(string? clip)
    {
        StopRoutine(_settle);
        if (_anim == null || (_anim[clip ?? ""] ?? _anim[Talking]) is not { } next)
        {
            return;
        }

        // A dance may have carried her off her spot: the next clip blends from the dance's first pose instead.
        if (_currentClip != next.Clip.Name && IsDance(_currentClip) && _anim[_currentClip] is { } dance)
        {
            _anim.Play(_currentClip);
            dance.Time = 0f;
            dance.Speed = 0f;
            _anim.Sample();
        }

        if (next.Wrap == ClipWrap.Hold && (next.Clip.Name != _currentClip || next.Time >= next.Clip.Length))
        {
            next.Time = 0f;
        }

        next.Speed = 1f;
        _anim.FadeTo(next.Clip.Name, _currentClip is "" ? 0f : AumiChatConfig.CrossFade);
        _currentClip = next.Clip.Name;
        UpdateViewCamera(_currentClip);
    }

    protected override void OnFrame()
    {
        // Under a clip that doesn't key the head, the gaze would otherwise add up from frame to frame.
        if (_headWithoutGaze is { } rotation)
        {
            _head.Alive()?.LocalRotation = rotation;
            _headWithoutGaze = null;
        }

        if (_face != null && _blinkIdx >= 0 && _blink.Advance(GameClock.Delta) is { } closed)
        {
            _face.SetShape(_blinkIdx, closed);
        }
    }

    protected override void OnLateFrame()
    {
        UpdateMusicDuck();
        _sceneFace.Alive()?.Talking = IsSpeakingAloud;
        if (IsSpeakingAloud)
        {
            Tempo.Current.Stir();
        }

        _pose?.Update(GameClock.Delta);
        _pose?.Apply();
        if (_head != null && _renderOn)
        {
            Gaze(_head);
        }
    }

    private static bool IsDance(string? clip) => clip?.StartsWith("dance", StringComparison.Ordinal) == true;

    private void SettleToIdle()
    {
        StopRoutine(_settle);
        var wait = _anim.Alive()?[_currentClip] is { IsPlaying: true, Wrap: not ClipWrap.Loop } playing
            ? Math.Min(playing.Clip.Length - playing.Time, LongestSettle)
            : 0f;
        if (wait <= 0.05f)
        {
            Play(Idle);
        }
        else
        {
            _settle = StartRoutine(Settle());
        }

        IEnumerator Settle()
        {
            yield return Wait.RealSeconds(wait);
            _settle = null;
            Play(Idle);
        }
    }

    /// <summary>For models whose face is too simple for the face driver.</summary>
    private void FindBlinkShape(List<SkinnedRenderer> meshes)
    {
        foreach (var mesh in meshes)
        {
            foreach (var (index, shape) in (mesh.Mesh?.Shapes ?? []).Index())
            {
                var isBlink = shape.Name.Contains("blink", StringComparison.Ordinal);
                _face = isBlink || shape.Name.Contains("mouthOpen", StringComparison.Ordinal) ? mesh : _face;
                _blinkIdx = isBlink ? index : _blinkIdx;
            }
        }
    }

    private void Gaze(Placement head)
    {
        if (GameClock.RealNow >= _nextGaze)
        {
            _nextGaze = GameClock.RealNow + Chance.Range(3f, 7f);
            var degrees = IsVoicePlaying ? 2f : 6f;
            _gazeTarget = Rotations.Euler(0.4f * Chance.Range(-degrees, degrees), Chance.Range(-degrees, degrees), 0f);
        }

        _gazeOffset = Quaternion.Slerp(_gazeOffset, _gazeTarget, Maths.Clamp01(GameClock.RealDelta * GazeSpeed));
        _headWithoutGaze = head.LocalRotation;
        head.LocalRotation *= _gazeOffset;
    }
}
