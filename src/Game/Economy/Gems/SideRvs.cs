using Engine.Particles;
using Game.Economy.Ads;
using Game.Shell;

namespace Game.Economy.Gems;

/// <summary>Gems for a video, offered once a day at the edge of the stage, for a few seconds. Its delays are real time.</summary>
public sealed class SideRvs : Component
{
    private const float InX = 50f;
    private const float OutX = -200f;
    private const float SlideSeconds = 0.5f;
    private const float FirstHideSeconds = 0.5f;
    private const float HideAfterPressSeconds = 1f;

    public float sideRvComeTimer = 20f;
    public float sideRvHideTimer = 10f;
    public required Button sidervBtn;
    public required UiRect buttonRect;
    public required ParticleEmitter gift;

    /// <summary>None: the button's first text.</summary>
    public Label? gemsAmountText;

    private static long Amount => ScriptRegistry.Current.iAP_StoreManager.RvGemsAmount;

    /// <summary>At the start of a day. Each call has its own show and hide.</summary>
    public void DisplaySideRv() => After(sideRvComeTimer, () =>
    {
        if (RVCountManager.CanWatchRV)
        {
            UpdateGemsAmountText();
            Slide(InX, usable: true);
        }

        HideSideRv(sideRvHideTimer);
    });

    public void HideSideRv(float delay) => After(delay, () => Slide(OutX, usable: false));

    public void SideRvBtnClick()
    {
        sidervBtn.Interactable = false;
        VXSDKAdsManager.instance.ShowRewardAd(SuccessRvReward, "siderv");
        HideSideRv(HideAfterPressSeconds);
    }

    public void SuccessRvReward() => GemGift.Give(Amount, gift);

    public void UpdateGemsAmountText()
    {
        gemsAmountText = gemsAmountText.Alive() ?? sidervBtn.Owner.InChildren<Label>(inactive: true);
        gemsAmountText.Alive()?.Text = Invariant($"{Amount}");
    }

    protected override void OnFirstFrame()
    {
        sidervBtn.Click.RemoveAll();
        sidervBtn.Click.Add(SideRvBtnClick);
        UpdateGemsAmountText();
        HideSideRv(FirstHideSeconds);
    }

    private void After(float seconds, Action action) => Tweens.After(seconds, action, ClockKind.Real).LiveWith(this);

    private void Slide(float x, bool usable)
    {
        buttonRect.TweenAnchoredX(x, SlideSeconds);
        sidervBtn.Interactable = usable;
    }
}
