/*
 * Decides which provider serves an ad by asking them for readiness or a load, without any memory
 * of earlier shows. The base class takes a ready provider or races all loads; the two derived
 * classes first give certain providers a turn of their own and fall back on that race. None of the
 * three looks at the immediate flag.
 */
namespace Kestrum.Advertisements.Selectors;

/// <summary>Takes a provider that is ready; else loads them all and takes the first to get there.</summary>
public class FirstReadySelector<T> : ISelector<T> where T : class, IAdResult
{
    public virtual async Task<IAdUnitProvider<T>?> SelectProvider(
        IReadOnlyList<IAdUnitProvider<T>> providers, string placement, bool immediate, CancellationToken cancellationToken)
    {
        // The list's order is the priority here: of two ready providers the earlier one wins.
        if (providers.FirstOrDefault(provider => provider.IsReady) is { } ready)
        {
            return ready;
        }

        // ToList starts all loads right away and keeps the tasks. Without it each enumeration
        // would start them again.
        var loads = providers.Select(provider => provider.PrepareAsync(placement, cancellationToken)).ToList();
        while (loads.Count > 0)
        {
            // The fastest load that brings a provider wins, not the first in the list. If one ends
            // with null it is removed and the wait goes on with the rest; once another succeeds it
            // is returned, and loads still running aren't cancelled here.
            var ended = await Task.WhenAny(loads);
            if (await ended is { } loaded)
            {
                return loaded;
            }

            loads.Remove(ended);
        }

        // Reached when every load ended without a provider, or at once when the list is empty.
        return null;
    }

    /// <summary>
    /// Needs no result, since each selection starts afresh.
    /// </summary>
    public void OnFinished(T result)
    {
    }
}

/// <summary>Tries the cross-promotion provider before all others.</summary>
public sealed class CrossPromoFirstSelector<T> : FirstReadySelector<T> where T : class, IAdResult
{
    public override async Task<IAdUnitProvider<T>?> SelectProvider(
        IReadOnlyList<IAdUnitProvider<T>> providers, string placement, bool immediate, CancellationToken cancellationToken)
    {
        List<IAdUnitProvider<T>> candidates = [.. providers];
        if (candidates.Find(provider => provider is ICrossPromoProvider) is { } crossPromo)
        {
            if (await crossPromo.PrepareOrTimeout(placement, cancellationToken))
            {
                return crossPromo;
            }

            Log.Info("[Advertisements:CrossPromoFirstSelector] CrossPromo provider was not ready, falling back.");
        }

        // The race covers all candidates, so the cross-promotion provider takes part in it again.
        return await base.SelectProvider(candidates, placement, immediate, cancellationToken);
    }
}

/// <summary>Tries one provider that pays, then the cross-promotion provider, then all.</summary>
public sealed class CrossPromoLastSelector<T> : FirstReadySelector<T> where T : class, IAdResult
{
    public override async Task<IAdUnitProvider<T>?> SelectProvider(
        IReadOnlyList<IAdUnitProvider<T>> providers, string placement, bool immediate, CancellationToken cancellationToken)
    {
        List<IAdUnitProvider<T>> candidates = [.. providers];
        // Only the first provider in the list that isn't cross-promotion gets this turn. Further
        // ones are tried in the last step, if it comes to that.
        if (await candidates.Find(provider => provider is not ICrossPromoProvider).PrepareAsync(placement, cancellationToken) is { } paying)
        {
            return paying;
        }

        Log.Info("[Advertisements:CrossPromoLastSelector] Mediation provider was not ready, falling back.");
        // The steps run one after another, and the race starts only if the cross-promotion
        // provider brings nothing either.
        return await candidates.Find(provider => provider is ICrossPromoProvider).PrepareAsync(placement, cancellationToken)
            ?? await base.SelectProvider(candidates, placement, immediate, cancellationToken);
    }
}
