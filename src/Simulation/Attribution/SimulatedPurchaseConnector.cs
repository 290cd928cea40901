using Engine.Plugins;
using Kestrum.Attribution;

namespace Simulation.Attribution;

/// <summary>Would report the store's purchases. Nothing is sold on the desktop, so its calls only show in the journal.</summary>
[PluginClass(AppsFlyerPurchaseConnectorController.JavaClass)]
public sealed class SimulatedPurchaseConnector : Plugin
{
    private bool _isInitialized;
    private bool _isBuilt;

    public void Init(PluginListener listener, string store) => _isInitialized = true;

    public void SetStoreKitVersion(int version) => RequireUnbuilt();

    public void SetIsSandbox(bool isSandbox) => RequireUnbuilt();

    public void SetAutoLogPurchaseRevenue(string subscriptions, string purchases) => RequireUnbuilt();

    public void SetPurchaseRevenueValidationListeners(bool enabled) => RequireUnbuilt();

    public void Build()
    {
        RequireUnbuilt();
        _isInitialized = false;
        _isBuilt = true;
    }

    public void StartObservingTransactions()
    {
        if (!_isBuilt)
        {
            throw new InvalidOperationException("The connector is not built.");
        }
    }

    private void RequireUnbuilt()
    {
        if (!_isInitialized)
        {
            throw new InvalidOperationException("The connector is set up between init and build.");
        }
    }
}

/// <summary>That it exists tells that the store's billing library does.</summary>
[PluginClass(AppsFlyerPurchaseConnectorController.BillingClass)]
public sealed class SimulatedBillingLibrary : Plugin;
