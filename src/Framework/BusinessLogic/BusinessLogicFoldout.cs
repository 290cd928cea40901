/*
 * Fills the testers' panel with the three event histories, buttons for dummy ad events, and the
 * additional attribution data. The buttons call the trackers of the running BusinessLogicService,
 * so their events take the same path to the channels as real ones.
 */
using Kestrum.Attribution;
using Kestrum.TesterGui;

namespace Kestrum.BusinessLogic;

/// <summary>What the three trackers have reported, and buttons that feed them.</summary>
public sealed class BusinessLogicFoldout : ITesterGUIFoldout
{
    private const string Source = "TesterGUI";
    private const string AdType = "dummy_ad";
    private const string Placement = "dummy_placement";

    public string Name => "Business Logic";

    public void FillContent(IElementFactory factory)
    {
        // Without the service there is nothing to show, and the section stays empty.
        if (Core.GetService<BusinessLogicService>() is not { } service)
        {
            return;
        }

        factory.Add(service.adImpressionTracking.eventHistory.GetVisualElement(factory));
        factory.Add(service.analyticsTracking.eventHistory.GetVisualElement(factory));
        factory.Add(service.iapRevenueTracking.eventHistory.GetVisualElement(factory));
        // One impression is shared by every press, and each press reports its revenue of 0.1
        // again.
        var impression = new CustomAdImpressionInfo(AdRevenueMediation.Custom, Source, 0.1f, Source, Source, Source);
        factory.AddButton("Track Ad Impression", () => service.adImpressionTracking.TrackAdImpression(impression));
        factory.AddButton("Track Dummy Ad Fill", () => service.analyticsTracking.TrackAdFill(AdType));
        // "dummy_ad" differs from RewardedAdType, so this button sends "ad" but not "ad_video".
        factory.AddButton("Track Dummy Ad Display", () => service.analyticsTracking.TrackAdDisplay(AdType, Placement));
        factory.AddButton("Track Dummy Ad Fail", () => service.analyticsTracking.TrackAdFail(AdType, Placement));

        var additional = factory.AddSubFactory("Additional Data");
        // Read once while the panel is filled; the values do not follow later changes.
        foreach (var (name, value) in new BusinessLogicAttributionAdditionalDataSource().GetAdditionalData())
        {
            additional.AddCopiableValue(name, value);
        }
    }
}
