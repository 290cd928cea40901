/*
 * Poses one element of an ad's film for a given film time. PoseAt shows it from at up to, but not
 * including, until; Pose then combines entrance, idle motion, lean and exit into position,
 * rotation and scale. Between calls it keeps the resting position and whether it was on, and the
 * latter affects only the return value.
 */
using System.Numerics;
using Engine.Numerics;
using Engine.Objects;
using Engine.Sound;
using Engine.Tweening;
using Engine.Ui;

namespace Simulation.Ads.Screens;

public enum AdEntrance
{
    Cut,
    Pop,
    Drop,
    FromLeft,
    FromRight,
    Rise,
}

public enum AdIdle
{
    None,
    Bob,
    Rock,
    Spin,
    Shiver,
    Throb,
}

/// <summary>One thing's part in an ad's film. Its pose follows from the film's time alone, so a film can stand still.</summary>
public sealed class AdCue : UiComponent
{
    private const float EntranceSeconds = 0.5f;
    private const float ExitSeconds = 0.14f;
    private const float OffStage = 1300f;

    /// <summary>Seconds into the film.</summary>
    public float at;

    public float until = float.MaxValue;
    public AdEntrance enters = AdEntrance.Pop;
    public AdIdle idles;

    /// <summary>Degrees that it leans at rest.</summary>
    public float tilt;

    public Clip? sound;

    private Vector2? _home;
    private bool _wasOn;

    /// <summary>True when it has just come on.</summary>
    public bool PoseAt(float time)
    {
        var isOn = time >= at && time < until;
        // True on the first call inside the span, and again if the film re-enters it after a call
        // outside.
        var isNew = isOn && !_wasOn;
        _wasOn = isOn;
        Owner.SetActive(isOn);
        if (isOn)
        {
            // The exit shrinks the element over its last 0.14 seconds: 0.07 before until, it is at
            // half size. A Cut stays whole until it vanishes.
            Pose(time - at, enters == AdEntrance.Cut ? 1f : Maths.Clamp01((until - time) / ExitSeconds));
        }

        return isNew;
    }

    private void Pose(float age, float exit)
    {
        // Reaches 1 after half a second and keeps growing. Drop divides it by 1.5 and so takes
        // 0.75 seconds; Pop divides by 0.7 and takes 0.35.
        var entered = age / EntranceSeconds;
        var offset = enters switch
        {
            AdEntrance.Drop => new Vector2(0f, OffStage * (1f - Ease.OutBounce.At(entered / 1.5f))),
            AdEntrance.FromLeft => new Vector2(-OffStage * (1f - Ease.OutBack.At(entered, 0.9f)), 0f),
            AdEntrance.FromRight => new Vector2(OffStage * (1f - Ease.OutBack.At(entered, 0.9f)), 0f),
            AdEntrance.Rise => new Vector2(0f, -OffStage * (1f - Ease.OutCubic.At(entered))),
            _ => Vector2.Zero,
        };
        var bob = idles == AdIdle.Bob ? 14f * MathF.Sin(age * 5f) : 0f;
        var throb = idles == AdIdle.Throb ? 1f + (0.06f * MathF.Sin(age * 9f)) : 1f;
        var turn = idles switch
        {
            AdIdle.Rock => 7f * MathF.Sin(age * 5f),
            AdIdle.Shiver => 4f * MathF.Sin(age * 42f),
            AdIdle.Spin => -140f * age,
            _ => 0f,
        };

        // Taken once, before the first offset is written. Read afresh at each pose, it would
        // include the last offset and the element would drift.
        _home ??= Rect.AnchoredPosition;
        Rect.AnchoredPosition = _home.Value + offset + new Vector2(0f, bob);
        Placement.LocalRotation = Rotations.Euler(0f, 0f, tilt + turn);
        Placement.LocalScale = new Vector3((enters == AdEntrance.Pop ? Ease.OutBack.At(entered / 0.7f) : 1f) * throb * exit);
    }
}
