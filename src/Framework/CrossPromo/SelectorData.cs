namespace Kestrum.CrossPromo;

/// <summary>How one unit shares its impressions between mediation and cross-promotion, as the server delivers it.</summary>
public sealed class SelectorData
{
    public const string InitialDefaultPattern = "mmmm";
    public const string InitialPayerPattern = "mcm";

    public string? adUnit;
    public string? defaultPattern = InitialDefaultPattern;
    public bool payerPatternOn;
    public string? payerPattern = InitialPayerPattern;
    public bool ecpmOn;

    /// <summary>Revenue per thousand impressions.</summary>
    public float ecpmThreshold;

    public int timeoutMs;
    public bool loopPayerPattern;

    /// <summary>Whether being a payer, and the place in the payer pattern, outlast a restart.</summary>
    public bool persistData = true;

    public bool useOpenRtbInNoFill = true;
    public float openRtbBidFloor;

    public override string ToString() =>
        (defaultPattern == InitialDefaultPattern ? "" : $"D: {defaultPattern}, ")
        + (payerPattern == InitialPayerPattern ? "" : $"Payer: {payerPattern}, ")
        + (ecpmOn ? string.Create(CultureInfo.InvariantCulture, $"eCPM: {ecpmThreshold}, ") : "")
        + $"Timeout: {timeoutMs}, ";
}

/// <summary>What ad mediation asks of the cross-promotion service, in a build that has one.</summary>
public interface ISelectorDataSource
{
    /// <summary>None when the server has nothing for the unit, or doesn't answer within the limit (30 s if none is given).</summary>
    Task<SelectorData?> GetPatternSelectorDataAsync(AdUnit adUnit, CancellationToken token, TimeSpan? timeout = null);
}
