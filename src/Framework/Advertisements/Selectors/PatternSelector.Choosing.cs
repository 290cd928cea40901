/*
 * Picks the provider for a single ad request by giving each provider a role and then asking the
 * payer pattern, the eCPM mechanism or the default pattern whose turn it is.
 * SelectProviderInternal runs the sequence: it settles set-ups with a missing role, has
 * ChooseCandidate name a provider, and lets EnsureProviderReadyOrUseFallback replace it if needed.
 * Along the way it records why the choice was made and whether mediation missed its turn. Each
 * context serves one request, while the parameters and their players belong to the selector and
 * outlast it.
 */
namespace Kestrum.Advertisements.Selectors;

public sealed partial class PatternSelector<T>
{
    /// <summary>One selection: whose turn it is, and who steps in when that provider has no ad. A role has one provider.</summary>
    private sealed partial class SelectionContext
    {
        private readonly PatternSelector<T> _selector;
        private readonly string _placement;
        private readonly bool _immediate;
        private readonly CancellationToken _token;
        private readonly IAdUnitProvider<T>? _mediation;
        private readonly IAdUnitProvider<T>? _crossPromo;
        private readonly IAdUnitProvider<T>? _bidding;

        public SelectionContext(
            PatternSelector<T> selector,
            IReadOnlyList<IAdUnitProvider<T>> providers,
            string placement,
            bool immediate,
            CancellationToken token)
        {
            _selector = selector;
            _placement = placement;
            _immediate = immediate;
            _token = token;
            _crossPromo = providers.FirstOrDefault(provider => provider is ICrossPromoProvider);
            // A provider that is both bidding and cross-promotion counts as cross-promotion only,
            // so no provider fills two roles at this point.
            _bidding = providers.FirstOrDefault(provider => provider is IBiddingProvider and not ICrossPromoProvider);
            _mediation = providers.FirstOrDefault(IsMediation);
            if (_mediation is null)
            {
                Log.Info($"{selector.LogPrefix} Warning, substituting bidding provider for mediation since mediation is not present. " +
                    "Things might not work as intended");
                // From here on the same provider may hold both roles. It stays null if there is no
                // bidding provider either.
                _mediation = _bidding;
            }
        }

        public SelectionReason Reason { get; private set; }

        public MissedImpressionReport? MissedMediationReport { get; private set; }

        /// <summary>
        /// Tells a report that was cleared from one that wasn't touched, since both leave
        /// MissedMediationReport null.
        /// </summary>
        public bool HasMissedMediationReportUpdate { get; private set; }

        private IPatternParameterProvider Parameters => _selector.Parameters;

        public async Task<IAdUnitProvider<T>?> SelectProviderInternal()
        {
            // True only when neither a mediation nor a bidding provider exists. What is left is
            // the cross-promotion provider, or null.
            if (_mediation is null)
            {
                return Because(SelectionReason.MisconfigurationFill, _crossPromo);
            }

            // Without cross-promotion the patterns aren't consulted: mediation is returned as it
            // is, with no readiness check, and neither the reason nor the report is set.
            if (_crossPromo is not ICrossPromoProvider crossPromo)
            {
                return _mediation;
            }

            // The pattern paths fall back on mediation, which isn't null here, so only the eCPM
            // path could lead to this exception.
            var candidate = await ChooseCandidate() ?? throw new InvalidOperationException(
                $"[PatternSelector:{typeof(T).Name}] No provider was selected from pattern or other mechanisms " +
                $"after {_selector._timeTracker}");
            var chosen = await EnsureProviderReadyOrUseFallback(candidate);
            if (chosen == candidate)
            {
                // The candidate kept its turn, so an earlier missed report is cleared.
                SetMissedMediationReport(null);
            }
            else if (IsMediation(candidate))
            {
                // Set before the report is made, because the report carries the reason. When a
                // bidding provider stands in for mediation, IsMediation is false and losing its
                // turn leaves no report.
                Reason = crossPromo.IsOfflineFill ? SelectionReason.OfflineFill : Reason;
                SetMissedMediationReport(new((float)GameClock.RealNow, _placement, candidate.GetType(), typeof(T).Name, Reason));
            }

            return chosen;
        }

