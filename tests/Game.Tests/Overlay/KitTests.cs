/*
 * Tests the building blocks that overlay panels are made from: widgets, stored values, log
 * foldouts, timed work and progress bars. The constructor opens the overlay in a running game and
 * adds an open panel, whose factory each test fills. Results are read from callbacks, from the
 * stored preferences or from the elements on screen, for which the game sometimes has to be
 * stepped first.
 */
using Engine.Hosting;
using Engine.Storage;
using Engine.Testing;
using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;
using Kestrum;
using Kestrum.Advertisements;
using Kestrum.Advertisements.Panels;
using Kestrum.TesterGui;

namespace Game.Tests.Overlay;

public sealed class KitTests : IDisposable
{
    private readonly OverlayRun _run = new();
    private readonly ElementFactory _panel;

    public KitTests() => _panel = _run.NewPanel();

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Every_widget_answers_the_pointer_and_none_calls_back_for_its_start()
    {
        var calls = new List<object>();
        _panel.AddLabel("A label with <b>tags</b>");
        _panel.AddToggle("Toggle", true, value => calls.Add(value));
        _panel.AddSlider("Slider", -3f, value => calls.Add(value));
        _panel.AddTextField("Text", "start", calls.Add);
        _panel.AddDropdownField("Choice", calls.Add, ["First", "Second", "Third"], "None of them");
        _panel.AddOnOffToggle("Switch", true, () => calls.Add("on"), () => calls.Add("off"));
        _panel.AddConfirmation("Danger", () => calls.Add("confirmed"));
        // The tags belong to the value: they must reach the clipboard unchanged.
        _panel.AddCopiableValue("Id", "<b>4711</b>");
        _panel.AddCopiableValue("Missing", null);
        var row = _panel.AddRow("Row");
        row.AddBoolStatus("Ready", true);
        row.AddBoolStatus("Shown", false);
        row.AddButton("Load", null);
        _panel.AddProgressBar("Progress").Percent = 60;
        var log = _panel.AddLogFoldout("Events");
        log.Foldout.Value = true;
        log.LogSent("request");
        log.LogIncoming("answer");
        _run.Game.Step();

        // Danger by itself calls nothing; it brings up Confirm, which does. Tapping First opens
        // the list of choices, from which Third is taken below.
        Array.ForEach(["Toggle", "Off", "Danger", "Confirm", "Copy", "First"], _run.Game.TapText);
        _run.Game.Screenshot(Path.Combine(ProjectFolders.Pictures, "overlay", "kit"));
        _run.Game.TapText("Third");

        // The exact list also proves that no start value was reported: the toggle started as true,
        // and the first entry is the false from its tap.
        Assert.Equal([false, "off", "confirmed", "Third"], calls);
        Assert.Equal("<b>4711</b>", Clipboard.Text);
        Assert.True(_run.Game.Shows("Switch : False"));
    }

    [Fact]
    public void Stored_toggles_and_sliders_come_back_as_they_were_left()
    {
        // Stored before the slider is built, so that 2.5 wins over the default 0.5. The slider's
        // range reaches up to the stored value.
        Preferences.SetString("TesterGuiPrefs_speed", "2.5");
        _panel.GetToggle("Numbers", "numbers", null).Value = true;

        var slider = _panel.GetSlider("Speed", "speed", 0.5f, null);
        Assert.Equal((0f, 2.5f, "2.5"), (slider.Low, slider.High, slider.Readout?.Text));
        slider.Value = 0.25f;

        Assert.Equal(("True", "0.25"), (Preferences.GetString("TesterGuiPrefs_numbers"), Preferences.GetString("TesterGuiPrefs_speed")));
        // A second toggle under the same key starts from the stored value, and below, storage also
        // wins over an explicit default.
        Assert.True(_panel.GetToggle("Numbers", "numbers", null).Value);
        Assert.True(new PrefsToggle("numbers", defaultValue: false).Value);
    }

    [Fact]
    public void A_value_without_a_cache_follows_the_preferences()
    {
        var speed = new PrefsParamPrefs<float>("speed", 0.5f);
        Assert.Equal((false, 0.5f), (speed.IsSet, speed.Value));

        // Written through another object with the same key. The first one sees the 2, so it reads
        // the preferences anew instead of keeping its earlier 0.5.
        new PrefsParamPrefs<float>("speed").Value = 2f;

        Assert.Equal((true, 2f), (speed.IsSet, speed.Value));
    }

