namespace Game.DayPlay.Chat;

/// <summary>A clear sheet over a whole canvas. Guards that overlap last until the latest ends.</summary>
internal sealed class ChoiceTapGuard
{
    private const double Tolerance = 0.02;

    private SceneObject? _choiceTapBlocker;
    private double _choiceTapGuardUntil;

    public void Raise(Component? anchor, float seconds)
    {
        if (anchor.Alive()?.Owner.InParents<Canvas>(inactive: true) is not { } canvas)
        {
            return;
        }

        var root = canvas.Root;
        var blocker = _choiceTapBlocker = _choiceTapBlocker.Alive() ?? NewBlocker(root);
        if (blocker.Placement.Parent != root.Placement)
        {
            blocker.Placement.SetParent(root.Placement);
        }

        blocker.Placement.MoveToFront();
        blocker.SetActive(true);
        _choiceTapGuardUntil = Math.Max(_choiceTapGuardUntil, GameClock.RealNow + seconds);
        LowerAfter(seconds, blocker);
    }

    private static SceneObject NewBlocker(Canvas root)
    {
        var blocker = new SceneObject("ChoiceTapGuard", root.Placement) { Layer = root.Owner.Layer };
        blocker.Add<Picture>().Colour = new Colour(0f, 0f, 0f, 0f);
        blocker.Add<LayoutHint>().IgnoreLayout = true;
        return blocker;
    }

    private void LowerAfter(float seconds, SceneObject blocker) =>
        Tweens.After(seconds, () => Lower(blocker), ClockKind.Real).LiveWith(blocker);

    // A tween counts the whole frame in which it was made, so after a slow frame this comes too early, and has to wait again.
    private void Lower(SceneObject blocker)
    {
        var left = _choiceTapGuardUntil - GameClock.RealNow;
        if (left <= Tolerance)
        {
            blocker.SetActive(false);
        }
        else
        {
            LowerAfter((float)left, blocker);
        }
    }
}
