/*
 * Keeps a piece of UI over a target in the world. SetTarget stores the target, fades if one came
 * or went, and snaps into place; OnLateFrame then glides after the target every frame. OnWake
 * finds the canvas and the camera, and switches the component off with an error if something it
 * needs is missing.
 */
namespace Game.Minigames.Combat.Hud;

/// <summary>A piece of UI that keeps over something in the world, and fades as it comes and goes.</summary>
[Needs(typeof(OpacityGroup))]
public sealed class TargetUIElement : Component
{
    public Vector3 offset = new(0f, 1.5f, 0f);
    public bool fadeInOut = true;
    public float fadeInDuration = 0.25f;
    public float fadeOutDuration = 0.25f;
    public bool animatePosition = true;

    /// <summary>The share of the way that it makes up in a second.</summary>
    public float moveSpeed = 10f;

    /// <summary>None: the main camera.</summary>
    public Camera? worldCamera;

    private Placement? targetTransform;
    private Canvas? parentCanvas;
    private bool isVisible;

    private OpacityGroup Group => Owner.Require<OpacityGroup>();

    public void SetTarget(Placement? target)
    {
        targetTransform = target;
        // Going from one target to another changes the place but starts no fade. The fade must
        // start before UpdatePosition, which would otherwise find no tween at zero opacity and
        // show the element at once.
        if (isVisible != (target != null))
        {
            isVisible = !isVisible;
            Fade();
        }

        // Jumps, so that it does not glide over from the last target. With no target this returns
        // early, and the element fades out where it stands.
        UpdatePosition(animate: false);
    }

    public void ClearTarget() => SetTarget(null);

    public void UpdatePosition(bool animate)
    {
        if (targetTransform == null || worldCamera == null || parentCanvas == null)
        {
            return;
        }

        var point = worldCamera.WorldToScreen(targetTransform.Position + offset);
        if (point.Z < 0f)
        {
            Group.Opacity = 0f;
            return;
        }

        // Zero without a tween is left from a target behind the camera or, with fadeInOut off,
        // from OnWake. While a fade runs, the opacity is left to it.
        if (Group.Opacity == 0f && !Tweens.IsTweening(Group))
        {
            Group.Opacity = 1f;
        }

        if (parentCanvas.Mode == CanvasMode.World)
        {
            EngineLog.Warning("TargetUIElement is not optimized for World Space Canvas! Consider using a different approach.");
            return;
        }

        // Under either kind of screen canvas, world units are pixels.
        var share = animate && animatePosition ? Maths.Clamp01(moveSpeed * GameClock.Delta) : 1f;
        // At a speed of 10 and a frame of 0.02 seconds it goes a fifth of the remaining way. A
        // share of 1 lands on the point at once.
        Placement.Position = Vector3.Lerp(Placement.Position, point with { Z = 0f }, share);
    }

    protected override void OnWake()
    {
        parentCanvas = Owner.InParents<Canvas>();
        worldCamera = worldCamera.Alive() ?? Cameras.Main;
        Group.Opacity = 0f;
        var fault = Owner.Get<UiRect>() == null ? "TargetUIElement requires a RectTransform component!"
            : parentCanvas == null ? "TargetUIElement must be a child of a Canvas!"
            : worldCamera == null ? "No camera assigned and no Main Camera found!"
            : null;
        if (fault is not null)
        {
            EngineLog.Error(fault);
            On = false;
        }
    }

    protected override void OnLateFrame() => UpdatePosition(animate: true);

    private void Fade()
    {
        if (fadeInOut && Owner.Get<OpacityGroup>() is { } group)
        {
            // A fade in the other direction may still be running. The new one takes over from the
            // opacity it had reached.
            Tweens.Kill(group);
            group.TweenOpacity(isVisible ? 1f : 0f, isVisible ? fadeInDuration : fadeOutDuration).Ease(Ease.Linear);
        }
    }
}
