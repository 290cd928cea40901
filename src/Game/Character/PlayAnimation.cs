namespace Game.Character;

/// <summary>Lets a signal or a bound call fade a person to a state.</summary>
public sealed class PlayAnimation : Component
{
    private const float FadeSeconds = 0.1f;

    [Authored]
    private Animator? _animator = null;

    public void PlayAnim(string stateName) => _animator.Alive()?.FadeTo(stateName, FadeSeconds);
}
