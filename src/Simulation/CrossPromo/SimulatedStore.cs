using System.Web;
using Engine.Hosting;
using Engine.Plugins;
using Engine.Runtime;
using Kestrum.CrossPromo.Android;

namespace Simulation.CrossPromo;

/// <summary>The phone's app store. Store links, deep links and installed apps all lead to its page: no other game runs here.</summary>
[PluginClass(AndroidStore.PluginClass)]
public sealed class SimulatedStore : Plugin
{
    /// <summary>The publisher's games answer to "kestrum://open/PACKAGE".</summary>
    private const string DeepLinkScheme = "kestrum";

    private StorePage? _page;

    public void Open(string? vendor, string link) => Show(PackageIn(link));

    public void OpenDeeplinkWithIntent(string? vendor, string link, bool overlayMode, string caller) => Show(PackageIn(link));

    public void OpenAppDirectly(string? package) => Show(package);

    [RunAtStart(StartStage.BeforeFirstScene)]
    private static void TakeLinks() => Opener.AppLinks = link =>
    {
        var isOurs = link.Scheme is DeepLinkScheme || link.Host is AndroidStore.PlayStoreHost or AndroidStore.AppstoreHost;
        if (isOurs)
        {
            PluginHost.CallStatic(AndroidStore.PluginClass, nameof(Open), null, link.AbsoluteUri);
        }

        return isOurs;
    };

    private static string? PackageIn(string text)
    {
        if (!Uri.TryCreate(text, UriKind.Absolute, out var link))
        {
            return null;
        }

        var query = HttpUtility.ParseQueryString(link.Query);
        return query["id"] ?? query["p"] ?? link.Segments.LastOrDefault()?.Split('&')[0];
    }

    private void Show(string? package) => Answer(() =>
    {
        // A second tap on the ad may arrive while the first one's links are still under way.
        if (_page is not { IsOpen: true })
        {
            _page = new StorePage(package);
        }
    });
}
