namespace Game.Economy.Arcade;

/// <summary>
/// One reel. Its four slots only ever move up by one place, jump back and take the next symbols, which looks like an endless band.
/// </summary>
public sealed class EachWheelData : Component
{
    /// <summary>The slow steps at the start and the end, and the jump into the last one, count towards a spin's length.</summary>
    private const int StepsBesideShuffle = 3;

    private const float ShuffleShare = 0.3f;

    /// <summary>From the top; the second is on the pay line.</summary>
    public List<Picture> Items = [];

    /// <summary>On the pay line now.</summary>
    public ArcadeWheelRewardType CurrentReward { get; private set; }

    /// <summary>Of the running or the last spin.</summary>
    public ArcadeWheelRewardType Result { get; internal set; }

    private ArcadeWheelManager Machine => field = field.Alive() ?? Owner.InParents<ArcadeWheelManager>(inactive: true)
        ?? throw new InvalidOperationException("A reel belongs under its machine.");

    public void SpinCompleted() => CurrentReward = Result;

    /// <summary>Puts the slots to rest, the top one with this symbol and the others with those that follow.</summary>
    public void Rest(int top)
    {
        Lift(0f);
        foreach (var (index, slot) in Items.Index())
        {
            slot.Sprite = Machine.ItemIcons[(top + index) % Machine.ItemIcons.Count];
        }
    }

    /// <summary>In game time.</summary>
    public void Spin(Action stopped)
    {
        var seconds = Machine.SuffleRevolutionTime;
        var top = (int)CurrentReward;
        var shuffles = Math.Max(0, Machine.SpinRevolutions + (int)Result - top - StepsBesideShuffle);
        var chain = Tweens.Chain().Then(Step(seconds).Ease(Ease.InBack));
        for (var step = 1; step <= shuffles; step++)
        {
            chain.Then(Step(seconds * ShuffleShare, top + step).Ease(Ease.Linear));
        }

        chain.Then(Step(seconds, top + shuffles + 1).Ease(Ease.OutBack)).LiveWith(this).OnComplete(() =>
        {
            ShowResult();
            SpinCompleted();
            stopped();
        });
    }

    private Tween Step(float seconds, int? top = null) => Tweens.Between(0f, Machine.DistanceBWItems, seconds, lift =>
    {
        if (top is { } symbol)
        {
            Rest(symbol);
        }

        Lift(lift);
    });

    /// <summary>A raid takes over the whole reel.</summary>
    private void ShowResult()
    {
        Rest(Math.Max(0, (int)Result - 1));
        if (Result == ArcadeWheelRewardType.Raid)
        {
            Items.ForEach(slot => slot.Sprite = Machine.ItemIcons[0]);
        }
    }

    private void Lift(float by)
    {
        for (var index = 0; index < Items.Count; index++)
        {
            Items[index].Rect.AnchoredPosition = new Vector2(0f, Machine.TraderYPosition[index] + by);
        }
    }
}
