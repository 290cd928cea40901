using System.Numerics;
using Engine.Loading;
using Engine.Objects;
using Engine.Runtime;
using Engine.Text;
using Engine.Tweening;
using Engine.Ui;
using Engine.Ui.Painting;

namespace Simulation.Ads.Screens;

/// <summary>
/// The SDK's banner. It lies in the game's strip, an object tagged <see cref="StripTag"/>, so that whatever opens over that screen
/// covers it too. Where no strip is up, as when a tester shows it, it floats at the screen's edge.
/// </summary>
public sealed class BannerAd : Component
{
    public const string StripTag = "BannerStrip";

    private const string Address = "ads/banner";
    private const float EdgeMargin = 60f;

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
        var strip = isAtTop ? null : Finder.WithTag(StripTag);
        var banner = Things.Clone(Assets.Require<SceneObject>(Address), strip?.Placement).Require<BannerAd>();
        banner.Owner.Name = nameof(BannerAd);
        if (strip is null)
        {
            banner.Float(isAtTop);
        }

        banner.face.Sprite = Assets.Require<Sprite>(ad.Creative.face);
        banner.brand.Text = ad.Creative.brand.Get();
        banner.slogan.Text = ad.Creative.slogan.Get();
        banner.action.Text = ad.Creative.action.Get();
        banner._reply = ad.Creative.reply.Get();
        banner._clicked = clicked;
        banner.face.Placement.LocalScale = new(0.6f);
        banner.face.Placement.TweenScale(1f, 0.35f).Ease(Ease.OutBack).Clock(ClockKind.Real);
        return banner;
    }

    public void Click()
    {
        slogan.Text = _reply;
        _clicked?.Invoke();
    }

    private void Float(bool isAtTop)
    {
        Owner.Add<Canvas>().SortOrder = 1;
        Scenes.KeepAcrossScenes(Owner);
        var card = Placement.Children[0].Owner.Require<UiRect>();
        var edge = new Vector2(0.5f, isAtTop ? 1f : 0f);
        card.AnchorMin = edge;
        card.AnchorMax = edge;
        card.Pivot = edge;
        card.AnchoredPosition = new(0f, isAtTop ? -EdgeMargin : EdgeMargin);
    }
}
