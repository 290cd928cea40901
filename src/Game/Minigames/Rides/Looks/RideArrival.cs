using Game.Base.Sound;

namespace Game.Minigames.Rides.Looks;

/// <summary>The cheer at a ride's end. It stays up over the cover, until the day's next picture is there.</summary>
[Needs(typeof(OpacityGroup))]
public sealed class RideArrival : Component
{
    /// <summary>Game seconds for which the rider is seen at his goal.</summary>
    public const float Seconds = 1.5f;

    private const float PopSeconds = 0.4f;
    private const float CoverSeconds = 1f;
    private const float FadeSeconds = 0.3f;

    public required Placement badge;
    public required LocalisedLabel errand;

    public void Celebrate(LocalisedText goal)
    {
        errand.Text = goal;
        Owner.SetActive(true);
        SoundManager.Instance?.PlaySFX("levelComplete");

        var group = Owner.Require<OpacityGroup>();
        group.Opacity = 1f;
        group.TweenOpacity(0f, FadeSeconds).Delay(Seconds + CoverSeconds).OnComplete(() => Owner.SetActive(false));
        badge.LocalScale = Vector3.Zero;
        badge.TweenScale(1f, PopSeconds).Ease(Ease.OutBack);
    }
}
