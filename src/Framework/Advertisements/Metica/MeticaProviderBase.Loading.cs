/*
 * Loads ads and recovers from failed loads for the shared provider. A request resolves the
 * settings, waits for the SDK to be up and then calls the format's LoadAd; the result comes back
 * later through the two load handlers. Success makes the provider ready and carries out a waiting
 * show, while a failure reported by the SDK schedules another try. Missing settings, a failed SDK
 * start or a throwing call end the request at once instead. At most one retry is kept pending.
 */
namespace Kestrum.Advertisements.Metica;

// A failed load never reaches the controller: the provider stays at Preparing and tries again, after 2, 4, 8 … 64 seconds.
public abstract partial class MeticaProviderBase<T>
{
    public const int MaximumLoadRetryAttempt = 6;

    private int _loadRetryAttempt;
    private Action? _cancelScheduledRetry;

    private bool CanLoad => _bound is not null && MeticaInitializer.IsInitialized;

    protected virtual void HandleLoadSuccess(MeticaAd? ad)
    {
        ResetRetries();
        // Set before Ready is announced, so that listeners can already read the new ad's revenue.
        // An ad without a figure counts as 0.
        ExpectedRevenue = ad?.Revenue ?? 0;
        BecomeReady();
    }

    protected virtual void HandleLoadFailed(MeticaAdError? error)
    {
        ExpectedRevenue = 0;
        // Without a bound bridge, a running SDK or an ad unit a retry would be pointless, so none
        // is scheduled.
        if (CanLoad && AdUnitId is not null)
        {
            ScheduleLoadRetry(TextOf(error));
        }
    }

    private string TextOf(MeticaAdError? error) =>
        string.IsNullOrEmpty(error?.Message) ? providerLabel + " request failed." : error.Message;

    private Setup? TryResolveConfiguration(out string? error)
    {
        (var config, error) = MeticaConfigNode.Read();
        if (config is null)
        {
            return null;
        }

        var adUnitId = GetAdUnitId(config) ?? "";
        // Exactly one of setup and error is null. For a banner with a blank unit the error reads
        // "Metica banner ad unit id is missing."
        error = MeticaConfigNode.Missing(config.appLovinSdkKey, "AppLovin SDK Key")
            ?? MeticaConfigNode.Missing(adUnitId, providerLabel + " ad unit id");
        return error is null ? new(config, adUnitId) : null;
    }

    private void StartLoading(Setup setup)
    {
        // Keeps a second Prepare during a load from announcing Preparing again.
        if (State != AdState.Preparing)
        {
            SetState(AdState.Preparing);
        }

        MeticaInitializer.EnsureInitialized((isUp, error) =>
        {
            if (isUp)
            {
                RequestLoad(setup);
            }
            else
            {
                FailCurrentRequest(error);
            }
        });
    }

    private void RequestLoad(Setup setup)
    {
        // This request takes the place of a waiting retry, which would otherwise load a second
        // time.
        CancelScheduledRetry();
        try
        {
            LoadAd(setup.Config, setup.AdUnitId);
        }
        catch (Exception failure)
        {
            FailCurrentRequest($"{providerLabel} load request failed: {failure.Message}");
        }
    }

    private void BecomeReady()
    {
        // Ready is announced before the waiting show, so listeners see Ready and then the show's
        // outcome. The flag is read afterwards, because a listener may itself have shown the ad
        // and so cleared it.
        SetState(AdState.Ready);
        if (showAfterLoad && AdUnitId is { } id)
        {
            ShowConfiguredAd(id);
        }
    }

    private void FailCurrentRequest(string? error)
    {
        ExpectedRevenue = 0;
        Log.Error($"{logPrefix} {error}");
        // The state must answer what was asked for: a waiting show ends as ShowFailed, a mere
        // prepare as PrepareFailed.
        if (showAfterLoad)
        {
            FailShow(error);
        }
        else
        {
            SetState(AdState.PrepareFailed);
        }
    }

    /// <summary>After a fullscreen ad, without waiting to be asked.</summary>
    private void Reload()
    {
        // The state isn't moved to Preparing here, so the outcome of the last show stays visible
        // until the new load succeeds. Bad settings are just logged for the same reason.
        if (!CanLoad)
        {
            return;
        }

        if (TryResolveConfiguration(out var error) is { } setup)
        {
            RequestLoad(setup);
        }
        else
        {
            Log.Error($"{logPrefix} {error}");
        }
    }

    private void ScheduleLoadRetry(string error)
    {
        CancelScheduledRetry();
        _loadRetryAttempt++;
        // The count is raised first, so the first failure waits 1 << 1 = 2 seconds. The sixth
        // waits 1 << 6 = 64, and the cap keeps the seventh and later ones at 64.
        var seconds = 1 << Math.Min(MaximumLoadRetryAttempt, _loadRetryAttempt);
        Log.Warning($"{logPrefix} {error} Retrying load in {seconds}s.");
        _cancelScheduledRetry = MeticaEnvironment.InvokeAfterRealtimeResolver?.Invoke(RetryLoad, seconds);
    }

    private void RetryLoad()
    {
        // This retry has already fired, so its cancel action is dropped before RequestLoad would
        // invoke it.
        _cancelScheduledRetry = null;
        if (_bound is null || IsReady)
        {
            return;
        }

        if (TryResolveConfiguration(out var error) is { } setup)
        {
            RequestLoad(setup);
        }
        else
        {
            FailCurrentRequest(error);
        }
    }

    private void ResetRetries()
    {
        _loadRetryAttempt = 0;
        CancelScheduledRetry();
    }

    private void CancelScheduledRetry()
    {
        _cancelScheduledRetry?.Invoke();
        _cancelScheduledRetry = null;
    }

    private sealed record Setup(MeticaConfigNode Config, string AdUnitId);
}
