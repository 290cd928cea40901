using Engine.Hosting;

namespace Kestrum.CrossPromo;

/// <summary>Opens the promoted game's web page, when the store could not be opened.</summary>
public sealed class ClickTargetWeb : ClickTarget
{
    public override int Priority => 99;

    public override async Task<bool> ExecuteClick(AdUnit adUnit, IAdInfo adInfo)
    {
        await FollowAsync(adInfo.AlreadyClicked ? [] : adInfo.Clicks);
        if (!string.IsNullOrEmpty(adInfo.WebUrl))
        {
            Opener.Open(adInfo.WebUrl);
        }

        return await base.ExecuteClick(adUnit, adInfo);
    }

    protected override bool MatchStoreUrl(string url) => false;
}
