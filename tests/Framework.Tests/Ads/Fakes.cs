/*
 * Stands in for ad SDKs with providers that a test controls through plain properties. Prepare
 * notes the time and runs a load that ends in Ready or PrepareFailed, while a show stays open
 * until the test calls Report. The two derived fakes add only the interface that marks a provider
 * as cross promotion or bidding.
 */
using Engine.Runtime;
using Kestrum.Advertisements;

namespace Framework.Tests.Ads;

/// <summary>A provider whose loads end as the test says, and whose shows end when it does.</summary>
internal class FakeProvider<T>(Func<string, T> newResult) : StateEventBase, IAdUnitProvider<T> where T : class, IAdResult
{
    /// <summary>0 answers inside the call; infinity never does.</summary>
    public double LoadSeconds { get; set; } = 0.1;

    public bool HasFill { get; set; } = true;

    public bool IsBroken { get; set; }

    public bool IsReady { get; set; }

    public double ExpectedRevenue { get; set; }

    public T? CurrentResult { get; private set; }

    /// <summary>When each was asked for.</summary>
    public List<double> Loads { get; } = [];

    public int Shows { get; private set; }

    public void Initialize()
    {
    }

    public void Deinitialize()
    {
    }

    public void Prepare(string placement)
    {
        // Noted before anything can fail, so broken loads count too. The throw happens while the
        // argument is evaluated and therefore reaches the caller of Prepare directly, not through
        // a task.
        Loads.Add(GameClock.RealNow);
        (IsBroken ? throw new InvalidOperationException("Broken.") : LoadAsync()).Forget();
    }

    public void Show(string placement) => Show(placement, null);

    public void Show(string placement, string? customData)
    {
        // The flag and the result are set before the state changes, so a listener to Showing
        // already finds both. The result counts as a success from the start.
        Shows++;
        IsReady = false;
        CurrentResult = newResult(placement);
        CurrentResult.WasSuccess = true;
        SetState(AdState.Showing);
    }

    /// <summary>
    /// Changes the state alone: IsReady and CurrentResult keep their values, so a test that needs
    /// them different sets IsReady itself.
    /// </summary>
    public void Report(AdState state) => SetState(state);

    private async Task LoadAsync()
    {
        SetState(AdState.Preparing);
        await (LoadSeconds > 0 ? Frames.Delay(LoadSeconds, ClockKind.Real) : Task.CompletedTask);
        // HasFill is read after the delay, so a test can still change how a running load ends,
        // whereas LoadSeconds is fixed once the load has begun.
        IsReady = HasFill;
        SetState(HasFill ? AdState.Ready : AdState.PrepareFailed);
    }
}

internal sealed class FakeCrossPromo<T>(Func<string, T> newResult) : FakeProvider<T>(newResult), ICrossPromoProvider
    where T : class, IAdResult
{
    public bool IsOfflineFill { get; set; }

    public string Reason { get; private set; } = "";

    /// <summary>
    /// Keeps the latest value whatever its key, which is how tests learn why a selector chose cross
    /// promotion.
    /// </summary>
    public void AddTrackingParameter(string key, string value) => Reason = value;
}

internal sealed class FakeBidder<T>(Func<string, T> newResult) : FakeProvider<T>(newResult), IBiddingProvider where T : class, IAdResult
{
    public void SetBidFloor(decimal bidFloor, string bidCurrency)
    {
    }
}