    [Fact]
    public void A_units_own_log_notes_its_events()
    {
        var unit = _panel.AddSubFoldout("Unit");
        unit.Value = true;
        var log = new AdUnitControllerLogFoldout<IRewardedAdResult>(_panel, unit, startOpen: true);
        var foldout = _panel.Content.Add((FoldoutElement)log.GetVisualElement());
        var videos = Core.GetService<IAdvertisementsService>()?.GetRewardedController();
        // If the service or its controller is missing, the null comparison stays false and the
        // wait cannot succeed.
        _run.Game.StepUntil(() => videos?.IsReady == true);

        videos?.Show("test");

        _run.Game.StepUntil(() => _run.Game.Shows("Finished Success:True Rewarded:True"));
        Assert.True(_run.Game.Shows("Showing event"));

        var title = foldout.Text;
        log.Clear();
        // With the enclosing unit closed, the log takes in nothing: the title stays as it was and
        // no line is added.
        unit.Value = false;
        log.LogSent("unheard");
        Assert.Equal((title, 0), (foldout.Text, foldout.Children.Count));
    }

    [Fact]
    public void A_log_of_events_shows_the_last_twenty_under_the_name_that_it_was_given()
    {
        var history = new Kestrum.Advertisements.Selectors.EventHistory("PatternSteps");
        var foldout = history.GetVisualElement(_panel);
        Assert.Equal(("PatternSteps Event Log", 1), (foldout.Text, foldout.Children.Count));

        for (var number = 1; number <= 25; number++)
        {
            history.AddToHistory($"{number}");
        }

        // The title counts all 25, but 20 entries are kept. The 21st child is the line at the top
        // that reports the 5 removed, so the oldest entry left is 6.
        Assert.Equal(("PatternSteps Event Log (25)", 21), (foldout.Text, foldout.Children.Count));
        Assert.Equal("(5 earlier entries removed)", (foldout.Children[0] as LabelElement)?.Text);
        Assert.Contains(foldout.Children[1].FindAll<LabelElement>(), label => label.Text == "6");
    }

    [Fact]
    public void Work_for_an_expanded_section_waits_until_all_above_it_are_open()
    {
        var (section, runs) = (_panel.AddSubFactory("Section"), 0);
        section.ExecuteEvery(() => runs++, 100, onlyWhenExpanded: true);
        section.IsExpanded = true;
        // The section itself stays expanded; closing the panel around it is enough to hold the
        // work back.
        _panel.IsExpanded = false;
        _run.Game.Wait(0.5);
        Assert.Equal(0, runs);

        _panel.IsExpanded = true;
        _run.Game.Wait(0.5);
        // A run every 100 milliseconds makes about five in half a second, with one either way
        // allowed for frame timing.
        Assert.InRange(runs, 4, 6);
    }

    [Fact]
    public void A_log_keeps_its_last_lines_counts_all_and_flashes_only_where_it_is_seen()
    {
        var log = _panel.AddLogFoldout("Events");
        // Times would make the line texts unpredictable.
        log.LogTimes = false;
        foreach (var number in Enumerable.Range(1, 12))
        {
            log.Log($"{number}");
        }

        // Ten of the twelve lines stay, after a first line that reports the two removed.
        Assert.Equal(
            "2 lines removed,3,4,5,6,7,8,9,10,11,12",
            string.Join(',', log.Foldout.Children.Cast<LabelElement>().Select(line => line.ShownText)));
        Assert.Equal(("Events (12)", 1f), (log.Foldout.Text, log.Foldout.Style.Opacity));

        _run.Game.Tap("Events (12)/Clear");
        // Lets the flash of the earlier lines fade. The next line comes while the panel is closed,
        // so it is counted and kept, but the opacity stays at its resting 0.7.
        _run.Game.Wait(0.6);
        _panel.IsExpanded = false;
        log.Log("unseen");
        Assert.Equal(("Events (1)", 0.7f, false), (log.Foldout.Text, log.Foldout.Style.Opacity, log.Foldout.Value));
        Assert.Single(log.Foldout.Children);
    }

    /// <summary>
    /// 12.5 rounds to 12 and 37.5 to 38, both to the even neighbour. From the right, 0.375 fills 1
    /// - 0.375 = 0.625 of the track. A value of 1.5 is held at 100 percent.
    /// </summary>
    [Theory]
    [InlineData(0.125f, false, 12, 0.125f)]
    [InlineData(0.375f, true, 38, 0.625f)]
    [InlineData(1.5f, false, 100, 1f)]
    public void A_progress_bar_rounds_to_even_and_from_the_right_shows_what_remains(float value, bool fromRight, int percent, float share)
    {
        var bar = _panel.AddProgressBar("Bar");
        bar.NormalizedValue = value;
        bar.RightToLeft = fromRight;
        _run.Game.Step();

        var track = bar.GetVisualElement().Children[1];
        var fill = track.Children[0].Layout;
        Assert.Equal(percent, bar.Percent);
        Assert.Equal(share, fill.Width / track.Layout.Width, 0.001f);
        // The fill keeps a gap of 1 to the edge it starts from, which is the right one when the
        // direction is reversed.
        Assert.Equal(1f, fromRight ? track.Layout.Width - fill.Max.X : fill.X, 0.001f);
    }
}
