/*
 * Runs a fullscreen page from the request to the last event, for three kinds of page. Show either
 * answers at once from the tester's wish, without opening a screen, or hands over to ShowAsync,
 * which opens a PageScreen, reads the page and passes on what the player does. The derived classes
 * choose the kind and may change the data sent with clicks and impressions.
 */
using Engine.Plugins;
using Engine.Runtime;
using Engine.Serialisation;
using Simulation.Pages.Reading;
using Simulation.Pages.Viewing;

namespace Simulation.Pages;

/// <summary>
/// A web view over the whole game. Every show is answered with "shown" and ends with "hidden", a failed one too. A tester's answers
/// are "fail" and, while nobody watches, "click" and "close-early".
/// </summary>
public abstract class SimulatedFullscreenView(PageKind kind) : SimulatedWebView
{
    private protected void Show(PageRequest request)
    {
        var wish = Switches.TakeNextResult();
        // When a player is waited for, only "fail" has an effect; a wish to click or close early
        // is used up without one.
        if (wish != "fail" && Switches is { WaitsForPlayer: true, IsSilent: false })
        {
            ShowAsync(request).Forget();
            return;
        }

        Tell(request.AdId, "shown", wish != "fail");
        if (wish == "click")
        {
            Tell(request.AdId, "click");
        }

        // "fail" gives shown false and hidden false, "close-early" shown true and hidden false,
        // and "click" or no wish shown true and hidden true.
        Tell(request.AdId, "hidden", wish is not ("fail" or "close-early"));
    }

    private protected virtual string ClickData(PageNode clicked) =>
        clicked.App is null ? "click" : Json.Write(new GameLinks(clicked.ClickLinks ?? [], clicked.App));

    private protected virtual string ImpressionData(PageNode[] seen) =>
        Json.Write(new GamesSeen([.. seen.Select(node => new GameLinks(node.ImpressionLinks ?? [], node.App))]));

    private async Task ShowAsync(PageRequest request)
    {
        var screen = await PageScreen.OpenAsync(kind);
        // The handlers are attached before the page is read, because the player can close the
        // screen during the wait.
        screen.view.Clicked += node => Tell(request.AdId, "click", ClickData(node));
        screen.view.Seen += nodes => Tell(request.AdId, "impression", ImpressionData(nodes));
        screen.Closed += wasWatched =>
        {
            // No page was shown, so "shown" hasn't been told yet and has to come before "hidden".
            if (!screen.HasPage)
            {
                Tell(request.AdId, "shown", false);
            }

            Tell(request.AdId, "hidden", wasWatched);
        };

        var page = await request.ReadAsync();
        await (page is null ? Task.CompletedTask : PageElements.RehearseAsync(page));
        // Tested after both waits, as the screen may have been closed during either.
        if (page is not null && screen.IsOpen)
        {
            screen.Show(page);
            Tell(request.AdId, "shown", true);
        }
        else
        {
            // Closing an open screen without a page leads to the handler above, which tells both
            // events.
            screen.Close();
        }
    }

    private sealed record GameLinks(string[] links, string? platformId);

    private sealed record GamesSeen(GameLinks[] data);
}

/// <summary>
/// For this kind alone PageScreen holds back the close button, until the skip time has passed or
/// the page is over.
/// </summary>
[PluginClass("com.ostrel.crosspromotion.WebViewInterstitial")]
public sealed class SimulatedInterstitialView() : SimulatedFullscreenView(PageKind.Interstitial)
{
    public void ShowInterstitial(string adId, string? path, string contentMap) => Show(new(adId, path, contentMap));
}

/// <summary>
/// Only this kind puts a reward at stake, from the page's appearance until it is over.
/// </summary>
[PluginClass("com.ostrel.crosspromotion.WebViewRewarded")]
public sealed class SimulatedRewardedView() : SimulatedFullscreenView(PageKind.Rewarded)
{
    public void ShowRewarded(string adId, string? path, string contentMap) => Show(new(adId, path, contentMap));
}

[PluginClass("com.ostrel.crosspromotion.WebViewMoreGames")]
public sealed class SimulatedMoreGamesView() : SimulatedFullscreenView(PageKind.MoreGames)
{
    public void ShowMoreGames(string pageId, string? path, string contentMap) => Show(new(pageId, path, contentMap));

    /// <summary>
    /// Sends JSON even when the clicked element has no app, where the base class sends the bare
    /// word, and leaves out the links.
    /// </summary>
    private protected override string ClickData(PageNode clicked) => Json.Write(new GameClicked("click", clicked.App));

    private protected override string ImpressionData(PageNode[] seen) =>
        Json.Write(new GamesListed("impression", [.. seen.Select(node => node.App)]));

    private sealed record GameClicked(string type, string? platformId);

    private sealed record GamesListed(string type, string?[] platformIds);
}
