/*
 * Loads one ad unit's selection settings, builds the two pattern players from them and keeps track
 * of purchases. EnsureConfigLoaded subscribes to purchases, then imports the manual settings or
 * asks the server, and falls back to defaults if neither gave data. Every import goes through
 * ImportSelectorData, which replaces the settings and both players. ParametersChanged tells
 * listeners about imports, purchases, successful impressions and a new current player.
 */
using Engine.Storage;
using Kestrum.BusinessLogic;
using Kestrum.CrossPromo;
using Kestrum.Firebase;

namespace Kestrum.Advertisements.Selectors;

/// <summary>A unit's parameters, from the cross-promotion server or the configuration. The defaults hold where neither has any.</summary>
public sealed class ParametersLoader(AdUnit adUnit) : IPatternParameterProvider
{
    private IPurchaseDataSource? _purchases;
    private bool _purchaseEventReceived;

    public Action? ParametersChanged { get; set; }

    /// <summary>None until the first import.</summary>
    public SelectorData? SelectorData { get; private set; }

    public IPatternPlayer<PatternEntry>? PayerPatternPlayer { get; private set; }

    public IPatternPlayer<PatternEntry>? DefaultPatternPlayer { get; private set; }

    public IPatternPlayer<PatternEntry>? CurrentPlayer
    {
        get;
        // Raises the event even if the same player is set again.
        set
        {
            field = value;
            ParametersChanged?.Invoke();
        }
    }

    public string AdUnit => adUnit.ToString();

    public string PlayerPrefsKey => "PatternSelector_PayerPatternIndex_" + AdUnit;

    public bool EcpmOn => Data.ecpmOn;

    public double EcpmThreshold => Data.ecpmThreshold;

    public bool PayerPatternOn => Data.payerPatternOn;

    public string? PayerPatternString => Data.payerPattern;

    public string? DefaultPatternString => Data.defaultPattern;

    public bool PersistData => Data.persistData;

    public bool UseOpenRtbInNoFill => Data.useOpenRtbInNoFill;

    public float OpenRtbBidFloor => Data.openRtbBidFloor;

    public int TimeoutMs => Data.timeoutMs;

    /// <summary>
    /// With PersistData on, the purchase service's record decides, and a missing service means no.
    /// With it off, only a purchase event received by this loader counts, so earlier purchases are
    /// left out.
    /// </summary>
    public bool DidUserBuySomething => PersistData ? _purchases is { WasPurchaseMade: true } : _purchaseEventReceived;

    /// <summary>
    /// Lets the settings be read before the first import, when they show the default values.
    /// </summary>
    private SelectorData Data => SelectorData ?? SelectorDataCreator.CreateDefaultSelector();

    public void OnSuccessfulImpression() => ParametersChanged?.Invoke();

    public async Task EnsureConfigLoaded(CancellationToken token)
    {
        // Any import ends the loading for good, including one of defaults after a failure, so the
        // server isn't asked again from here.
        if (SelectorData is not null)
        {
            return;
        }

        // Comes before the load, so that a purchase made while the server is answering is noticed.
        FollowPurchases();
        var node = Core.Config.GetConfigNode<PatternSelectorConfigNode>(PatternSelectorConfigNode.ConfigKey) ?? new();
        if (!node.loadRemoteSelectorConfiguration)
        {
            ImportSelectorData(node.selectorConfigManual);
        }
        else if (Core.GetService<ISelectorDataSource>() is { } server)
        {
            await ImportFromAsync(server, token);
        }

        // Still null if there is no server service, or if the request was cancelled or failed.
        if (SelectorData is null)
        {
            Log.Warning("No selector data returned, creating default (are you sure cross promo is using dev server?");
            ImportSelectorData(SelectorDataCreator.CreateDefaultSelector());
        }
    }

    public void ImportSelectorData(SelectorData? data)
    {
        if (data is null)
        {
            Log.Warning("[PatternSelector] requested import of null selector data, ");
        }

        // Must be set before the players are built, since both pattern strings are read through
        // it.
        SelectorData = data ?? SelectorDataCreator.CreateDefaultSelector();
        Log.Info($"[PatternSelector] Imported selector data {SelectorData}");
        var payer = new PatternEntryPlayer(PatternEntryPlayer.PayerName, PayerPatternString, SelectorData.loopPayerPattern);
        PayerPatternPlayer = payer;
        DefaultPatternPlayer = new PatternEntryPlayer(PatternEntryPlayer.DefaultName, DefaultPatternString, loop: true);
        // Subscribed before the saved index is restored, so a corrected index is written back. A
        // saved 7 in a three-step pattern becomes 0 if it loops and 2 if it doesn't. Steps are
        // saved even with PersistData off, but only read with it on.
        payer.OnStepChanged += () => Preferences.SetInt(PlayerPrefsKey, payer.Index);
        if (PersistData && Preferences.HasKey(PlayerPrefsKey))
        {
            payer.Index = Preferences.GetInt(PlayerPrefsKey);
        }

        ParametersChanged?.Invoke();
    }

    public void ReportSelectedProvider(MissedImpressionReport report)
    {
        // This runs while a finished show is being handled, so a failing analytics call is logged
        // and goes no further. Reasons that aren't a fallback fill send nothing.
        try
        {
            if (report.CrossPromoSelectionReason.IsFallbackFill())
            {
                Core.GetService<IFirebaseService>()?.LogEvent(
                    report.CrossPromoSelectionReason.GetFirebaseEventName(), report.ToDictionary());
            }
        }
        catch (Exception failure)
        {
            Log.Warning($"[PatternSelector:ReportSelectedProvider] Exception while sending event to firebase: {failure}");
        }
    }

    private void FollowPurchases()
    {
        // Unsubscribing first keeps a repeated call from handling each purchase twice.
        _purchases?.PurchaseMade -= OnPurchaseMade;
        _purchases = Core.GetService<IBusinessLogicService>()?.PurchaseStatus;
        _purchases?.PurchaseMade += OnPurchaseMade;
        if (_purchases is null)
        {
            Log.Warning("[PatternSelector] No business logic found!");
        }
    }

    private void OnPurchaseMade()
    {
        _purchaseEventReceived = true;
        // A purchase starts the payer pattern from its first step, and the step event saves that
        // index. Before the first import there is no player to reset.
        PayerPatternPlayer?.Reset();
        ParametersChanged?.Invoke();
    }

    private async Task ImportFromAsync(ISelectorDataSource server, CancellationToken token)
    {
        try
        {
            var data = await server.GetPatternSelectorDataAsync(adUnit, token);
            if (data is null)
            {
                Log.Info($"[PatternSelector] received null selector data for {AdUnit}, using defaults.");
            }

            ImportSelectorData(data ?? SelectorDataCreator.CreateDefaultSelector());
        }
        catch (OperationCanceledException)
        {
            // The caller takes the defaults.
        }
        catch (Exception failure)
        {
            // Like a cancellation, this leaves it to EnsureConfigLoaded to import the defaults if
            // no data has been set.
            Log.Info($"Exception while importing selector configuration from crosspromo {failure}");
        }
    }
}
