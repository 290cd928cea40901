using Kestrum.Advertisements;
using Kestrum.Advertisements.Events;

namespace Kestrum.CrossPromo.AdvertisementsProvider.MoreGames;

/// <summary>Mediation's unit for the More Games page. It makes way for a fullscreen ad if its provider can, and comes back after.</summary>
public sealed class MoreGamesController : AdUnitController<IMoreGamesAdResult>, ICrossPromoMoreGamesController,
    IAdEventHandler<FullscreenAdShownEvent>, IAdEventHandler<FullscreenAdHiddenEvent>
{
    private bool _wasShown;

    private IHideableAdProvider? HideableAdProvider => CurrentProvider as IHideableAdProvider;

    public void OnAdEvent(FullscreenAdShownEvent adEvent)
    {
        _wasShown = State == AdState.Showing;
        if (_wasShown)
        {
            HideableAdProvider?.Hide();
        }
    }

    public void OnAdEvent(FullscreenAdHiddenEvent adEvent)
    {
        if (_wasShown)
        {
            Show(currentPlacement);
        }
    }

    protected override IMoreGamesAdResult GetDefaultResult() => new MoreGamesResult(currentPlacement);
}
