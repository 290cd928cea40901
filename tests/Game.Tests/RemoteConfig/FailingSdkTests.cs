/*
 * Starts a day at home with one SDK or backend service failing and checks that play still reaches
 * the choice. The arrange callback sets the fault before the services start; the log must then
 * name what is missing, without a failed start-up step or an exception.
 */
using Engine.Plugins;
using Game.Tests.Support;
using Simulation.Backend;
using static Game.Tests.RemoteConfig.ServicesRun;

namespace Game.Tests.RemoteConfig;

public sealed class FailingSdkTests
{
    [Theory]
    [InlineData("FirebaseRemoteConfigWrapper", "silent", "Going on without remote values: no answer within 12 seconds")]
    [InlineData("FirebaseRemoteConfigWrapper", "late", "Going on without remote values: no answer within 12 seconds")]
    [InlineData("FirebaseRemoteConfigWrapper", "throwing", "Going on without remote values")]
    [InlineData("FirebaseRemoteConfigWrapper.fetch", "throwing", "Going on without remote values")]
    [InlineData("FirebaseRemoteConfigWrapper.fetch", "garbage", "failed to fetch. Error: The answer has no data.")]
    [InlineData("FirebaseRemoteConfigWrapper.fetch", "empty", "Going on without remote values: the answer has none")]
    [InlineData("Analytics", "throwing", "Going on without analytics")]
    [InlineData("Analytics", "silent", "Going on without the analytics instance id")]
    [InlineData("Analytics.getAppInstanceId", "none", "Going on without the analytics instance id")]
    [InlineData("GameAnalytics", "throwing", "Going on without game analytics")]
    [InlineData("remote", "broken", "RC failed")]
    [InlineData("configurator", "offline", "Failure during fetching config")]
    [InlineData("configurator", "stalled", "Failure during fetching config")]
    [InlineData("configurator", "500", "Failure during fetching config")]
    [InlineData("configurator", "broken", "The answer is no JSON object")]
    public void The_day_begins_all_the_same_and_the_log_says_what_is_missing(string who, string fault, string said)
    {
        using var play = Playthrough.AtHome(3, arrange: () =>
        {
            // A small first letter marks a backend service, whose fault is parsed from the word,
            // as with "configurator" and "500". Other names are plug-in classes or single methods
            // of them.
            if (char.IsLower(who[0]))
            {
                Server.Set(who, Fault.Parse(fault));
                return;
            }

            var switches = PluginHost.FindSwitches(who);
            // One word feeds all the switches: "silent" and "throwing" set their own flag, while
            // words such as "garbage" or "none" act through NextResult.
            switches.IsSilent = fault == "silent";
            switches.Refuse = fault == "throwing";
            // Forty seconds lies well past the limit of 12, so "late" must log the same line as
            // "silent".
            switches.Delay = fault == "late" ? 40 : 0;
            switches.NextResult = fault;
        });

        play.Player.BeginDay();
        play.Player.PlayToChoice();

        // The choice can be reached before a time limit has run out, so the game is stepped on
        // until the line appears.
        play.Game.StepUntil(() => play.Logged(said) > 0);
        Assert.Equal(0, play.Logged("FAILED during"));
        Assert.DoesNotContain(play.Game.Errors, line => line.Kind == Engine.Runtime.LogKind.Exception);
    }
}
