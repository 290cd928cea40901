/*
 * Builds one endless chain of tweens on the first frame and ties its life to this component. The
 * samples run beside each other, each on an icon that is looked up by name, so a page without one
 * of them fails at once. Apart from the chain, each arrival at the purse raises the coin count and
 * punches the purse.
 */
using Engine.Particles;

namespace Game.Gallery;

/// <summary>Plays every typed form of tween, over and over.</summary>
internal sealed class TweenSamples : Component
{
    private const string Line = "Bring the <b><color=#6CB8FF>blue bag</color></b>. Do <i>not</i> panic.";

    private int _coins;

    public required Label Typed { get; set; }

    public required Label Coins { get; set; }

    public required ParticleEmitter Flight { get; set; }

    public required ParticleAttractor Purse { get; set; }

    protected override void OnFirstFrame()
    {
        var jumper = Sample("Jump").Placement;
        var rider = Sample("Path");
        // The path starts and ends at zero, so the next round begins where the last one stopped.
        var path = new SmoothPath([Vector3.Zero, new(60, 30, 0), new(60, -30, 0), new(-60, 30, 0), new(-60, -30, 0), Vector3.Zero]);
        // Two passes back and forth bring a sample home before the round repeats. The longest
        // samples take 1.6 s, as the jump does with twice 0.8 s, and the gap follows them.
        Tweens.Chain()
            .Then(Sample("Scale").Placement.TweenScale(1.4f, 0.5f).Ease(Ease.OutBack).Loops(2, Loop.BackAndForth))
            .Beside(Sample("Fade").Owner.Require<Picture>().TweenOpacity(0.1f, 0.6f).Loops(2, Loop.BackAndForth))
            .Beside(Sample("Colour").Owner.Require<Picture>().TweenColour(Palette.Parse("danger"), 0.6f).Loops(2, Loop.BackAndForth))
            .Beside(Sample("Turn").Placement
            .TweenLocalRotation(new Vector3(0f, 0f, -360f), 1.2f, RotateMode.AddAboutLocalAxes)
            .Ease(Ease.InOutCubic))
            .Beside(Sample("Punch").Placement.PunchScale(new Vector3(0.4f), 0.8f))
            .Beside(Sample("Shake").ShakeAnchoredPosition(new Vector2(22f), 0.8f, vibrato: 20))
            .Beside(jumper.TweenLocalJump(new Vector3(60f, 0f, 0f), 40f, 2, 0.8f).Loops(2, Loop.BackAndForth))
            .Beside(Tweens.Between(0f, 1f, 1.6f, share => rider.AnchoredPosition = path.At(share).AsVector2()).Ease(Ease.InOutSine))
            .Beside(Tweens.TypeOut(text => Typed.Text = text, Line, 1.4f))
            .Beside(Part<Picture>("Progress/Fill").TweenFill(1f, 1.4f))
            .Gap(0.8f)
            .Loops(Tween.Forever)
            .LiveWith(this);
        Purse.Attract(Flight);
        Purse.Arrived.Add(CountCoin);
    }

    private UiRect Sample(string name) => Part<UiRect>($"{name}/Floor/Icon");

    /// <summary>
    /// A path that finds nothing ends in the exception, which names the path.
    /// </summary>
    private T Part<T>(string path) where T : class =>
        Placement.FindBelow(path).Alive()?.Owner.Require<T>() ?? throw new InvalidOperationException($"The page has no \"{path}\".");

    private void CountCoin()
    {
        Coins.Text = Invariant($"{++_coins} coins");
        // Finishes the punch of the coin before, so that quick arrivals do not start from a
        // half-punched scale.
        Tweens.Complete(Purse.Placement);
        Purse.Placement.PunchScale(new Vector3(0.3f), 0.3f);
    }
}
