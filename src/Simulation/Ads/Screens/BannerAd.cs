/*
 * Shows one banner ad in two stages. PrepareAsync preloads the template and the face picture and
 * keeps them in the ad's Held list; Open then takes both without waiting, so it counts on that
 * step having run. A click swaps the slogan for the ad's reply and calls back to whoever opened
 * the banner.
 */
using Engine.Loading;
using Engine.Objects;
using Engine.Runtime;
using Engine.Text;
using Engine.Tweening;
using Engine.Ui.Painting;

namespace Simulation.Ads.Screens;

/// <summary>The SDK's banner.</summary>
public sealed class BannerAd : Component
{
    private const string Address = "ads/banner";

    public required Picture face;
    public required Label brand;
    public required Label slogan;
    public required Label action;

    private string _reply = "";
    private Action? _clicked;

    public static async Task<LoadedAd> PrepareAsync(LoadedAd ad)
    {
        await Assets.PreloadAsync([Address, ad.Creative.face]);
        return ad with { Held = [LoadedAd.Built(Address), Assets.Require<Sprite>(ad.Creative.face)] };
    }

    public static BannerAd Open(LoadedAd ad, bool isAtTop, Action clicked)
    {
        var banner = BannerStrip.Place(Address, isAtTop).Require<BannerAd>();
        banner.Owner.Name = nameof(BannerAd);
        banner.face.Sprite = Assets.Require<Sprite>(ad.Creative.face);
        banner.brand.Text = ad.Creative.brand.Get();
        banner.slogan.Text = ad.Creative.slogan.Get();
        banner.action.Text = ad.Creative.action.Get();
        // Kept for Click, because the view doesn't store the ad itself.
        banner._reply = ad.Creative.reply.Get();
        banner._clicked = clicked;
        banner.face.Placement.LocalScale = new(0.6f);
        // On the real clock, so the pop-in doesn't depend on the game clock, which a fullscreen ad
        // holds.
        banner.face.Placement.TweenScale(1f, 0.35f).Ease(Ease.OutBack).Clock(ClockKind.Real);
        return banner;
    }

    public void Click()
    {
        slogan.Text = _reply;
        _clicked?.Invoke();
    }
}
