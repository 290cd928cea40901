/*
 * Covers the overlay's tool panels: time, module versions, the simulation's switches, and the soft
 * keyboard's insets as plugin calls report them. Panels are filled by PanelTest without a scene
 * and operated through their controls, and the effect is read from the clock, the screen, the
 * plugin host or the panel's own labels. Backend faults, keyboard support and switches have to be
 * set before the call they are meant to influence.
 */
using Engine.Hosting;
using Engine.Plugins;
using Engine.Runtime;
using Engine.Ui.Elements.Controls;
using Engine.Ui.Interaction;
using Kestrum;
using Kestrum.ModuleInfo.Data;
using Kestrum.TesterGui;
using Rig.Backend;
using Simulation.Backend;
using Simulation.Testers;

namespace Game.Tests.Testers;

public sealed class ToolPanelTests : PanelTest
{
    [Fact]
    public void Time_runs_faster_than_its_slider_shows()
    {
        var panel = Fill(new TimeFoldout());

        Press(panel, "Time Scale=4");
        Slider(panel, "Target Frame Rate").Value = 30.7f;

        // At a scale of 4 the slider stands at 2, so its position is not the scale itself. The
        // frame rate of 30.7 is cut to 30, both in the cap and in the label.
        Assert.Equal((4f, 2f, 30), (GameClock.Scale, Slider(panel, "Time Scale:").Value, Screen.FrameCap));
        Assert.Contains("Target Frame Rate =30", Texts(panel));
    }

    [Fact]
    public void The_frame_rate_is_uneven_until_its_slider_moves()
    {
        var time = new TimeFoldout();
        var rate = Slider(Fill(time), "Target Frame Rate");
        // The test starts the routine by hand and hands it the slider that the routine has to
        // watch.
        Core.FramewrightHost!.StartCoroutine(time.FrameRateNoise(rate));

        Game.Wait(1.5);
        Assert.InRange(Screen.FrameCap, 45, 59);

        rate.Value = 30f;
        Game.Wait(1.5);
        // Once the slider has moved, the noise must not overwrite its value: the cap is still
        // exactly 30 after another wait.
        Assert.Equal(30, Screen.FrameCap);
    }

    /// <summary>
    /// Pins the exact text, tabs and line breaks included. A quote in an id is escaped, a slash is
    /// not, and fields that were never set come out as empty strings.
    /// </summary>
    [Fact]
    public void The_version_report_is_laid_out_line_by_line() => Assert.Equal(
        "{\"entries\": [\n{\n\t\"moduleId\": \"a\\\"\",\n\t\"version\": \"1.2/x\",\n\t\"stream\": \"beta\"\n},\n"
            + "{\n\t\"moduleId\": \"b\",\n\t\"version\": \"\",\n\t\"stream\": \"\"\n}\n]}",
        VersionChecker.Report([new CoreModuleData { id = "a\"", version = "1.2/x", subscriptionStream = "beta" }, new() { id = "b" }]));

    /// <summary>
    /// 34 days are under five full weeks, so no age is given; 35 / 7 = 5 is the first that is. The
    /// trailing space belongs to the text.
    /// </summary>
    [Theory]
    [InlineData(34, "Module is 3 versions behind")]
    [InlineData(35, "Module is 3 versions behind (5 weeks older than newest) ")]
    public void A_module_tells_its_age_from_five_weeks_on(int days, string line)
    {
        var foldout = new ModuleInfoFoldout();
        var panel = Fill(foldout);
        var entry = new CoreModuleDataWithStatus { moduleId = "core", currentVersion = "1.0", newerPublicVersionsCount = 3 };
        // Set relative to the entry's own release date, so only the distance in days matters.
        entry.latestNewerPublicVersionReleaseDate = entry.currentVersionReleaseDate.AddDays(days);

        // The entry with an unknown id comes first, so the test also shows that it does not keep
        // the next one from being processed.
        Game.Finish(foldout.ProcessResponse([new() { moduleId = "unknown" }, entry], new ElementFactory()));

        Assert.Subset(Texts(panel).ToHashSet(), new HashSet<string> { line, "Core [1.0] (No known major issues)" });
        Assert.DoesNotContain("Check online for updates", Texts(panel));
    }

    /// <summary>
    /// The first two faults log an error and put \"No response\" on the button. Being offline is
    /// told by the button alone, and null means that no error may be logged.
    /// </summary>
    [Theory]
    [InlineData("404", "No response", "status : NotFound")]
    [InlineData("broken", "No response", "No response from installer backend.")]
    [InlineData("offline", "Exception while getting response.", null)]
    public void A_check_that_fails_says_so_on_its_button(string fault, string button, string? error)
    {
        var panel = Fill(new ModuleInfoFoldout());
        Game.Backend.Set("installer", Fault.Parse(fault));

        Press(panel, "Check online for updates");

        Game.StepUntil(() => Texts(panel).Contains(button));
        Assert.True(error is null ? Game.Errors.Count == 0 : Game.Errors.Any(line => line.Text.Contains(error)));
    }

    [Fact]
    public void The_simulations_switches_reach_one_method_and_leave_its_class_alone()
    {
        var section = Unfold(Fill(new SimulationFoldout()), "SDK switches");

        section.FindAll<DropDownElement>().First().Value = "Locale";
        // The controls are searched for again after the class is chosen: the first drop-down holds
        // the class, the last one its method.
        section.FindAll<DropDownElement>().Last().Value = "GetCountry";
        section.FindAll<ToggleElement>().Single(toggle => toggle.Label == "Refuses every call").Value = true;

        Assert.Throws<PluginException>(() => PluginHost.CallStatic("java.util.Locale", "getCountry"));
        // Another method of the same class still answers, so the refusal is bound to the method
        // chosen.
        Assert.Equal("en", PluginHost.CallStatic<string>("java.util.Locale", "getLanguage"));
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 351)]
    public void The_windows_insets_tell_the_height_of_the_soft_keyboard(bool isShown, int pixels)
    {
        SoftKeyboard.IsSupported = isShown;
        // Opened in both rows: where the keyboard is not supported, opening it must leave the
        // insets at 0.
        SoftKeyboard.Open();
        var activity = PluginHost.GetStatic<PluginObject>("com.vantry.player.VantryPlayer", "currentActivity")!;
        var view = activity.Call<PluginObject>("getWindow")!.Call<PluginObject>("getDecorView")!;
        var keyboard = PluginHost.CallStatic<int>("android.view.WindowInsets$Type", "ime");
        var frame = PluginHost.New("android.graphics.Rect");

        // The call returns nothing and writes its result into the rectangle passed in, so the
        // frame can be read only afterwards.
        view.Call("getWindowVisibleDisplayFrame", frame);

        Assert.Equal(pixels, view.Call<PluginObject>("getRootWindowInsets")!.Call<PluginObject>("getInsets", keyboard)!.Get<int>("bottom"));
        // The same height reached another way: what the visible frame leaves free at the bottom of
        // the view must equal the inset.
        Assert.Equal(pixels, view.Call<int>("getHeight") - frame.Get<int>("bottom"));
    }
}
