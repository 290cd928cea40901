/*
 * Gives the More Games page a result type of its own, by which its controller is looked up in the
 * advertisements service.
 */
using Kestrum.Advertisements;

namespace Kestrum.CrossPromo.AdvertisementsProvider;

[AdUnitName("CrossPromoMoreGames")]
public interface IMoreGamesAdResult : IAdResult;

public sealed class MoreGamesResult(string? placement) : AdResultBase(placement), IMoreGamesAdResult;

/// <summary>The More Games page as a unit of ad mediation.</summary>
public interface ICrossPromoMoreGamesController : IAdUnitController<IMoreGamesAdResult>;

public static class MoreGamesAdvertisementServiceExtensions
{
    /// <summary>
    /// Gives null, without throwing, if the controller found does not implement this interface.
    /// </summary>
    public static ICrossPromoMoreGamesController? GetCrossPromoMoreGamesController(this IAdvertisementsService service) =>
        service.GetAdUnitController<IMoreGamesAdResult>() as ICrossPromoMoreGamesController;
}
