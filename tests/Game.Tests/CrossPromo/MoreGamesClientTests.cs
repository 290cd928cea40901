/*
 * Checks how the source of the more-games page queries the server and hands the result to its
 * controller. The test class is itself the controller and records each delivery in _given, so the
 * tests can count deliveries as well as read them. Query sends the request and lets half a second
 * of game time pass for the answer.
 */
using Kestrum.CrossPromo;
using Kestrum.CrossPromo.WaterfallSource;
using Rig.Backend;
using Simulation.Backend;

namespace Game.Tests.CrossPromo;

public sealed class MoreGamesClientTests : IMoreGamesController, IDisposable
{
    private readonly PromoRun _run = new();
    private readonly MoreGamesWaterfallSource _source = new();
    private readonly List<(string? Page, Dictionary<string, IAdInfo> Games)> _given = [];

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_controller_gets_the_page_once_whenever_it_is_attached_and_the_server_is_asked_once(bool isAttachedFirst)
    {
        _source.AttachController(isAttachedFirst ? this : null);
        Query();
        if (!isAttachedFirst)
        {
            // The page has already arrived by now, so attaching must deliver the stored result;
            // the Query after it must neither ask nor deliver again.
            _source.AttachController(this);
        }

        Query();

        var (page, games) = Assert.Single(_given);
        Assert.EndsWith("/more-games.html", page, StringComparison.Ordinal);
        Assert.Equal(4, games.Count);
        Assert.Equal(("com.android.vending", "more_games"), (games[PromoRun.Plumtide].VendorBundleId, games[PromoRun.Plumtide].UtmSource));
        Assert.Single(_run.Game.Backend.Requests, request => request.Contains("MoreGamesQueue", StringComparison.Ordinal));
    }

    [Fact]
    public void A_game_without_a_store_is_left_out_and_one_without_tracking_has_no_links()
    {
        _source.AttachController(this);

        // The entry web has no googlePlay target and none is null, so both drop out. The entry
        // quiet stays without links, and loud keeps both of its own in order, with the {GAID}
        // macro still unfilled.
        _source.OnContentFetched("""
            {"htmlUrl":"page","clickTargets":{"web":{"web":{}},"none":null,"quiet":{"googlePlay":{}},"loud":{"googlePlay":{}}},
             "analytics":{"loud":{"onClick":[{"uri":"a?{GAID}"},{"uri":"b","openInForeground":true}],"onImpression":[]}}}
            """);

        var games = Assert.Single(_given).Games;
        Assert.Equal(["quiet: ", "loud: a?{GAID} b"], games.Select(game => $"{game.Key}: {string.Join(' ', game.Value.Clicks)}"));
    }

    [Fact]
    public void A_refused_request_gives_nothing_and_the_next_query_tries_again()
    {
        _source.AttachController(this);
        _run.Game.Backend.Set("promo", Fault.Parse("404"));
        Query();
        // ContentFetched has to stay false after a failure, or the next query would count as
        // already answered.
        Assert.Equal((0, false), (_given.Count, _source.ContentFetched));

        _run.Game.Backend.Set("promo", Fault.None);
        Query();

        Assert.Single(_given);
    }

    void IMoreGamesController.SetMoreGamesData(string? contentUrl, Dictionary<string, IAdInfo>? adInfos) =>
        _given.Add((contentUrl, adInfos ?? []));

    public void Dispose() => _run.Dispose();

    private void Query()
    {
        _source.QueryForMoreGames("app", CrossPromoService.NoAdvertisingId, idfv: null);
        _run.Game.Wait(0.5);
    }
}
