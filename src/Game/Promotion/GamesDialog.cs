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

    private MoreGames? _page;

    public void ShowAllGames()
    {
        _page?.ShowFailed -= SayNoPage;
        _page = Core.GetService<CrossPromoService>()?.GetAd<MoreGames>();
        noPage.SetActive(_page is null);
        _page?.ShowFailed += SayNoPage;
        _page?.Show();
    }

    public void Close() => Things.Destroy(Owner);

    protected override void OnWake() => stage.SetActive(VideoPlayer.IsSupported);

    protected override void OnDestroyed() => _page?.ShowFailed -= SayNoPage;

    private void SayNoPage() => noPage.SetActive(true);
}
