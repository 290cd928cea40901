using Game.Shell;

namespace Game.DayPlay.Goals;

/// <summary>Brings the goal panel in, and lets it take a bow when it is paid. The panel is anchored at its parent's centre.</summary>
public sealed class MilestoneUIAnimator : Component
{
    private const float PopScale = 1.15f;
    private const float EnterScale = 0.7f;
    private const float LeaveScale = 0.85f;

    /// <summary>Without one, nothing moves.</summary>
    public UiRect? panel;

    /// <summary>From the parent's top edge to where the panel rests.</summary>
    public float topMargin = 120f;

    public float moveDuration = 0.35f;
    public float popDuration = 0.18f;
    public float holdDuration = 1.5f;
    public float fadeDuration = 0.25f;

    private OpacityGroup? cg;
    private UiRect? parent;
    private Tween? currentSequence;
    private Tween? _bow;

    internal bool IsTakingItsBow => _bow is { IsDone: false };

    private float ParentHeight => parent.Alive()?.Size.Y ?? 0f;

    private Vector2 TopCentre => new(0f, ParentHeight * 0.25f);

    internal Vector2 TopStart => new(0f, (ParentHeight * 0.5f) - topMargin);

    public void PlayCreateSequence()
    {
        if (Stage(TopCentre, EnterScale, opacity: 0f) is var (rect, group))
        {
            currentSequence = Pop(Tweens.Chain(), rect)
                .Beside(group.TweenOpacity(1f, popDuration * 0.6f))
                .Then(rect.TweenAnchoredPosition(TopStart, moveDuration).Ease(Ease.OutCubic))
                .LiveWith(this);
        }
    }

    public void PlayClaimSequence()
    {
        if (Stage(TopStart, scale: 1f, opacity: 1f) is var (rect, group))
        {
            currentSequence = _bow = Pop(Tweens.Chain().Then(rect.TweenAnchoredPosition(TopCentre, moveDuration).Ease(Ease.OutCubic)), rect)
                .Gap(holdDuration)
                .Then(group.TweenOpacity(0f, fadeDuration))
                .Beside(rect.Placement.TweenScale(LeaveScale, fadeDuration).Ease(Ease.InBack))
                .OnComplete(() => Leave(rect))
                .LiveWith(this);
        }
    }

    /// <summary>Puts the panel in its place without a show, wherever an earlier one has left it.</summary>
    public void Rest() => Stage(TopStart, scale: 1f, opacity: 1f);

    protected override void OnWake()
    {
        if (panel == null)
        {
            EngineLog.Error("Missing panel!");
            On = false;
            return;
        }

        parent = panel.Parent;
        cg = panel.Owner.GetOrAdd<OpacityGroup>();
    }

    // The place of rest is measured from the centre, so it moves when the window changes shape.
    protected override void OnFrame()
    {
        if (currentSequence is not { IsDone: false })
        {
            panel.Alive()?.AnchoredPosition = TopStart;
        }
    }

    private static void Leave(UiRect rect)
    {
        rect.Owner.SetActive(false);
        rect.Placement.LocalScale = Vector3.One;
        if (MilestoneManager.IsAllPaid)
        {
            ScriptRegistry.Current.cashDisplayer.Hide();
        }
    }

    private TweenChain Pop(TweenChain chain, UiRect rect) => chain
        .Then(rect.Placement.TweenScale(PopScale, popDuration * 0.5f).Ease(Ease.OutBack))
        .Then(rect.Placement.TweenScale(1f, popDuration * 0.5f).Ease(Ease.InOutQuad));

    private (UiRect Rect, OpacityGroup Group)? Stage(Vector2 position, float scale, float opacity)
    {
        currentSequence?.Kill();
        if (panel == null || cg == null)
        {
            return null;
        }

        panel.Owner.SetActive(true);
        panel.AnchoredPosition = position;
        panel.Placement.LocalScale = new Vector3(scale);
        cg.Opacity = opacity;
        return (panel, cg);
    }
}
