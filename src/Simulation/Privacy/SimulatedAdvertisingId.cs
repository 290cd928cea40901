using Engine.Plugins;
using Kestrum.Privacy;
using Simulation.Plugins;

namespace Simulation.Privacy;

/// <summary>
/// The device's advertising identifier. A desktop has no setting that limits tracking, so the consent to personalised ads stands in
/// for it: without that, the identifier is all zeros. It answers on a worker. Next results: "limited", "error".
/// </summary>
[PluginClass(AndroidAdvertisingIdService.JavaClass)]
public sealed class SimulatedAdvertisingId : Plugin
{
    public void FetchAdvertisingIdInfo(PluginListener listener)
    {
        var next = Switches.TakeNextResult();
        var isLimited = next == "limited" || !ConsentRecord.Current.Allows(ConsentServiceIds.PersonalisedAds);
        var error = next == "error" ? "The store's services are out of date." : "";
        Answer(
            () => listener.Invoke(
                "AdvertisingIdInfoReceived", isLimited, isLimited ? Guid.Empty.ToString() : Phone.IdOf("advertising"), error),
            AnswerThread.Worker);
    }
}
