namespace Game.Cutscenes.Effects;

/// <summary>Plays the sound beside it for as long as its object turns.</summary>
[Needs(typeof(SoundSource))]
public sealed class SoundOnMove : Component
{
    private const float Unturned = 0.999999f;

    private SoundSource _audioSource = null!; // Set in the first frame.
    private Quaternion _lastRotation;

    protected override void OnFirstFrame()
    {
        _audioSource = Owner.Require<SoundSource>();
        _lastRotation = Placement.Rotation;
    }

    protected override void OnFrame()
    {
        var turns = Quaternion.Dot(_lastRotation, Placement.Rotation) <= Unturned;
        _lastRotation = Placement.Rotation;
        if (turns && !_audioSource.IsPlaying)
        {
            _audioSource.Play();
        }
        else if (!turns && _audioSource.IsPlaying)
        {
            _audioSource.Stop();
        }
    }
}
