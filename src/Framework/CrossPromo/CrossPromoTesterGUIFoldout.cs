/*
 * Builds a tester panel that requests ads directly from CrossPromoService and logs what becomes of
 * them. FillContent lays out the controls; their callbacks run later and look up the service and
 * the chosen placement at that moment. The show buttons all end in Show, which reports a missing
 * ad or wires the ad's events to the log. The banner alone is remembered, so that a separate
 * button can hide it.
 */
using Kestrum.TesterGui;

namespace Kestrum.CrossPromo;

/// <summary>Shows the publisher's own ads straight from the service, past ad mediation.</summary>
public sealed class CrossPromoTesterGUIFoldout : ITesterGUIFoldout
{
    private const string Tag = "[CrossPromoTesterGUI]";

    private string _placement = CrossPromoConfigNode.DefaultQueueName;
    /// <summary>
    /// The banner of the latest show request, or null when that request found none.
    /// </summary>
    private Banner? _banner;

    public string Name => "Cross-Promotion";

    private static CrossPromoService? Service => Core.GetService<CrossPromoService>();

    public void FillContent(IElementFactory factory)
    {
        // OfType drops null entries, and a missing configuration leaves just the two built-in
        // queues.
        var additional = CrossPromoConfigNode.Live?.additionalQueues?.OfType<string>() ?? [];
        string[] placements = [CrossPromoConfigNode.DefaultQueueName, CrossPromoConfigNode.OfflineQueueName, .. additional];
        factory.AddLabel("Placement");
        // The buttons read _placement when pressed, so a new choice takes effect without filling
        // the panel again.
        factory.AddDropdownField("", chosen => _placement = chosen, placements, _placement);

        factory.AddLabel("Show ads");
        AddShowButton(factory, AdUnit.Rewarded);
        AddShowButton(factory, AdUnit.Interstitial);
        factory.AddButton("Show Banner", () => ShowBanner(factory));
        factory.AddButton("Hide Banner", () => HideBanner(factory));
        AddShowButton(factory, AdUnit.MoreGames);

        factory.AddLabel("Check availability");
        foreach (var unit in (AdUnit[])[AdUnit.Rewarded, AdUnit.Interstitial, AdUnit.Banner, AdUnit.MoreGames])
        {
            var name = GetAdUnitName(unit);
            // Each pass has its own unit and name, so every button keeps the values it was made
            // with. Without a service the answer is False.
            factory.AddButton(
                $"Check {name} Availability",
                () => factory.LogResult($"[CrossPromo] {name} available? {Service?.IsAdAvailable(unit, _placement) ?? false}"));
        }
    }

    private static string GetAdUnitName(AdUnit unit) => unit switch
    {
        AdUnit.Banner or AdUnit.Interstitial or AdUnit.Rewarded => unit.ToString(),
        AdUnit.MoreGames => "More Games",
        _ => "Unknown",
    };

    /// <summary>
    /// Handlers are attached before ad.Show(), so an event raised during that call is logged too.
    /// </summary>
    private static void Show(IElementFactory factory, IAd? ad, AdUnit unit, string withoutAd)
    {
        if (ad is null)
        {
            factory.LogResult(withoutAd);
            return;
        }

        var subject = $"{Tag} {GetAdUnitName(unit)}";
        ad.Shown += () => factory.LogResult($"{subject} Shown");
        ad.ShowFailed += () => factory.LogResult($"{subject} ShowFailed");
        ad.Hidden += () => factory.LogResult($"{subject} Hidden");
        ad.Clicked += () => factory.LogResult($"{subject} Clicked");
        ad.Show();
    }

    private void AddShowButton(IElementFactory factory, AdUnit unit) => factory.AddButton(
        $"Show {GetAdUnitName(unit)}",
        () => Show(factory, Service?.GetAd(unit, _placement), unit, $"{GetAdUnitName(unit)}: no ad"));

    /// <summary>
    /// Asks for a banner by type, without a placement, so the dropdown has no effect here.
    /// </summary>
    private void ShowBanner(IElementFactory factory)
    {
        _banner = Service?.GetAd<Banner>();
        Show(factory, _banner, AdUnit.Banner, "No banner");
    }

    private void HideBanner(IElementFactory factory)
    {
        if (_banner is null)
        {
            factory.LogResult("No Banner");
        }

        _banner?.Hide();
    }
}
