using Game.Base.Sound;

namespace Game.Economy.Arcade;

// The reward panel. It shows either the matched symbol or the chest with the pay-out; both are only a show.
public sealed partial class ArcadeWheelManager
{
    private const float MatchSeconds = 2f;
    private const float TurnEndSeconds = 0.5f;

    public required SceneObject RewardPanel;

    /// <summary>The icon and the amount are its children.</summary>
    public required SceneObject Chest;

    public required Picture RewardIcon;
    public required Label RewardAmountText;

    /// <summary>What the panel says about a match, by symbol.</summary>
    public SceneObject[] IconsList = [];

    private int _pendingRewards;
    private Tween? _panelShow;

    /// <summary>Opens the tray. Only a shield counts for anything: one.</summary>
    public void GiveReward()
    {
        if (IsBusy)
        {
            return;
        }

        var isShield = WheelData[0].Result == ArcadeWheelRewardType.Shield;
        var amount = isShield ? 1 : 0;
        var panel = RewardPanel.Require<OpacityGroup>();
        ShowPanel(symbol: null);
        UpdateButtonsUI();
        RewardIcon.Sprite = ItemIcons[(int)(isShield ? ArcadeWheelRewardType.Shield : ArcadeWheelRewardType.Coins)];
        RewardIcon.Placement.LocalScale = Vector3.Zero;
        RewardAmountText.Text = "";
        panel.Interactable = false;
        SoundManager.Instance?.PlaySFX("chestOpen");
        _panelShow = Tweens.Chain()
            .Then(Chest.Placement.TweenScale(1.2f, 0.25f).Ease(Ease.InBack))
            .Then(Chest.Placement.TweenScale(1f, 0.25f).Ease(Ease.OutBack))
            .Call(() => WriteAmount(0f))
            .Then(RewardIcon.Placement.TweenScale(1f, 0.5f).Ease(Ease.OutBack))
            .Then(Tweens.Between(0f, amount, 0.5f, WriteAmount).Ease(Ease.Linear))
            .Gap(0.5f)
            .LiveWith(this)
            .OnEnd(() => panel.Alive()?.Interactable = true);

        void WriteAmount(float counted) => RewardAmountText.Text = Invariant($"+{(int)counted}");
    }

    public void CloseRewardBoard()
    {
        _panelShow?.Kill();
        RewardPanel.SetActive(false);
    }

    /// <summary>Once for each reel of a match.</summary>
    private void PermitReward()
    {
        _pendingRewards--;
        PlanNextMatch();
        if (!RewardPanel.ActiveSelf)
        {
            SoundManager.Instance?.PlaySFX("wheelWin");
        }

        ShowPanel(WheelData[0].Result);
        _panelShow = Tweens.After(MatchSeconds, CloseRewardBoard).LiveWith(this);
        SpinButton.Interactable = true;
        this.wait(() => TurnOnGoing = false, TurnEndSeconds);
    }

    /// <param name="symbol">None: the chest.</param>
    private void ShowPanel(ArcadeWheelRewardType? symbol)
    {
        _panelShow?.Kill();
        foreach (var (index, icon) in IconsList.Index())
        {
            icon.SetActive(index == (int?)symbol);
        }

        Chest.SetActive(symbol is null);
        RewardPanel.SetActive(true);
    }
}
