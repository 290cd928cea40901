using Engine.Plugins;
using Kestrum.Privacy;
using Simulation.Plugins;

namespace Simulation.Privacy;

/// <summary>
/// What the store's account says about the player's age. It answers on a worker: "Granted", until a next result such as "Denied",
/// "Declined" or "Unknown" changes the account for good.
/// </summary>
[PluginClass(AndroidUserAgeRangeNativeProxy.JavaClass)]
public sealed class SimulatedAgeSignal : Plugin
{
    private const string MemoryName = "age";

    public void GetAgeSignal(int requiredAge, PluginListener listener)
    {
        if (Switches.TakeNextResult() is { } next)
        {
            Phone.Memory.Write(MemoryName, new Account(next));
        }

        var status = Phone.Memory.Read<Account>(MemoryName)?.Status ?? UserAgeRangeAnalytics.GrantedStatus;
        Answer(() => listener.Invoke("UserAgeRangeCallback", status, "store account"), AnswerThread.Worker);
    }

    private sealed record Account(string Status);
}
