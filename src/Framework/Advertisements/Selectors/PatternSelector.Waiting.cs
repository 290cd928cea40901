/*
 * Loads several roles side by side and picks one by rank and, under the price rule, by expected
 * revenue. StartPrepareTasks fills _prepares with one running load per provider, and the rules
 * read it through IsPrepareResolved to tell "no ad" from "no answer yet". For videos
 * WaitForPriorityProvider repeats a rule as loads end, while ResolveEcpm waits for a banner's
 * loads together and then decides once. An immediate selection starts no loads here and judges the
 * providers as they stand.
 */
namespace Kestrum.Advertisements.Selectors;

public sealed partial class PatternSelector<T>
{
    // Choices that wait for all roles to load. A later role never wins while an earlier one may still get an ad.
    private sealed partial class SelectionContext
    {
        /// <summary>
        /// About 24.8 days in milliseconds, so in practice the token ends such a load, not the
        /// limit.
        /// </summary>
        private const int PrepareUntilCancelledTimeoutMs = int.MaxValue;

        private readonly Dictionary<IAdUnitProvider<T>, Task<bool>> _prepares = [];

        /// <summary>Videos are worth waiting for; a banner's loads are bounded by the parameters' limit.</summary>
        private static bool UsesExtendedPrepareTimeoutSelection =>
            typeof(T) == typeof(IRewardedAdResult) || typeof(T) == typeof(IInterstitialAdResult);

        private async Task<IAdUnitProvider<T>?> ResolveEcpm()
        {
            if (!_immediate && UsesExtendedPrepareTimeoutSelection)
            {
                return await WaitForPriorityProvider(GetPriorityEcpmProvider);
            }

            ConfigureBiddingBidFloor();
            if (!_immediate)
            {
                StartPrepareTasks(Parameters.TimeoutMs, _mediation, _crossPromo, _bidding);
                // The answers themselves are ignored, because the checks below read IsReady and
                // the price afresh.
                await Task.WhenAll(_prepares.Values);
            }

            return CheckEcpmThreshold(_mediation) ? _mediation
                : CheckEcpmThreshold(_bidding) ? _bidding
                : Because(SelectionReason.EcpmFill, _crossPromo);
        }

        /// <summary>Loads all roles, and asks the rule again after each answer.</summary>
        private async Task<IAdUnitProvider<T>?> WaitForPriorityProvider(Func<IAdUnitProvider<T>?> rule)
        {
            ConfigureBiddingBidFloor();
            StartPrepareTasks(PrepareUntilCancelledTimeoutMs, _mediation, _bidding, _crossPromo);
            var chosen = rule();
            // A null from the rule means "not yet" while loads are running, and "nobody" once none
            // is left. Every turn sees at least one more load end, so the loop can't run forever
            // on finished ones.
            while (chosen is null && await WaitForAnyPrepareOutcome())
            {
                chosen = rule();
            }

            return chosen;
        }

        private IAdUnitProvider<T>? GetPriorityProvider()
        {
            foreach (var provider in (IAdUnitProvider<T>?[])[_mediation, _bidding, _crossPromo])
            {
                if (provider is { IsReady: true })
                {
                    return provider;
                }

                // With mediation still loading and cross-promotion ready, the walk stops here and
                // returns null. Once mediation has ended without an ad, the next role gets its
                // turn.
                if (!IsPrepareResolved(provider))
                {
                    break;
                }
            }

            return null;
        }

        /// <summary>
        /// Say the threshold is 5.0, so 0.005 per impression. Mediation at 0.003 fails, and bidding
        /// at 0.006 wins as soon as mediation's load has ended. If bidding only offers 0.002, ready
        /// cross-promotion is next; if that ended without an ad, GetPriorityProvider ignores prices
        /// and returns mediation.
        /// </summary>
        private IAdUnitProvider<T>? GetPriorityEcpmProvider()
        {
            if (CheckEcpmThreshold(_mediation))
            {
                return _mediation;
            }

            if (!IsPrepareResolved(_mediation))
            {
                return null;
            }

            if (CheckEcpmThreshold(_bidding))
            {
                return _bidding;
            }

            if (!IsPrepareResolved(_bidding))
            {
                return null;
            }

            if (_crossPromo is { IsReady: true })
            {
                return Because(SelectionReason.EcpmFill, _crossPromo);
            }

            // A cheap ad is better than none.
            return IsPrepareResolved(_crossPromo) ? GetPriorityProvider() : null;
        }

        /// <summary>
        /// The threshold is per thousand impressions and ExpectedRevenue is compared per
        /// impression, hence the division. A price equal to the threshold passes.
        /// </summary>
        private bool CheckEcpmThreshold(IAdUnitProvider<T>? provider) =>
            provider is { IsReady: true } && provider.ExpectedRevenue >= Parameters.EcpmThreshold / 1000.0;

        /// <summary>
        /// The callers here set the floor before they start the loads, so that a bid requested by
        /// them can go by it.
        /// </summary>
        private void ConfigureBiddingBidFloor() => (_bidding as IBiddingProvider)?.SetBidFloor((decimal)Parameters.OpenRtbBidFloor, "USD");

        /// <summary>Forgets the loads before. A provider that fills two roles is loaded once.</summary>
        private void StartPrepareTasks(int timeoutMs, params IAdUnitProvider<T>?[] providers)
        {
            // Only the references go: earlier loads aren't cancelled by this, and PrepareOf no
            // longer finds them.
            _prepares.Clear();
            foreach (var provider in providers.OfType<IAdUnitProvider<T>>().Distinct())
            {
                _prepares[provider] = provider.PrepareOrTimeout(_placement, timeoutMs, _token);
            }
        }

        private Task<bool>? PrepareOf(IAdUnitProvider<T>? provider) => provider is null ? null : _prepares.GetValueOrDefault(provider);

        /// <summary>
        /// An empty role counts as resolved, or it would block the roles after it. A failed load
        /// counts too, but a provider that was never started doesn't.
        /// </summary>
        private bool IsPrepareResolved(IAdUnitProvider<T>? provider) => provider is null || PrepareOf(provider) is { IsCompleted: true };

        /// <summary>False at once when none is running.</summary>
        private async Task<bool> WaitForAnyPrepareOutcome()
        {
            // The list is a snapshot. A lazy query would be evaluated again for the return value
            // and could miss the load that has just ended.
            var running = _prepares.Values.Where(prepare => !prepare.IsCompleted).ToList();
            if (running.Count > 0)
            {
                await Task.WhenAny(running);
            }

            return running.Count > 0;
        }
    }
}
