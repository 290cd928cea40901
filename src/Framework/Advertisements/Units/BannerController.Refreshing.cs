/*
 * Runs the banner's refresh loop. RestartSwapTimer ends the old loop and starts SwapTimer with a
 * new token; each cycle has ShowBannerAsync ask the selector and load its choice, and SwapTo put
 * it on the screen. These loads bypass BeginPrepare, so IsPreparing does not cover them. An error
 * in a cycle is logged and the loop goes on until its token is cancelled.
 */
using static Kestrum.Advertisements.AdvertisementsExtensions;

namespace Kestrum.Advertisements.Banners;

// The loop that keeps a banner up. A cycle that finds no ad is skipped, and the next one tries again.
public sealed partial class BannerController
{
    /// <summary>
    /// Read once, when the controller is created.
    /// </summary>
    private readonly int _refreshTime = ConfigNode.bannerRefreshTimeMs;

    /// <summary>Owns the running loop.</summary>
    private CancellationTokenSource? _cts;

    private void RestartSwapTimer(string placement)
    {
        CancelSwapTimer(clearShowGuardState: false);
        _cts = new();
        // The loop gets its token as an argument, so an old loop keeps its own cancelled one after
        // _cts is replaced.
        SwapTimer(placement, _cts.Token).Forget();
    }

    private void CancelSwapTimer(bool clearShowGuardState)
    {
        if (clearShowGuardState)
        {
            // Without this reset, later calls to Show and Prepare could still be refused as
            // showing or pending.
            ClearShowGuardState();
        }

        _cts?.Cancel();
        _cts?.Dispose();
        _cts = null;
    }

    private async Task SwapTimer(string placement, CancellationToken token)
    {
        while (!token.IsCancellationRequested)
        {
            try
            {
                Log.Info($"{LogPreamble} SwapTimer Calling ShowBannerAsync");
                await ShowBannerAsync(placement, token);
            }
            catch (OperationCanceledException) when (token.IsCancellationRequested)
            {
                // Only the loop's own cancellation ends it. One that comes from elsewhere falls to
                // the next catch, and the loop continues.
                break;
            }
            catch (Exception failure)
            {
                Log.Error($"{LogPreamble} Exception while performing ShowInternal in SwapTimer: {failure.Message}");
            }

            Log.Info($"{LogPreamble} SwapTimer Starting delay of {_refreshTime} ms");
            // Reached after a failed or empty cycle too, so errors do not make the loop spin. The
            // wait starts when the cycle ends: with 30000 ms and a load of 2000 ms, cycles begin
            // 32000 ms apart.
            await AdWaits.Delay(_refreshTime, token);
        }

        Log.Info($"{LogPreamble} SwapTimer Swap timer cancelled");
    }

    private async Task ShowBannerAsync(string placement, CancellationToken token)
    {
        const string tag = "[Advertisements:ShowBannerAsync]";
        if (currentSelector is null)
        {
            Log.Info($"{tag} Current selector is nul ");
            return;
        }

        var provider = await currentSelector.SelectProvider(providers, placement, immediate: false, token);
        // The loop may have been cancelled during the await, and a banner must not appear after
        // that.
        if (token.IsCancellationRequested)
        {
            return;
        }

        if (provider is null)
        {
            Log.Info($"{tag} Current provider is null (returned from selector {NameOf(currentSelector)}), cannot show.");
        }
        else if (await EnsureProviderReady(provider, placement, token) && !token.IsCancellationRequested)
        {
            Log.Info($"{tag} Selector {NameOf(currentSelector)} returned {NameOf(provider)}, isReady = {provider.IsReady}");
            Log.Info($"{tag} Calling Show() using provider '{NameOf(provider)}'.");
            SwapTo(provider, placement);
        }
    }

    /// <summary>The new banner is shown before the others are hidden, so the strip is never empty.</summary>
    private void SwapTo(IAdUnitProvider<IBannerAdResult> provider, string placement)
    {
        // Followed before it is shown, so that states reported from inside Show are heard.
        Follow(provider);
        try
        {
            ShowProvider(provider, placement, CurrentCustomData);
            // Skipped when the show throws, so the earlier banners stay up.
            HideExcluding(provider);
        }
        catch (Exception failure)
        {
            Log.Error($"{Tag(nameof(ShowInternal))} Exception while showing {failure.Message}.");
        }
    }

    private void Follow(IAdUnitProvider<IBannerAdResult>? provider)
    {
        // Unsubscribing first keeps a provider that is chosen twice in a row from being heard
        // twice.
        CurrentProvider?.StateChanged -= HandleBannerProviderStateChanged;
        CurrentProvider = provider;
        provider?.StateChanged += HandleBannerProviderStateChanged;
    }

    /// <summary>Loading is the loop's own business, and never reaches the unit's events.</summary>
    private void HandleBannerProviderStateChanged(AdState state)
    {
        // Letting PrepareFailed through could start DelayedPrepareCall retries beside the loop.
        if (state is AdState.WillShow or AdState.Showing or AdState.ShowFailed or AdState.Clicked or AdState.Finished)
        {
            StateChangedHandler(state);
        }
    }
}
