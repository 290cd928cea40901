namespace Kestrum.Advertisements.Selectors;

/// <summary>What the pattern selector of one unit goes by. The players are missing until the parameters have loaded.</summary>
public interface IPatternParameterProvider
{
    Action? ParametersChanged { get; set; }

    bool EcpmOn { get; }

    bool PayerPatternOn { get; }

    string? PayerPatternString { get; }

    string? DefaultPatternString { get; }

    /// <summary>Revenue per thousand impressions.</summary>
    double EcpmThreshold { get; }

    string AdUnit { get; }

    bool DidUserBuySomething { get; }

    bool PersistData { get; }

    bool UseOpenRtbInNoFill { get; }

    float OpenRtbBidFloor { get; }

    IPatternPlayer<PatternEntry>? PayerPatternPlayer { get; }

    IPatternPlayer<PatternEntry>? DefaultPatternPlayer { get; }

    /// <summary>The one that a successful show moves on.</summary>
    IPatternPlayer<PatternEntry>? CurrentPlayer { get; set; }

    int TimeoutMs { get; }

    void OnSuccessfulImpression();

    Task EnsureConfigLoaded(CancellationToken token);

    void ReportSelectedProvider(MissedImpressionReport report);
}
