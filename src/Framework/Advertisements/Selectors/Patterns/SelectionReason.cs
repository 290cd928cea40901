namespace Kestrum.Advertisements.Selectors;

/// <summary>Why cross-promotion got an impression.</summary>
public enum SelectionReason
{
    CrossPromoNotSelected = 0,

    /// <summary>Mediation had no ad, and has shown none in this run yet.</summary>
    PreFill = 1,
    NoFill = 2,
    EcpmFill = 3,
    PatternFill = 4,
    PayerPatternFill = 5,
    FallbackFill = 6,
    OfflineFill = 7,
    MisconfigurationFill = 8,
}

public static class CrossPromoSelectionReasonExtensions
{
    public static string GetTrackingString(this SelectionReason reason) => WordOf(reason) is { } word ? $"{word}-fill" : "unknown";

    public static string GetFirebaseEventName(this SelectionReason reason) => WordOf(reason) is { } word ? $"cp_{word}_fill" : "cp_unknown";

    /// <summary>Whether it was nobody's plan.</summary>
    public static bool IsFallbackFill(this SelectionReason reason) => reason is SelectionReason.PreFill or SelectionReason.NoFill
        or SelectionReason.FallbackFill or SelectionReason.OfflineFill or SelectionReason.MisconfigurationFill;

    private static string? WordOf(SelectionReason reason) => reason switch
    {
        SelectionReason.PreFill => "pre",
        SelectionReason.NoFill => "no",
        SelectionReason.EcpmFill => "ecpm",
        SelectionReason.PatternFill => "pattern",
        SelectionReason.PayerPatternFill => "payer-pattern",
        SelectionReason.FallbackFill => "fallback",
        SelectionReason.OfflineFill => "offline",
        SelectionReason.MisconfigurationFill => "misconfiguration",
        _ => null,
    };
}