        private static bool IsMediation(IAdUnitProvider<T> provider) => provider is not (ICrossPromoProvider or IBiddingProvider);

        /// <summary>
        /// Records the reason and hands the provider through, so that a choice and its cause fit in
        /// one expression. A Logged call in the argument runs before the reason is set.
        /// </summary>
        private IAdUnitProvider<T>? Because(SelectionReason reason, IAdUnitProvider<T>? provider)
        {
            Reason = reason;
            return provider;
        }

        private IAdUnitProvider<T>? Logged(string message, IAdUnitProvider<T>? provider)
        {
            _selector.LogSelector(message, provider);
            return provider;
        }

        private void SetMissedMediationReport(MissedImpressionReport? report)
        {
            MissedMediationReport = report;
            HasMissedMediationReportUpdate = true;
        }

        private async Task<IAdUnitProvider<T>?> ChooseCandidate()
        {
            // Paying users come first: the eCPM mechanism is left out for them even when it is on.
            // Both flags are needed, so a payer with the mechanism off is treated like everyone
            // else.
            if (Parameters is { PayerPatternOn: true, DidUserBuySomething: true })
            {
                return GetFromPayerPattern();
            }

            return Parameters.EcpmOn ? Logged("Checking candidate based ecpm", await ResolveEcpm()) : GetFromPattern();
        }

        private IAdUnitProvider<T>? GetFromPattern()
        {
            // Set before the step is read, and kept in the shared parameters, where the tester
            // panel finds which player is in use.
            Parameters.CurrentPlayer = Parameters.DefaultPatternPlayer;
            if (Parameters.CurrentPlayer?.CurrentStep is not { } step)
            {
                Log.Warning($"[PatternSelector:{typeof(T).Name}] CurrentPlayer is null");
                return GetFallbackForMissingPatternEntry("Default");
            }

            // A step can name a role that nobody fills. With Bidding as the step and no bidding
            // provider, mediation takes the turn and the reason becomes MisconfigurationFill
            // instead of PatternFill.
            return GetFromPatternEntry(step) is { } provider
                ? Because(SelectionReason.PatternFill, Logged("Candidate picked via standard pattern", provider))
                : GetFallbackForMissingPatternEntry($"Pattern entry {step} has no available provider (default pattern)");
        }

        private IAdUnitProvider<T>? GetFromPayerPattern()
        {
            Parameters.CurrentPlayer = Parameters.PayerPatternPlayer;
            // With no player or step, Invalid matches no role, so this path ends in the same
            // fallback without a check of its own.
            var step = Parameters.CurrentPlayer?.CurrentStep ?? PatternEntry.Invalid;
            return GetFromPatternEntry(step) is { } provider
                ? Because(SelectionReason.PayerPatternFill, Logged("Candidate picked via Paying user pattern", provider))
                : GetFallbackForMissingPatternEntry($"Pattern entry {step} has no available provider (payer pattern)");
        }

        /// <summary>
        /// Mediation gives the bidding provider where that one was substituted. A null result means
        /// that the role is empty or the entry names none.
        /// </summary>
        private IAdUnitProvider<T>? GetFromPatternEntry(PatternEntry step) => step switch
        {
            PatternEntry.Mediation => _mediation,
            PatternEntry.CrossPromotion => _crossPromo,
            PatternEntry.Bidding => _bidding,
            _ => null,
        };

        private IAdUnitProvider<T>? GetFallbackForMissingPatternEntry(string reason) =>
            Because(SelectionReason.MisconfigurationFill, Logged(reason + ", falling back to available provider", _mediation));
    }
}
