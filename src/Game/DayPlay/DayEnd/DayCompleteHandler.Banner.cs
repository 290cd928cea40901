using Game.Economy.Ads;

namespace Game.DayPlay.DayEnd;

public sealed partial class DayCompleteHandler
{
    /// <summary>Between the card being up and the request, so that a tap meant for the chat can't land on the banner.</summary>
    public const float DayEndBannerGuardSeconds = 0.5f;

    public const float DayEndCardWaitLimitSeconds = 3f;
    public const float NextButtonBannerMarginDp = 16f;
    public const float BannerZoneHeightDp = 90f;

    private const float CardIsUpOpacity = 0.99f;
    private const float DotsPerInchOfAPoint = 160f;
    private const float UsualPixelsPerPoint = 2.625f;

    /// <summary>Only the latest request may show the banner.</summary>
    private int dayEndBannerRequest;

    private Vector2? nextButtonHomePosition;

    /// <summary>In pixels from the bottom of the screen.</summary>
    /// <param name="dpi">0 when it is not known.</param>
    public static float BannerZoneTop(float dpi, float safeAreaBottom) =>
        ((BannerZoneHeightDp + NextButtonBannerMarginDp) * (dpi > 0f ? dpi / DotsPerInchOfAPoint : UsualPixelsPerPoint)) + safeAreaBottom;

    public void ShowDayEndBannerWhenCardIsUp() => RequestBannerAsync(++dayEndBannerRequest).Forget();

    public void KeepNextButtonClearOfBanner()
    {
        if (nextButton.Owner.Get<UiRect>() is not { RootCanvas: { } canvas } rect)
        {
            return;
        }

        rect.AnchoredPosition = nextButtonHomePosition ??= rect.AnchoredPosition;
        Canvas.LayoutNow();
        var lift = BannerZoneTop(Screen.Dpi, Screen.SafeArea.Y) - rect.ScreenRect.Y;
        if (lift > 0f && canvas.ScaleFactor > 0f)
        {
            rect.AnchoredPosition += new Vector2(0f, lift / canvas.ScaleFactor);
            EngineLog.Info(Invariant($"[DayEnd] Next button lifted {lift:0}px clear of the banner."));
        }
    }

    private async Task RequestBannerAsync(int request)
    {
        var limit = GameClock.RealNow + DayEndCardWaitLimitSeconds;
        await Frames.Until(() => dialogueElement.canvasGroup.Opacity >= CardIsUpOpacity || GameClock.RealNow >= limit, LifeToken);
        await Frames.Delay(DayEndBannerGuardSeconds, ClockKind.Real, LifeToken);
        if (request == dayEndBannerRequest && isShowDayCompleteUI)
        {
            KeepNextButtonClearOfBanner();
            VXSDKAdsManager.instance.ShowBanner(AdPlacement.DayEnd);
        }
    }
}
