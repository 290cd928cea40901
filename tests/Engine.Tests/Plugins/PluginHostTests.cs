/*
 * Checks how simulated plugins are called and how switches change their behaviour. A call made
 * through PluginHost reaches the nested SimulatedVideos class, which answers by way of a listener,
 * and Answers collects the texts. The switches can delay, replace, silence or refuse such a call,
 * for a whole class or for one method.
 */
using Engine.Hosting;
using Engine.Plugins;
using Engine.Testing;

namespace Engine.Tests.Plugins;

public sealed class PluginHostTests
{
    private const string Videos = "com.example.Videos";

    /// <summary>
    /// Naming this assembly lets the host find the plugin class declared below.
    /// </summary>
    private static GameSetup Setup => new() { Assemblies = [typeof(PluginHostTests).Assembly], RunsStartStages = false };

    [Fact]
    public void A_methods_switches_hold_over_its_classs_and_leave_other_methods_alone()
    {
        using var game = GameHarness.Start(Setup);
        var answers = new Answers();
        // Load keeps the class's delay of one second, while show overrides it with zero. Load is
        // therefore called first but answers last.
        PluginHost.FindSwitches("Videos").Delay = 1;
        PluginHost.FindSwitches("Videos.show").Delay = 0;
        // The result is used up by one call: the first show answers "broken", the second its usual
        // "over".
        PluginHost.FindSwitches(Videos + ".show").NextResult = "broken";

        Call("load");
        Call("show");
        Call("show");
        game.Wait(2);
        Assert.Equal(["broken", "over", "loaded"], answers.Texts);

        // A refused call throws at the caller, while a silent one goes through and never answers,
        // so the count stays at three.
        PluginHost.SwitchesOf(Videos, "load").Refuse = true;
        PluginHost.SwitchesOf(Videos, "show").IsSilent = true;
        Assert.Throws<PluginException>(() => Call("load"));
        Call("show");
        game.Wait(2);
        Assert.Equal(3, answers.Texts.Count);
        Assert.Throws<PluginException>(() => PluginHost.FindSwitches("Videos.shwo"));

        void Call(string method) => PluginHost.CallStatic(Videos, method, PluginHost.Listener("Listener", answers));
    }

    [Theory]
    [InlineData(false, null, false)]
    [InlineData(false, true, true)]
    [InlineData(true, null, true)]
    public void Screens_wait_for_a_person_only_where_there_is_one_or_a_test_asks(bool hasPlayer, bool? asked, bool waits)
    {
        using var game = GameHarness.Start(Setup with { HasPlayer = hasPlayer });
        // With null the switch is left alone, and the default follows HasPlayer.
        if (asked is { } value)
        {
            PluginHost.SwitchesOf(Videos).WaitsForPlayer = value;
        }

        Assert.Equal(waits, PluginHost.CallStatic<bool>(Videos, "waits"));
        // The call to Waits leaves no entry in the journal because the method is marked Quiet.
        Assert.Empty(game.Journal);
    }

    [PluginClass(Videos)]
    public sealed class SimulatedVideos : Plugin
    {
        [Quiet]
        public bool Waits() => Switches.WaitsForPlayer;

        public void Load(PluginListener listener) => Tell(listener, Switches.TakeNextResult() ?? "loaded");

        public void Show(PluginListener listener) => Tell(listener, Switches.TakeNextResult() ?? "over");

        private void Tell(PluginListener listener, string text) => Answer(() => listener.Invoke("onAnswer", text));
    }

    private sealed class Answers
    {
        public List<string> Texts { get; } = [];

        /// <summary>
        /// The listener's "onAnswer" arrives here; the host matches the name despite its small
        /// first letter, as it does for "load" and "show".
        /// </summary>
        public void OnAnswer(string text) => Texts.Add(text);
    }
}
