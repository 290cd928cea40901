/*
 * Fills and opens the panel for a player who is short of a stat, then tops the stat up.
 * PaidBtnClick stores the stat and the price before it calls ShowRVPanel, which binds both buttons
 * to the answer's index. The video and the gem both end in OnWatchRewardedVideo, which reads that
 * stored pair, so the pair must still be the tapped answer's when the reward arrives.
 */
using Game.Analytics;
using Game.Base.Panels;
using Game.DayPlay.Stats;
using Game.Economy.Ads;
using Game.Shell;
using Game.Shell.Restart;

namespace Game.DayPlay.Choices;

// The refill: exactly what is missing of a stat, for a video or for one gem. The answer is then still to be tapped.
public sealed partial class RewardedVideoPanel
{
    private const int RefillGems = 1;

    public required UIDialogueElement rvPanel;
    public required Label titleText;
    public required RefillGauge gauge;
    public required Button NotEnoughRVBtn;
    public required Label reqText;
    public required Picture iconImage;
    public required Button NotEnoughRVBtnByDiamond;
    public required Label reqTextByDiamond;
    public required Picture iconImageByDiamond;

    /// <summary>The title, up to the stat's name.</summary>
    public LocalisedText notEnoughLocalized = LocalisedText.Empty;

    /// <summary>The video button's label; takes the missing amount.</summary>
    public LocalisedText freeLocalized = LocalisedText.Empty;

    private readonly ButtonLabelFitter _labels = new();
    /// <summary>
    /// Set by Open and cleared by Follow as soon as the panel begins to hide, so it is already
    /// false during the fade.
    /// </summary>
    private bool _isRefillOpen;

    /// <summary>The panel has been reported in this run.</summary>
    public bool logPanelOpen { get; private set; }

    public void ShowRVPanel(string requiredValueId, int requiredValue, int responseIndex)
    {
        var counter = Counters.Of(requiredValueId);
        // With 30 needed and 22 owned this is 8, the amount on both buttons.
        var missing = requiredValue - counter.currentValue;
        var statName = ScriptRegistry.Current.textGameController.GetLocalizeString(requiredValueId);
        titleText.Text = notEnoughLocalized.TryGet(out var notEnough)
            ? StringTables.Get("Refill", "short_of", notEnough, statName)
            : $"NOT ENOUGH {requiredValueId}";
        reqText.Text = freeLocalized.TryGet(out var free, missing) ? free : Invariant($"+{missing} Free");
        reqTextByDiamond.Text = Invariant($"+{missing}");
        iconImage.Sprite = iconImageByDiamond.Sprite = counter.Icon;
        gauge.Show(counter, requiredValue);

        responseCanvasGroup?.Interactable = true;
        Offer(NotEnoughRVBtn, () => OnClickRv(responseIndex, requiredValueId));
        Offer(NotEnoughRVBtnByDiamond, () => OnClickDiamond(responseIndex));
        // Does nothing if the panel is already up, which is why texts and actions are renewed
        // before it.
        Open(rvPanel, ref _isRefillOpen, HideRVPanel);
        _labels.FitButtonLabels((reqText, NotEnoughRVBtn), (reqTextByDiamond, NotEnoughRVBtnByDiamond));
        Pulse(counter.UIParticleAttractor.Placement);
        ReportOnce();
    }

    public void HideRVPanel() => Close(rvPanel, _isRefillOpen);

    public void OnClickRv(int index, string requiredValueId) =>
        VXSDKAdsManager.instance.ShowRewardAd(() => OnRVComplete(index), $"notenough{requiredValueId}");

    public void OnClickDiamond(int index)
    {
        var gems = Counters.Of(StatId.Gems);
        if (gems.currentValue < RefillGems)
        {
            EngineLog.Info("Show Not Diamond");
            HideRVPanel();
            ShowDiamondIAP();
            return;
        }

        EngineLog.Info("Show Not Enough");
        // Tops up before the gem is taken; this also hides the panel, so the guard in Offer turns
        // down further taps.
        OnRVComplete(index);
        gems.UpdateUIElement(-RefillGems);
        AnalyticsEvents.instance.RuravUniqueEvent("addcurrencybydiamond");
    }

    public void OnRVComplete(int index) => OnWatchRewardedVideo(index);

    public void OnWatchRewardedVideo(int buttonIndex)
    {
        EngineLog.Info(Invariant($"Video Rv Index :{buttonIndex}"));
        responsePanel?.Children.ElementAtOrDefault(buttonIndex)?.Owner.Get<ResponseButton>()?.ShowDefaultLabel(true);
        var counter = Counters.Of(requiredValueId);
        // The gap is measured anew, not taken from the label: if 22 of 30 has grown to 25
        // meanwhile, 5 are added, and nothing once 30 is reached.
        if (requiredValue > counter.currentValue)
        {
            counter.UpdateUIElement(requiredValue - counter.currentValue);
            gauge.Fill();
        }

        HideRVPanel();
    }

    private static void Pulse(Placement icon)
    {
        // A pulse cut short would leave the icon enlarged, hence the reset. Five passes end at
        // 1.2, so a last tween brings it back to 1.
        Tweens.Kill(icon);
        icon.LocalScale = Vector3.One;
        icon.TweenScale(1.2f, 0.3f).Loops(5, Loop.BackAndForth).OnComplete(() => icon.TweenScale(1f, 0.1f));
    }

    // The second tap of a double tap lands on the fading panel, and must not buy again.
    private void Offer(Button button, Action refill)
    {
        // Without this, actions from earlier openings would run too, with their old index and
        // stat.
        button.Click.RemoveAll();
        button.Click.Add(() =>
        {
            if (_isRefillOpen)
            {
                refill();
            }
        });
    }

    private void ReportOnce()
    {
        if (logPanelOpen)
        {
            return;
        }

        logPanelOpen = true;
        AnalyticsEvents.instance.RuravUniqueEventWithDay(ResetGame.CountedOn(GetDay()), "showpanel_rewardedVideo");
    }
}
