/*
 * Checks what FirebaseService hands to the simulated SDK, by reading the journal and the
 * recorders. ServicesRun starts the services and Settle comes before the first call to the bridge;
 * a restart within the same run shows what is stored.
 */
using Engine.Plugins;
using Game.Analytics;
using Game.Tests.RemoteConfig;
using Kestrum.Firebase;
using Simulation.Analytics;
using static Game.Tests.RemoteConfig.ServicesRun;

namespace Game.Tests.Analytics;

public sealed class BridgeTests
{
    private static FirebaseService Bridge => Service<FirebaseService>();

    [Fact]
    public void What_the_SDK_cannot_take_is_cut_or_left_out()
    {
        using var run = new ServicesRun().Settle();

        // 37 characters go in and 36 arrive, so the final "b" is lost.
        Bridge.SetUserPropertyString("long", new string('a', 36) + "b");
        // The short, the DateTime and the null are left out, and the rest keep their order.
        Bridge.LogEvent(
            "mixed",
            new EventParameters
            {
                ["a"] = 1, ["short"] = (short)2, ["time"] = default(DateTime), ["b"] = 0.5, ["none"] = null,
                ["c"] = 3L, ["d"] = 0.25f, ["e"] = true, ["f"] = "text",
            });
        // Given in seconds but passed on in milliseconds.
        Bridge.SetSessionTimeoutDuration(30);

        Assert.Equal(1, run.Journalled($"setUserProperty(\"long\", \"{new string('a', 36)}\")"));
        Assert.Equal(1, run.Journalled("""logEvent("mixed", {a: 1, b: 0.5, c: 3, d: 0.25, e: true, f: "text"})"""));
        Assert.Equal(1, run.Journalled("setSessionTimeoutDuration(30000)"));
    }

    [Fact]
    public void A_once_only_event_and_the_instance_id_outlast_a_restart_and_the_id_stays_out_of_the_journal()
    {
        using var run = new ServicesRun().Settle();
        var id = Assert.IsType<string>(Bridge.AppInstanceId);
        Bridge.LogEventOnce("x");
        Assert.Equal((1, 0), (run.Journalled("logEvent(\"x\")"), run.Journalled(id)));

        run.Restart();
        run.Settle();
        Bridge.LogEventOnce("x");

        // The count is zero because it covers the new launch alone, where the event is held back.
        Assert.Equal((0, id), (run.Journalled("logEvent(\"x\")"), Bridge.AppInstanceId));
    }

    [Fact]
    public void Both_recorders_follow_the_consent_at_once_even_past_a_listener_that_throws()
    {
        using var run = new ServicesRun().Settle();
        Bridge.SetConsent(false);
        var changes = 0;
        // In a plain multicast call an exception keeps later listeners from running, so the bridge
        // has to shield them from this one.
        Bridge.HasConsentChanged += _ => throw new InvalidOperationException($"Careless {++changes}");
        AnalyticsConsentGate.Follow();

        foreach (var (name, consent) in new[] { ("refused", false), ("granted", true), ("withdrawn", false), ("still", false) })
        {
            Bridge.SetConsent(consent);
            new GAAnalyticsController().CharacterSelection(name);
        }

        // Four calls make two changes: "refused" and "still" repeat the value already set and
        // raise nothing.
        Assert.Equal(2, changes);
        // "granted" is the last event on record, so "withdrawn" and "still" were stopped as well.
        Assert.Equal("event granted", PluginHost.Simulated<SimulatedAnalytics>().Recorder.Reports[^1]);
        Assert.Equal(0, run.Journalled("records event refused"));
        Assert.Equal(["design granted"], PluginHost.Simulated<SimulatedGameAnalytics>().Recorder.Reports);
    }
}
