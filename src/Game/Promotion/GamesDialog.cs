using Engine.Video;
using Kestrum;
using Kestrum.CrossPromo;

namespace Game.Promotion;

/// <summary>
/// The video square, a row of icons, and the way to the More Games page. It exists only while it is open, so nothing plays or counts
/// as seen behind the player's back.
/// </summary>
public sealed class GamesDialog : Component
{
    /// <summary>What holds the square.</summary>
    public required SceneObject stage;

    /// <summary>Said while the page can't be had.</summary>
    public required SceneObject noPage;

    /// <summary>Rests while the page is fetched, which may take seconds.</summary>
    public required Button allGames;

    private MoreGames? _page;

    public void ShowAllGames()
    {
        Forget();
        _page = Core.GetService<CrossPromoService>()?.GetAd<MoreGames>();
        noPage.SetActive(_page is null);
        allGames.Interactable = _page is null;
        _page?.Shown += EndRest;
        _page?.Hidden += EndRest;
        _page?.ShowFailed += SayNoPage;
        _page?.Show();
    }

    public void Close() => Things.Destroy(Owner);

    protected override void OnWake() => stage.SetActive(VideoPlayer.IsSupported);

    protected override void OnDestroyed() => Forget();

    private void Forget()
    {
        _page?.Shown -= EndRest;
        _page?.Hidden -= EndRest;
        _page?.ShowFailed -= SayNoPage;
    }

    private void EndRest() => allGames.Interactable = true;

    private void SayNoPage()
    {
        EndRest();
        noPage.SetActive(true);
    }
}
