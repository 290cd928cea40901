/*
 * Picks the provider for an ad unit's next impression and updates its state once the ad has been
 * shown. SelectProvider makes sure the parameters are loaded, lets a new SelectionContext choose,
 * and then stores the choice and any missed-mediation report. The caller passes the show's result
 * to OnFinished, which advances the current pattern and, for a cross-promotion show, sends the
 * stored report. Both methods work on the same fields, so OnFinished judges by the latest
 * selection.
 */
using Kestrum.CrossPromo;
using Kestrum.Utility;

namespace Kestrum.Advertisements.Selectors;

/// <summary>
/// Shares a unit's impressions between mediation, cross-promotion and bidding by a pattern of letters, a payer's pattern or a price.
/// Each choice is a <see cref="SelectionContext"/>; this class keeps what lasts from one to the next.
/// </summary>
public sealed partial class PatternSelector<T>(IPatternParameterProvider? parameters)
    : PatternSelectorBase(GetAdUnitFromType(), parameters), ISelector<T> where T : class, IAdResult
{
    private const string TrackingParam = "af_sub3";

    /// <summary>
    /// Start of the latest selection, used for log lines and for the time mediation has left in a
    /// fallback.
    /// </summary>
    private TimeTracker _timeTracker = new();
    /// <summary>
    /// Once true it stays true in this class, and fallbacks are then labelled NoFill instead of
    /// PreFill.
    /// </summary>
    private bool _firstNonCpFired;

    /// <summary>Sent when the cross-promotion ad that took the impression has been seen.</summary>
    private MissedImpressionReport? _missedMediationReport;

    private IAdUnitProvider<T>? _lastSelectedProvider;

    /// <summary>
    /// Without given parameters the base class builds a ParametersLoader for the unit. Given ones
    /// are taken as already loaded: EnsureConfigLoaded returns at once for them.
    /// </summary>
    public PatternSelector() : this(null)
    {
    }

    /// <exception cref="InvalidOperationException">The price rule found nothing ready.</exception>
    public async Task<IAdUnitProvider<T>?> SelectProvider(
        IReadOnlyList<IAdUnitProvider<T>> providers, string placement, bool immediate, CancellationToken cancellationToken)
    {
        // Leaves early, before the last choice or a pending report could be overwritten.
        if (providers.Count == 0)
        {
            return null;
        }

        var watch = new TimeTracker();
        // An overlapping selection replaces the field, while the local variable keeps this call's
        // own time for the final log line.
        _timeTracker = watch;
        var context = new SelectionContext(this, providers, placement, immediate, cancellationToken);
        // Has to come before the choice, because the pattern players don't exist until the
        // parameters have loaded.
        await EnsureConfigLoaded(cancellationToken);
        if (cancellationToken.IsCancellationRequested && !Core.IsInitialized)
        {
            // The framework was stopped during the wait, and the providers' services are gone.
            return null;
        }

        var provider = await context.SelectProviderInternal();
        _lastSelectedProvider = provider;
        // Without an update, a report from an earlier selection stays pending. This must happen
        // before CheckMissedImpressionReport, which completes the stored report.
        if (context.HasMissedMediationReportUpdate)
        {
            _missedMediationReport = context.MissedMediationReport;
        }

        Log.Info($"{LogPrefix} Returning provider: {provider} IsReady={provider?.IsReady} after {watch}");
        AddTrackingParamIfCrossPromo(provider, context.Reason.GetTrackingString());
        CheckMissedImpressionReport(provider, context.Reason);
        return provider;
    }

    /// <summary>Only a successful show moves the pattern on.</summary>
    public void OnFinished(T result)
    {
        // After a failed show the step stays, so the next selection faces the same letter again.
        if (!result.WasSuccess)
        {
            return;
        }

        // Done before the provider type is checked, so a successful result without a type still
        // moves the pattern.
        Parameters.CurrentPlayer?.AdvanceStep();
        Parameters.OnSuccessfulImpression();
        if (result.ProviderType is not { } providerType)
        {
            Log.Error("[PatternSelector:OnFinished] Result provider type was null");
            return;
        }

        Log.Info($"[PatternSelector:OnFinished] Received finished with  {providerType.Name}");
        if (providerType.IsAssignableTo(typeof(ICrossPromoProvider)))
        {
            SendMissedImpressionReport();
        }
        else
        {
            _firstNonCpFired = true;
        }
    }

    /// <summary>
    /// Any result type other than the three named ones counts as an interactive icon.
    /// </summary>
    private static AdUnit GetAdUnitFromType() =>
        typeof(T) == typeof(IInterstitialAdResult) ? AdUnit.Interstitial
        : typeof(T) == typeof(IRewardedAdResult) ? AdUnit.Rewarded
        : typeof(T) == typeof(IBannerAdResult) ? AdUnit.Banner
        : AdUnit.InteractiveIcon;

    private static string Describe(IAdUnitProvider<T> provider)
    {
        var role = provider switch
        {
            ICrossPromoProvider => "Cross-Promotion, ",
            IBiddingProvider => "OpenRTB ",
            _ => "Mediation ",
        };
        return $"{role} ({(provider.IsReady ? "IsReady=true" : provider.State.ToString())}) ";
    }

    private void LogSelector(string message, IAdUnitProvider<T>? provider = null) =>
        Log.Info($"{LogPrefix} {message} {(provider is null ? "" : Describe(provider))} after {_timeTracker} ");

    private void AddTrackingParamIfCrossPromo(IAdUnitProvider<T>? provider, string reason)
    {
        if (provider is not ICrossPromoProvider crossPromo)
        {
            return;
        }

        // A failure is only logged, as the provider has already been chosen and should still be
        // returned.
        try
        {
            LogSelector("Adding tracking parameter to Cross-Promotion " + reason, provider);
            crossPromo.AddTrackingParameter(TrackingParam, reason);
        }
        catch (Exception failure)
        {
            LogSelector($"Exception occured when trying to set tracking param : {reason} {failure}");
        }
    }

    private void CheckMissedImpressionReport(IAdUnitProvider<T>? provider, SelectionReason reason)
    {
        if (reason != SelectionReason.CrossPromoNotSelected
            && _missedMediationReport is { } report && provider is ICrossPromoProvider taker)
        {
            // Noted at selection time, because the provider's offline state may be different when
            // the ad has been shown.
            report.wasOfflineFillCp = taker.IsOfflineFill;
            report.CrossPromoSelectionReason = reason;
        }
    }

    private void SendMissedImpressionReport()
    {
        // The show must follow a selection that chose cross-promotion and left a report; otherwise
        // there is nothing to send.
        if (_lastSelectedProvider is not ICrossPromoProvider crossPromo || _missedMediationReport is not { } report)
        {
            return;
        }

        // Cleared before the offline check, so a report is used up once, whether it is sent or
        // dropped.
        _missedMediationReport = null;
        if (report.wasOfflineFillCp)
        {
            LogSelector("Not reporting missing impression as it happened in OfflineFill mode", _lastSelectedProvider);
            return;
        }

        LogSelector($"Reporting missed mediation CrossPromo Impression detected, was lastCrossPromo.offline={crossPromo.IsOfflineFill} " +
            $"missedMediationReport.wasOfflineFillCp={report.wasOfflineFillCp}");
        Parameters.ReportSelectedProvider(report);
    }
}
