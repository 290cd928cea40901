/*
 * Flies a "+n" label from a start point to the treasure meter and tells the manager when it lands.
 * The manager, text and targets are set first, since PlayFlyAnimation reads them. On arrival the
 * label is hidden and PumpSideUI brings the meter up to date.
 */
namespace Game.Economy.Treasure;

/// <summary>The number that flies from the answers to the treasure meter.</summary>
public sealed class TextFlyEffect : Component
{
    private const float MidwayScale = 2f;
    private const float ArrivalScale = 0.5f;

    public Label? textLabel;
    public float totalDuration = 2f;

    private UiRect? startTarget;
    private UiRect? endTarget;
    private TreasureManager? treasureManager;

    public void SetTreasureManager(TreasureManager manager) => treasureManager = manager;

    public void UpdateText(int amount) => textLabel.Alive()?.Text = Invariant($"+{amount}");

    public void SetTarget(UiRect start, UiRect end)
    {
        startTarget = start;
        endTarget = end;
    }

    public void PlayFlyAnimation()
    {
        if (textLabel == null || startTarget == null || endTarget == null)
        {
            EngineLog.Error("References missing!");
            return;
        }

        var text = textLabel.Placement;
        var start = startTarget.Placement.Position;
        var end = endTarget.Placement;
        // With the default 2 seconds, the number grows to double size in the first second and
        // shrinks to half size in the other.
        var half = totalDuration / 2f;
        // A second gain during a flight drops the running chain, so two chains don't move the same
        // label.
        Tweens.Kill(this);
        text.Owner.SetActive(true);
        text.Position = start;
        text.LocalScale = Vector3.One;

        // The meter may still be sliding in, so its place is read anew in each frame.
        var flight = Tweens.Between(0f, 1f, totalDuration, share => text.Position = Vector3.Lerp(start, end.Position, share));
        Tweens.Chain()
            .At(0f, flight.Ease(Ease.InOutQuad))
            .At(0f, text.TweenScale(MidwayScale, half))
            .At(half, text.TweenScale(ArrivalScale, half).Ease(Ease.InQuad))
            .Id(this)
            .LiveWith(this)
            .OnComplete(() =>
            {
                text.Owner.SetActive(false);
                treasureManager.Alive()?.PumpSideUI();
            });
    }
}
