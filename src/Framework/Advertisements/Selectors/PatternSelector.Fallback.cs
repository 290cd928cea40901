/*
 * Finds a ready provider when the candidate of the current step has none.
 * EnsureProviderReadyOrUseFallback is the entry: it takes a ready candidate at once, and otherwise
 * the path depends on the show mode and the ad type. An immediate show looks only at what is ready
 * now, videos go to WaitForPriorityProvider, and other units give the candidate its own time limit
 * before GetFallbackProvider tries the rest. The loads started on the way sit in _prepares, which
 * the waiting code shares, and Reason records why another provider stepped in.
 */
namespace Kestrum.Advertisements.Selectors;

public sealed partial class PatternSelector<T>
{
    // Who steps in for a candidate without an ad.
    private sealed partial class SelectionContext
    {
        /// <summary>
        /// Turns on the selector's memory of a successful show by anything but cross-promotion:
        /// PreFill before the first one, NoFill from then on.
        /// </summary>
        private SelectionReason FallbackReason => _selector._firstNonCpFired ? SelectionReason.NoFill : SelectionReason.PreFill;

        private string Statuses => $"statuses are mediationProvider.IsReady={_mediation?.IsReady} " +
            $"biddingProvider.IsReady={_bidding?.IsReady} crossPromoProvider.IsReady={_crossPromo?.IsReady}";

        private async Task<IAdUnitProvider<T>?> EnsureProviderReadyOrUseFallback(IAdUnitProvider<T> candidate)
        {
            if (candidate.IsReady)
            {
                return candidate;
            }

            _selector.LogSelector(
                $"Attempting to prepare selected provider as it was not ready {(_immediate ? "(Show Mode)" : "")}", candidate);
            if (_immediate)
            {
                return Because(FallbackReason, GetFromReadyNow());
            }

            // Videos pass over TimeoutMs here. The wait ends with a provider the priority order
            // allows, or with null once all loads have ended, and the reason changes only if the
            // choice isn't the candidate.
            if (UsesExtendedPrepareTimeoutSelection)
            {
                var chosen = await WaitForPriorityProvider(GetPriorityProvider);
                return chosen is null ? Logged($"Extended-timeout selection failed to produce a ready provider, {Statuses}", null)
                    : chosen == candidate ? chosen
                    : Because(FallbackReason, chosen);
            }

            if (await candidate.PrepareOrTimeout(_placement, Parameters.TimeoutMs, _token))
            {
                return candidate;
            }

            _selector.LogSelector(
                $"Selected provider ({candidate.GetType().Name} did not became ready, will try to prepare others and take first ready",
                candidate);
            return await GetFallbackProvider(candidate);
        }

        private async Task<IAdUnitProvider<T>?> GetFallbackProvider(IAdUnitProvider<T> candidate)
        {
            // Set before any waiting, so the fallback reason stays even if the candidate itself
            // becomes ready late and is returned below.
            Reason = FallbackReason;
            var triesBidding = Parameters.UseOpenRtbInNoFill && _bidding is not null;
            if (triesBidding && await TryMediationWithBidding() is { } paying)
            {
                return paying;
            }

            if (!candidate.IsReady)
            {
                // After a bidding round mediation and bidding have had their turn, so only
                // cross-promotion is loaded; otherwise all three roles start together.
                await WaitForFirstReady(candidate, triesBidding ? [_crossPromo] : [_mediation, _bidding, _crossPromo]);
            }

            if (candidate.IsReady)
            {
                return candidate;
            }

            _selector.LogSelector($"Still failed with the selected provider, {Statuses}");
            return GetFromReadyNow();
        }

        /// <summary>Bidding gets as long as mediation takes, and no longer.</summary>
        private async Task<IAdUnitProvider<T>?> TryMediationWithBidding()
        {
            ConfigureBiddingBidFloor();
            StartPrepareTasks(Parameters.TimeoutMs, _mediation, _bidding);
            if (PrepareOf(_mediation) is { } mediation && await mediation)
            {
                return _mediation;
            }

            // The completion check keeps this from waiting for a bid still under way, and turns a
            // failed load into null instead of an exception. The await then only reads the answer,
            // since a finished load may still have brought no ad.
            return PrepareOf(_bidding) is { IsCompletedSuccessfully: true } bidding && await bidding ? _bidding : null;
        }

        /// <summary>Until the first answer, good or bad. If cross-promotion gives it, mediation still has the rest of the limit.</summary>
        private async Task WaitForFirstReady(IAdUnitProvider<T> candidate, IAdUnitProvider<T>?[] providers)
        {
            StartPrepareTasks(Parameters.TimeoutMs, providers);
            var first = await Task.WhenAny(_prepares.Values);
            // Counted from the start of the selection, not of this wait: with a limit of 5000 ms
            // and 3200 ms gone, mediation gets 1800 ms more. If only cross-promotion was started,
            // mediation has no entry in _prepares and the extra wait is skipped.
            var remaining = Parameters.TimeoutMs - _selector._timeTracker.Millis;
            if (first == PrepareOf(_crossPromo) && candidate != _crossPromo && remaining >= 1
                && PrepareOf(_mediation) is { IsCompleted: false } mediation)
            {
                _selector.LogSelector($"Cross-Promotion ready first, waiting {remaining}ms for mediation before falling back", _mediation);
                await AdWaits.Until(() => mediation.IsCompleted, remaining, _token);
            }
        }

        /// <summary>Without any ad it is cross-promotion, which can load fastest.</summary>
        private IAdUnitProvider<T>? GetFromReadyNow()
        {
            var lead = UsesExtendedPrepareTimeoutSelection ? "Priority fallback selected ready" : "Falling back to ready";
            // Decides only between bidding and cross-promotion, as mediation wins whenever it is
            // ready. For a banner with UseOpenRtbInNoFill off and both others ready,
            // cross-promotion is taken.
            var biddingComesFirst = UsesExtendedPrepareTimeoutSelection || Parameters.UseOpenRtbInNoFill;
            if (_mediation is { IsReady: true })
            {
                return Logged($"{lead} mediation provider", _mediation);
            }

            if (_bidding is { IsReady: true } && (biddingComesFirst || _crossPromo is not { IsReady: true }))
            {
                return Logged($"{lead} Bidding/OpenRTB provider", _bidding);
            }

            // The result may be a provider that isn't ready, or null without a cross-promotion
            // role, so callers can't take readiness for granted.
            return _crossPromo is { IsReady: true } ? Logged($"{lead} Cross-Promotion provider", _crossPromo) : _crossPromo;
        }
    }
}
