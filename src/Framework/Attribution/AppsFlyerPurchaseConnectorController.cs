/*
 * Sets up the store purchase connector through one fixed run of named calls. Initialize only
 * stores the config node and a way to get the listener. InitializePurchaseConnector then checks
 * the config switch, the billing class and the listener, in that order, and logs the reason when
 * one of them rules the setup out. AppsFlyerService calls it right after the SDK's own first
 * initialisation, which is where the listener gets created.
 */
using Engine.Plugins;
using Kestrum.Sdks;

namespace Kestrum.Attribution;

/// <summary>Sets up the part of the SDK that reports the store's purchases by itself.</summary>
public sealed class AppsFlyerPurchaseConnectorController
{
    public const string JavaClass = "com.kestrum.attribution.AppsFlyerPurchaseConnector";

    /// <summary>Is there when the store's billing library is.</summary>
    public const string BillingClass = "com.android.billingclient.api.BillingClientStateListener";

    private readonly OptionalSdk _connector = new(JavaClass, "reports of store purchases");
    private AppsFlyerConfigNode _node = new();
    /// <summary>
    /// A getter and not the listener itself, because Initialize can run before the listener exists.
    /// </summary>
    private Func<AppsFlyerListener?>? _getListener;

    internal void Initialize(AppsFlyerConfigNode node, Func<AppsFlyerListener?> getListener)
    {
        _node = node;
        _getListener = getListener;
    }

    internal void InitializePurchaseConnector()
    {
        if (!_node.usePurchaseConnector)
        {
            ModuleLog.Warning(this, "Purchase Connector will not be initialized, because Purchase Connector is turned off in Config Node.");
        }
        else if (!PluginHost.Has(BillingClass))
        {
            ModuleLog.Info(this, "BillingClientStateListener Not Exist, tracking In App Purchases will not be possible.");
        }
        else if (_getListener?.Invoke() is not { } listener)
        {
            ModuleLog.Warning(this, "Purchase Connector will not be initialized, because AppsFlyer Listener is not available.");
        }
        else
        {
            // Options go in between init and build, and observing starts after build, so a new
            // option belongs above the build call.
            _connector.Call("init", PluginHost.Listener(nameof(AppsFlyerListener), listener), "GOOGLE");
            _connector.Call("setStoreKitVersion", (int)_node.storeKitVersion);
            _connector.Call("setIsSandbox", _node.purchaseConnectorSandbox);
            _connector.Call("setAutoLogPurchaseRevenue", "AutoRenewableSubscriptions", "InAppPurchases");
            _connector.Call("setPurchaseRevenueValidationListeners", true);
            _connector.Call("build");
            _connector.Call("startObservingTransactions");
        }
    }

    internal void Deinitialize() => _getListener = null;
}
