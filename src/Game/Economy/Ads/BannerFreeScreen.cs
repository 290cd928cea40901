using Game.Base.Panels;

namespace Game.Economy.Ads;

/// <summary>
/// On a screen that has no banner, such as the gem store or the closet: the banner goes when it opens, and may come back after.
/// A panel counts as open from its show to its hide, anything else while it is active.
/// </summary>
public sealed class BannerFreeScreen : Component
{
    public static bool IsAnyOpen => Open.Count > 0;

    private static HashSet<BannerFreeScreen> Open => Session.State<HashSet<BannerFreeScreen>>();

    private static VXSDKAdsManager? Ads => Singleton.Of<VXSDKAdsManager>();

    protected override void OnWake() => Owner.Get<UIDialogueElement>()?.FadeBegun += SetOpen;

    protected override void OnEnabled() => SetOpen(Owner.Get<UIDialogueElement>() is null or { startOpen: true });

    protected override void OnDisabled() => SetOpen(false);

    private void SetOpen(bool isOpen)
    {
        if (isOpen && Open.Add(this))
        {
            Ads?.HideBanner();
        }
        else if (!isOpen && Open.Remove(this))
        {
            // Later, when it is known which screen follows, and whether there still is a scene.
            MainThread.Post(static () => Ads?.RefreshBanner());
        }
    }
}
