/*
 * Lets a tester show, load and reset app open ads, and see what still holds the next one back. The
 * buttons call the service directly, while readiness and the countdown are polled every half
 * second. The days left and the remote switch are read once, when the panel is filled.
 */
using Kestrum.Advertisements.AppOpen;
using Kestrum.TesterGui;

namespace Kestrum.Advertisements.Panels;

public sealed class AppOpenAdsTesterGUI : ITesterGUIFoldout
{
    private const int RefreshMs = 500;

    public string Name => "App Open Ads";

    public void FillContent(IElementFactory factory)
    {
        if (Core.GetService<AppOpenAdsService>() is not { } service)
        {
            factory.AddLabel("App open ads service not available.");
            return;
        }

        factory.AddButton("Show ad", service.ShowAdIfConditionsAreMet);
        factory.AddButton("Reset conditions", service.ResetConditions);
        factory.AddButton("Load ad", service.LoadAdIfConditionsAreMet);
        var ready = factory.AddLabel("App open ad is ready: false");
        factory.ExecuteEvery(() => ready.Text = "App open ad is ready: " + Word(service.IsReady), RefreshMs);

        var conditions = factory.AddSubFactory("Conditions");
        // Stops at zero once the period is over: a period of 3 days gives 2 on day 1 and 0 on day
        // 5.
        var daysLeft = Math.Max(0, service.CooldownPeriodInDays - service.DaysSinceInitialLaunch);
        conditions.AddLabel($"Days until app open ads start showing: {daysLeft:N0}");
        var countdown = conditions.AddLabel("");
        factory.ExecuteEvery(() => countdown.Text = $"Countdown to next app open ad: {SecondsToNextAd(service):N0}", RefreshMs);
        conditions.AddLabel("App open ads disabled remotely: " + Word(service.AdsRemotelyDisabled));
    }

    private static string Word(bool flag) => flag ? "true" : "false";

    /// <summary>
    /// Both waits have to end, so the longer remainder counts: with 10 seconds left of one and 25
    /// of the other, the result is 25.
    /// </summary>
    private static int SecondsToNextAd(AppOpenAdsService service) => Math.Max(
        Left(service.MinimumTimeBetweenAds, service.TimeSinceLastShowInSeconds),
        Left(service.MinimumTimeAfterFullscreenAd, service.TimeSinceLastFullscreenAdHiddenInSeconds));

    /// <summary>
    /// A negative time counts as none passed, so the wait never grows beyond the gap: a gap of 30
    /// gives 30 for -5, 10 for 20 and 0 for 45.
    /// </summary>
    private static int Left(int gap, int passed) => Math.Max(0, gap - Math.Max(0, passed));
}
