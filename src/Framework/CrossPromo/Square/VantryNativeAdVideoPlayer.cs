/*
 * Looks for an ad on each frame and shows it through a render target that this component makes and
 * destroys. OnFrame calls ShowAd while nothing is showing and the service has an ad for the
 * placement. The picture is switched on when the square raises Shown, and off by the handler that
 * the square calls on hiding, which also clears CurrentAd so that the search begins again.
 */
using Engine.Rendering;
using Engine.Ui.Interaction;
using Engine.Ui.Painting;

namespace Kestrum.CrossPromo.Samples;

/// <summary>Shows an <see cref="EmbeddedSquare"/> in a raw picture whenever there is one to be had.</summary>
public sealed class VantryNativeAdVideoPlayer : Component, IClickHandler
{
    public string placement = "";
    public int renderTextureResolution = 512;
    public RawPicture? rawImage;

    private RenderTarget? _renderTexture;
    private bool _isShowingAd;
    private bool _isInOnDestroy;

    /// <summary>The queue that is asked for. The place in the scene is <c>Owner.Placement</c>.</summary>
    public new string Placement => string.IsNullOrEmpty(placement) ? CrossPromoConfigNode.DefaultQueueName : placement;

    public EmbeddedSquare? CurrentAd { get; private set; }

    public void OnPointerClick(PointerEvent press)
    {
        Log.Info("[CP] Clicked an ad");
        CurrentAd?.Click();
    }

    public void ShowAd()
    {
        Log.Info("[CP] Show Ad");
        CurrentAd ??= Core.GetService<CrossPromoService>()?.GetAd<EmbeddedSquare>(Placement);
        // Stays false when the service had nothing after all, so OnFrame tries again.
        _isShowingAd = CurrentAd is not null;
        // Subscribed before Show, which on the main thread can raise the event before it returns.
        CurrentAd?.Shown += CurrentAdOnShown;
        CurrentAd?.Show(_renderTexture, Owner, HideElementDisplayingAdHandler);
    }

    protected override void OnWake()
    {
        _renderTexture = new RenderTarget(renderTextureResolution, renderTextureResolution) { HasDepth = false };
        rawImage.Alive()?.Source = _renderTexture;
    }

    protected override void OnFrame()
    {
        if (!_isShowingAd && Core.GetService<CrossPromoService>()?.IsAdAvailable(AdUnit.EmbeddedSquare, Placement) == true)
        {
            ShowAd();
        }
    }

    protected override void OnDestroyed()
    {
        // Set before Hide, which calls HideElementDisplayingAdHandler; with the flag up that does
        // nothing, and the cleaning up is left to this method.
        _isInOnDestroy = true;
        CurrentAd?.Shown -= CurrentAdOnShown;
        CurrentAd?.Hide();
        CurrentAd = null;
        rawImage.Alive()?.Source = null;
        // Comes last, when the square has been hidden and the picture has let go of the target.
        Things.DestroyNow(_renderTexture);
    }

    private void CurrentAdOnShown()
    {
        // The square raises Shown again for each further creative, but the picture needs switching
        // on just once.
        CurrentAd?.Shown -= CurrentAdOnShown;
        rawImage.Alive()?.On = true;
    }

    private void HideElementDisplayingAdHandler(EmbeddedSquare ad)
    {
        if (!_isInOnDestroy)
        {
            CurrentAd = null;
            _isShowingAd = false;
            rawImage.Alive()?.On = false;
        }
    }
}
