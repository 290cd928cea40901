/*
 * Ready-made tweens for UI components, each handing a getter, a setter and the component itself to
 * Tweens.Value, or to Wobble.Shake for the shake. The start is read through the getter when the
 * tween begins, not when it is made, so a tween that begins later starts from the value of that
 * moment. As the component is the target, Tweens.Kill and Tweens.Complete find the tweens by it.
 */
using Engine.Ui;
using Engine.Ui.Painting;

namespace Engine.Tweening;

/// <summary>Tweens of the UI. Their target is the component they are called on; scale and rotation are the placement's.</summary>
public static class UiTweens
{
    public static Tween TweenOpacity(this OpacityGroup it, float end, float seconds) =>
        Tweens.Value(() => it.Opacity, value => it.Opacity = value, end, seconds, it);

    public static Tween TweenOpacity(this Graphic it, float end, float seconds) =>
        Tweens.Value(() => it.Alpha, value => it.Alpha = value, end, seconds, it);

    public static Tween TweenColour(this Graphic it, Colour end, float seconds) =>
        Tweens.Value(() => it.Colour, value => it.Colour = value, end, seconds, it);

    public static Tween TweenFill(this Picture it, float end, float seconds) =>
        Tweens.Value(() => it.FillAmount, value => it.FillAmount = value, end, seconds, it);

    public static Tween TweenAnchoredPosition(this UiRect it, Vector2 end, float seconds) =>
        Tweens.Value(() => it.AnchoredPosition, value => it.AnchoredPosition = value, end, seconds, it);

    /// <summary>
    /// Reads the position afresh at each write and replaces X alone, so it can run beside
    /// TweenAnchoredY on the same rectangle.
    /// </summary>
    public static Tween TweenAnchoredX(this UiRect it, float end, float seconds) =>
        Tweens.Value(() => it.AnchoredPosition.X, x => it.AnchoredPosition = it.AnchoredPosition with { X = x }, end, seconds, it);

    public static Tween TweenAnchoredY(this UiRect it, float end, float seconds) =>
        Tweens.Value(() => it.AnchoredPosition.Y, y => it.AnchoredPosition = it.AnchoredPosition with { Y = y }, end, seconds, it);

    /// <summary>
    /// Wobble works in three dimensions, so the position gets a Z of 0 and loses it again on
    /// writing. With 10 for vibrato, half a second gives 5 swings.
    /// </summary>
    public static Tween ShakeAnchoredPosition(this UiRect it, Vector2 strength, float seconds, int vibrato = 10) =>
        Wobble.Shake(
            it, () => new(it.AnchoredPosition, 0f), value => it.AnchoredPosition = value.AsVector2(), new(strength, 0f), seconds, vibrato);
}
