using System.Collections;
using Game.Companion.Wire;

namespace Game.Companion.Avatar;

// Speaking: the voice, with gestures or a move script. All waits are in real time, as the voice is.
public sealed partial class AumiAvatarController
{
    private const float PoseResetSeconds = 0.5f;
    private const float UnknownGestureSeconds = 2f;

    /// <summary>How long a gesture may outlast the voice.</summary>
    private const double Tail = 1;

    private SoundSource? _voice;
    private Routine? _gestureRoutine;
    private bool _isMuted;
    private bool _ducked;

    /// <summary>What her face shows during the next speech. Empty: what goes with its first gesture.</summary>
    public string PendingExpression { get; set; } = "";

    public bool CanPlayMoves => _pose is not null;

    public bool IsSpeakingAloud => IsVoicePlaying && !_isMuted;

    private bool IsVoicePlaying => _voice.Alive() is { IsPlaying: true };

    public IEnumerator Speak(string gesture, Clip? voice) => Speak([gesture], voice);

    /// <summary>Takes the clip over, and destroys it with the next one.</summary>
    public IEnumerator Speak(IReadOnlyList<string>? gestures, Clip? voice)
    {
        gestures = gestures is { Count: > 0 } ? gestures : [Talking];
        _pose?.Stop(PoseResetSeconds);
        ShowExpression(gestures[0]);
        var voiceEnd = StartVoice(voice) ? GameClock.RealNow + voice?.Length : null;
        StopRoutine(_gestureRoutine);
        _gestureRoutine = StartRoutine(PlayGestures(gestures, voiceEnd));
        if (voice is null)
        {
            yield return Wait.Until(() => _gestureRoutine.IsDone);
            yield break;
        }

        yield return WhileVoicePlays(voiceEnd + Tail);
        yield return Wait.RealSeconds(0.4);
    }

    public IEnumerator SpeakMoves(AumiMoves? moves, Clip? voice)
    {
        ShowExpression(Talking);
        StartVoice(voice);

        // The gestures of the greeting or of the last reply may still be running.
        StopRoutine(_gestureRoutine);
        Play(Idle);
        _pose?.Play(moves);
        yield return WhileVoicePlays(GameClock.RealNow + (voice?.Length ?? 0f) + 3);
        yield return Wait.RealSeconds(2);
        _pose?.Stop(PoseResetSeconds);
    }

    public void StopSpeaking()
    {
        StopRoutine(_gestureRoutine);
        _pose?.Stop(PoseResetSeconds);
        _voice.Alive()?.Stop();
        SettleToIdle();
    }

    /// <summary>Also holds when it is set before loading has ended.</summary>
    public void SetVoiceMuted(bool muted)
    {
        _isMuted = muted;
        _voice.Alive()?.Mute = muted;
    }

    public void SetVoiceClip(Clip? clip)
    {
        if (_voice.Alive() is { } voice && voice.Clip != clip)
        {
            Things.Destroy(voice.Clip);
            voice.Clip = clip;
        }
    }

    public void ReleaseVoiceClip() => SetVoiceClip(null);

    public void ForceUnduck()
    {
        if (_ducked)
        {
            _ducked = false;
            AumiGameBridge.UnduckMusic();
        }
    }

    protected override void OnDisabled() => ForceUnduck();

    private void UpdateMusicDuck()
    {
        if (!IsSpeakingAloud)
        {
            ForceUnduck();
        }
        else if (!_ducked)
        {
            _ducked = true;
            AumiGameBridge.DuckMusic();
        }
    }

    private void ShowExpression(string gesture)
    {
        if (string.IsNullOrEmpty(PendingExpression))
        {
            _faceDriver.Alive()?.SetMood(gesture);
        }
        else
        {
            _faceDriver.Alive()?.SetExpression(PendingExpression);
        }

        PendingExpression = "";
    }

    private bool StartVoice(Clip? clip)
    {
        if (clip is null || _voice == null)
        {
            return false;
        }

        SetVoiceClip(clip);
        _voice.Play();
        return true;
    }

    /// <summary>Gestures are cut off a moment after the voice; a dance is always finished.</summary>
    private IEnumerator PlayGestures(IReadOnlyList<string> gestures, double? voiceEnd)
    {
        foreach (var gesture in gestures)
        {
            Play(gesture);
            var end = GameClock.RealNow + (_anim.Alive()?.FindClip(gesture ?? "")?.Length ?? UnknownGestureSeconds);
            while (GameClock.RealNow < end)
            {
                if (!IsDance(gesture) && GameClock.RealNow >= voiceEnd + Tail)
                {
                    Play(Idle);
                    yield break;
                }

                yield return null;
            }
        }

        if (GameClock.RealNow < voiceEnd - Tail)
        {
            Play(Talking);
            yield return WhileVoicePlays(voiceEnd + Tail);
        }

        Play(Idle);
    }

    private IEnumerator WhileVoicePlays(double? latest)
    {
        while (!IsDestroyed && IsVoicePlaying && GameClock.RealNow < latest)
        {
            yield return null;
        }
    }
}
