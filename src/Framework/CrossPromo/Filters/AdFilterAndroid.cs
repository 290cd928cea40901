namespace Kestrum.CrossPromo.Android;

/// <summary>Asks the phone each time, so that a game's ads stop as soon as it is installed.</summary>
public sealed class AdFilterAndroid : IAdFilter
{
    public HashSet<IAdFilterArgs> AdditionalFilter { get; } = [];

    public void Initialize()
    {
    }

    public void Deinitialize()
    {
    }

    public bool CanShowAd(IAdFilterArgs args) => false;

    public string? GetIosSchema(IAdFilterArgs args) => null;

    /// <summary>When the phone can't say, the ad may be shown.</summary>
    public bool IsTargetAppNotInstalled(IAdFilterArgs args)
    {
        try
        {
            return !LocalAdFilter.HasLaunchIntent(args.BundleId) && !AdditionalFilter.Contains(args);
        }
        catch (Exception failure)
        {
            Log.WarningFormat(
                "Caught exception in {0} while attempting to check if an app is installed! Exception {1}",
                nameof(AdFilterAndroid), failure);
            return true;
        }
    }

    public void AddToFilter(IAdFilterArgs args) => AdditionalFilter.Add(args);
}
