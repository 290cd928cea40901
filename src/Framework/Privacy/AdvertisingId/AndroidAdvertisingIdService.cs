using Engine.Plugins;
using Kestrum.Utility;

namespace Kestrum.Privacy;

public sealed class AndroidAdvertisingIdService : AdvertisingIdService
{
    public const string JavaClass = "com.kestrum.gaid.GoogleAdvertisingId";

    private const string Name = nameof(AndroidAdvertisingIdService);

    protected override void FetchAdvertisingIdInfo()
    {
        Log.InfoFormat("{0}::FetchAdvertisingIdInfo", Name);
        PluginHost.CallStatic(
            JavaClass, "fetchAdvertisingIdInfo", PluginHost.Listener("com.kestrum.gaid.vantryproxy.VantryProxyListener", new Listener()));
    }

    private sealed class Listener
    {
        public void AdvertisingIdInfoReceived(bool isLimitAdTrackingEnabled, [Secret] string? id, string? errorMessage)
        {
            Log.InfoFormat(
                "{0}::AdvertisingIdInfoReceived isLimitAdTrackingEnabled: {1} id: {2} errorMessage: {3}",
                Name, isLimitAdTrackingEnabled, id, errorMessage);
            var status = isLimitAdTrackingEnabled ? ConsentStatus.Denied : ConsentStatus.Granted;
            var info = new AdvertisingIdInfo(IsSupported: true, id, status, errorMessage);
            ThreadUtility.ExecuteOnMainThread(() => Core.GetService<AdvertisingIdService>()?.OnAdvertisingIdInfoReceived(info));
        }
    }
}
