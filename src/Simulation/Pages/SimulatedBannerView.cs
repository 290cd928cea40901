/*
 * Shows a page as a strip at the bottom of the screen and reports its events under the banner's
 * id. ShowBanner stores a request and starts ShowAsync, which reads the page and then checks that
 * its request is still the wanted one. Hiding keeps the held id, while unloading forgets it.
 */
using Engine.Objects;
using Engine.Plugins;
using Engine.Runtime;
using Engine.Ui.Elements;
using Simulation.Ads.Screens;
using Simulation.Pages.Viewing;

namespace Simulation.Pages;

/// <summary>The web view that holds one banner at a time, in the place of any other banner. A tester's answer is "fail".</summary>
[PluginClass("com.ostrel.crosspromotion.WebViewBanner")]
public sealed class SimulatedBannerView : SimulatedWebView
{
    private const string Address = "ads/page-banner";

    private string? _heldId;

    /// <summary>None while the banner is hidden.</summary>
    private PageRequest? _wanted;

    private SceneObject? _view;

    public void Initialize()
    {
    }

    public void ShowBanner(string bannerId, string? path, string contentMap)
    {
        // Showing the held banner again sends neither event.
        if (_heldId is { } former && former != bannerId)
        {
            Tell(former, "override");
            Tell(former, "unloaded");
        }

        _heldId = bannerId;
        _wanted = new PageRequest(bannerId, Switches.TakeNextResult() == "fail" ? null : path, contentMap);
        ShowAsync(_wanted).Forget();
    }

    public void HideBanner() => TakeDown("hidden");

    public void UnloadBanner()
    {
        TakeDown("unloaded");
        _heldId = null;
    }

    private void TakeDown(string eventId)
    {
        // This also stops a show that is still reading its page, since its request no longer
        // matches.
        _wanted = null;
        Things.Destroy(_view.Alive());
        if (_heldId is not null)
        {
            Tell(_heldId, eventId);
        }
    }

    private async Task ShowAsync(PageRequest request)
    {
        await UiDocument.PrepareAsync();
        var page = await request.ReadAsync();
        // Compared by reference because requests are records: two shows of the same banner have
        // equal values but are different requests.
        if (!ReferenceEquals(request, _wanted))
        {
            return;
        }

        // The former strip stays until the new page has been read, and goes even when that failed.
        Things.Destroy(_view.Alive());
        if (page is not null)
        {
            _view = BannerStrip.Place(Address, isAtTop: false);
            _view.Name = "PageBanner";
            var view = _view.Placement.Children[0].Owner.Require<PageView>();
            view.Clicked += _ => Tell(request.AdId, "click");
            view.Show(page);
        }

        Tell(request.AdId, "shown", page is not null);
    }
}
