using Kestrum.CrossPromo;

namespace Kestrum.Advertisements.Selectors;

/// <summary>The parameters of a pattern selector, and the list of all units' parameters that testers look at.</summary>
public abstract class PatternSelectorBase(AdUnit crossPromoAdUnit, IPatternParameterProvider? givenParameters)
{
    private bool _isLoadBegun = givenParameters is not null;

    /// <summary>A unit was added to <see cref="ParameterDict"/>, or its parameters changed.</summary>
    public static event Action? parameterDictUpdated { add => Shared.Updated += value; remove => Shared.Updated -= value; }

    /// <summary>A unit appears here with its first selection.</summary>
    public static IReadOnlyDictionary<AdUnit, IPatternParameterProvider> ParameterDict => Shared.Parameters;

    internal IPatternParameterProvider Parameters { get; } = givenParameters ?? new ParametersLoader(crossPromoAdUnit);

    internal string LogPrefix { get; } = $"[PatternSelector : {crossPromoAdUnit}]";

    private static Registry Shared => Session.State<Registry>();

    /// <summary>Only the first caller waits. A selection that begins meanwhile goes by the defaults.</summary>
    public async Task EnsureConfigLoaded(CancellationToken cancellationToken)
    {
        if (_isLoadBegun)
        {
            return;
        }

        _isLoadBegun = true;
        await Parameters.EnsureConfigLoaded(cancellationToken);
        Shared.Parameters[crossPromoAdUnit] = Parameters;
        Parameters.CurrentPlayer = Parameters.DefaultPatternPlayer;
        Parameters.ParametersChanged += Shared.RaiseUpdated;
        Shared.RaiseUpdated();
    }

    private sealed class Registry
    {
        public readonly OrderedDictionary<AdUnit, IPatternParameterProvider> Parameters = [];
        public Action? Updated;

        public void RaiseUpdated() => Updated?.Invoke();
    }
}
