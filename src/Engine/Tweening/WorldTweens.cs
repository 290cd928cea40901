/*
 * Ready-made tweens that hand a component's property to Tweens.Value, which reads the start when
 * the tween begins. Since the component is the target, Tweens.Kill with a camera ends its viewport
 * and field of view tweens together, outside chains.
 */
using Engine.Rendering;
using Engine.Sound;

namespace Engine.Tweening;

/// <summary>Tweens of cameras, lights and sounds. Their target is the component they are called on.</summary>
public static class WorldTweens
{
    public static Tween TweenViewport(this Camera it, Rect end, float seconds) =>
        Tweens.Value(() => it.Viewport, value => it.Viewport = value, end, seconds, it);

    public static Tween TweenFieldOfView(this Camera it, float end, float seconds) =>
        Tweens.Value(() => it.FieldOfView, value => it.FieldOfView = value, end, seconds, it);

    public static Tween TweenIntensity(this Light it, float end, float seconds) =>
        Tweens.Value(() => it.Intensity, value => it.Intensity = value, end, seconds, it);

    public static Tween TweenVolume(this SoundSource it, float end, float seconds) =>
        Tweens.Value(() => it.Volume, value => it.Volume = value, end, seconds, it);
}
