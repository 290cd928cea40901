/*
 * Plays the home screen with its shelf of promoted icons and checks that what changes is painted
 * again, that the game can rest between changes and that installed games leave the shelf. The
 * constructor brings a Playthrough to the point where two icons are visible, and every test starts
 * from there. Shelf and Apps search the scene anew at each use, so they follow a shelf that was
 * replaced.
 */
using Engine.Inputs;
using Engine.Objects;
using Engine.Plugins;
using Game.Promotion;
using Game.Tests.Support;
using Kestrum;
using Kestrum.CrossPromo;
using Simulation.Plugins;

namespace Game.Tests.Pages;

public sealed class CornerTests : IDisposable
{
    private readonly Playthrough _play = Playthrough.AtHome(GamesCorner.FirstDay);

    public CornerTests()
    {
        _play.Game.Resize(270, 585);
        _play.Game.StepUntil(() => Apps.Count() == 2);
    }

    private static GamesShelf? Shelf => Finder.First<GamesShelf>();

    /// <summary>
    /// Gives an empty sequence when no shelf is found, so waiting on the count is possible before
    /// the shelf exists.
    /// </summary>
    private static IEnumerable<string?> Apps =>
        Shelf?.icons.Icons.Where(icon => icon.IsVisible).Select(icon => icon.Ad?.DisplayedAdInfo.PromotedAppId) ?? [];

    [Fact]
    public void Icons_films_and_pages_leave_nothing_stale()
    {
        PluginHost.FindSwitches("WebViewInterstitial").WaitsForPlayer = true;
        AssertFresh("icons");

        _play.Tap("MoreGamesButton");
        AssertFresh("dialog");
        _play.Game.Key(Key.Escape);
        AssertFresh("home again");

        Core.GetService<CrossPromoService>()!.GetAd<Interstitial>()!.Show();
        AssertFresh("film");
        // The wait carries the film to its end card, on top of the second that AssertFresh has
        // already spent on it.
        _play.Game.Wait(6.5);
        AssertFresh("end card");
        _play.Game.Key(Key.Escape);
        AssertFresh("closed");
    }

    [Fact]
    public void Moving_icons_let_the_game_rest_and_no_film_plays_at_home()
    {
        // Her ring and bubble have a pulse of their own.
        Things.Destroy(_play.Game.Find("ChatButton"));
        _play.Game.Wait(3);
        var restless = 0;
        for (var frame = 0; frame < 60; frame++)
        {
            _play.Game.Wait(0.04);
            _play.Game.LeftStale();
            // The first ten frames, 0.4 seconds, are let off for settling. After that a single
            // frame without rest fails the test.
            restless += frame >= 10 && !_play.Game.IsResting ? 1 : 0;
        }

        Assert.Equal(0, restless);
        Assert.Null(Finder.First<Engine.Video.VideoPlayer>());
    }

    [Fact]
    public void The_icon_of_a_game_that_was_installed_is_gone_when_home_comes_back()
    {
        var installed = Apps.First()!;
        // The owner is kept because the same object has to be switched on again after it was made
        // inactive.
        var shelf = Shelf!.Owner;
        shelf.SetActive(false);
        PluginHost.Simulated<SimulatedPackageManager>().SetInstalled(installed, true);

        shelf.SetActive(true);

        _play.Game.StepUntil(() => Apps.Count() == 2 && !Apps.Contains(installed), seconds: 6);
    }

    public void Dispose() => _play.Dispose();

    private void AssertFresh(string moment)
    {
        // Five looks 0.21 seconds apart cover about a second, so a moving picture is met at
        // different stages.
        for (var look = 0; look < 5; look++)
        {
            _play.Game.Wait(0.21);
            var stale = _play.Game.LeftStale();
            Assert.True(stale.IsEmpty, $"In {moment}, look {look}, {stale} was not painted again.");
        }
    }
}
