namespace Game.Base.Panels;

/// <summary>
/// Lies over what appears at once, and takes the taps of its first moment: the second half of a double click was meant for the button
/// that was there before.
/// </summary>
[Needs(typeof(Picture))]
public sealed class TapGuard : Component
{
    private const float Seconds = 0.3f;

    public void Cover()
    {
        Tweens.Kill(this);
        var cover = Owner.Require<Picture>();
        cover.Colour = Colour.Clear;
        cover.CatchesPointer = true;
        Tweens.After(Seconds, () => cover.CatchesPointer = false, ClockKind.Real).Id(this);
    }

    protected override void OnEnabled() => Cover();

    protected override void OnDisabled() => Tweens.Kill(this);
}
