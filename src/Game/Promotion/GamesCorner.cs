using System.Collections;
using Game.Base.Panels;
using Game.Base.Saves;
using Kestrum;
using Kestrum.CrossPromo;

namespace Game.Promotion;

/// <summary>
/// The home screen's corner for the publisher's other games. It is built once the first days are over and the server has something
/// to show, and never before.
/// </summary>
public sealed class GamesCorner : Component
{
    /// <summary>Of the main story. The days before it each present a feature of the game's own.</summary>
    public const int FirstDay = 8;

    private const float LookEverySeconds = 0.5f;

    /// <summary>How often it looks each time that the home screen comes up. For a player who has every game it would never end.</summary>
    private const int MostLooks = 60;

    public required LazyPage shelf;
    public required Placement dialogPlace;

    private static bool AreFirstDaysOver =>
        Rurav.Marvane.IsFinished() || Rurav.Marvane.SavedDay() >= FirstDay;

    private static bool HasGames => Core.GetService<CrossPromoService>() is { } service
        && (service.IsAdAvailable<InteractiveIcon>()
            || service.GetAdUnitController(AdUnit.MoreGames) is MoreGamesController { HasGameToOffer: true });

    // It lies in the home screen, so this is each time that one comes up.
    protected override void OnEnabled()
    {
        shelf.Owner.SetActive(AreFirstDaysOver);
        if (AreFirstDaysOver)
        {
            StartRoutine(BuildWhenThereAreGames());
        }
    }

    private IEnumerator BuildWhenThereAreGames()
    {
        var pause = Wait.RealSeconds(LookEverySeconds);
        for (var look = 0; look < MostLooks; look++)
        {
            yield return pause;
            if (HasGames)
            {
                shelf.Get<GamesShelf>().DialogPlace = dialogPlace;
                yield break;
            }
        }
    }
}
