using Kestrum.Privacy;

namespace Kestrum.CrossPromo;

// Clicks and impressions, each offered to the targets until one succeeds, and the identifier that their links may carry.
public sealed partial class CrossPromoService
{
    public const string NoAdvertisingId = "00000000-0000-0000-0000-000000000000";

    private int _withdrawals;

    /// <summary>All zeros unless the player allows its use.</summary>
    public string CachedAdvertisingId { get; private set; } = NoAdvertisingId;

    /// <summary>Asks the device anew. Only for a caller who has the player's consent.</summary>
    public async Task<string> GetAdvertisingId()
    {
        if (Core.GetService<IAdvertisingIdService>() is not { } identifiers)
        {
            Log.Info("[CP] Advertisement service was not available.");
            return CachedAdvertisingId;
        }

        // The consent may be withdrawn while the device takes its time.
        var withdrawals = _withdrawals;
        var info = await identifiers.GetAdvertisingIdInfoAsync();
        if (withdrawals == _withdrawals && info is { IsSupported: true, ErrorMessage: null or "", Id: { Length: > 0 } id })
        {
            CachedAdvertisingId = id;
        }

        return CachedAdvertisingId;
    }

    public Task<bool> ExecuteClickAsync(AdUnit adUnit, IAdInfo adInfo) => ClickAsync(target => target.ExecuteClick(adUnit, adInfo));

    /// <summary>For one app of a split ad.</summary>
    public Task<bool> ExecuteClickAsync(AdUnit adUnit, DisplayedAdInfo adInfo, string? appId, IReadOnlyList<string>? eventEndpoints) =>
        ClickAsync(target => target.ExecuteClick(adUnit, adInfo, appId, adInfo.LinksFor(eventEndpoints, processUrls: true)));

    /// <summary>The queue moves on at once; nobody waits for the links.</summary>
    public void ExecuteImpression(AdUnit adUnit, IAdInfo adInfo, bool advanceQueue) => ImpressAsync(adUnit, adInfo, advanceQueue).Forget();

    public void ExecuteImpression(IAdInfo adInfo, IReadOnlyList<string>? impressionEndpoints, bool processUrls = true) => OfferAsync(
        _impressionTargets,
        target => target.ExecuteImpression(adInfo, impressionEndpoints, processUrls),
        "[CP] Error when processing impression: {0}.").Forget();

    internal void ForgetAdvertisingId()
    {
        _withdrawals++;
        CachedAdvertisingId = NoAdvertisingId;
    }

    private static async Task<bool> OfferAsync<T>(List<T> targets, Func<T, Task<bool>> execute, string complaint)
    {
        foreach (var target in targets)
        {
            try
            {
                if (await execute(target))
                {
                    return true;
                }
            }
            catch (Exception failure) when (failure is not OperationCanceledException)
            {
                Log.WarningFormat(complaint, failure);
            }
        }

        return false;
    }

    private Task<bool> ClickAsync(Func<IClickTarget, Task<bool>> execute) =>
        OfferAsync(_clickTargets, execute, "[CP] Click aborted with error: {0}");

    private async Task ImpressAsync(AdUnit adUnit, IAdInfo adInfo, bool advanceQueue)
    {
        try
        {
            if (advanceQueue)
            {
                GetAdUnitController(adUnit).AdvanceQueue(adInfo.PlacementIdentifier);
            }

            foreach (var target in _impressionTargets)
            {
                if (await target.ExecuteImpression(adUnit, adInfo))
                {
                    return;
                }
            }
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.WarningFormat("[cp] Error when processing impression: {0}.", failure);
        }
    }
}
