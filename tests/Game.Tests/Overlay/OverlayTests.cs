/*
 * Drives the in-game tester overlay through an OverlayRun, which each test that needs a running
 * game makes with the panel types it wants and disposes at its end. The tests tap texts or close
 * the overlay by code, then read the effects from the panels' own counters, the texts on screen,
 * the error list and the saved preferences. The panel classes at the bottom are handed over as
 * types and the service makes them, so a test finds its instance through toolFoldouts. The gesture
 * test needs no game and feeds points straight to CornerGesture.
 */
using Engine.Inputs;
using Engine.Objects;
using Engine.Runtime;
using Engine.Storage;
using Engine.Ui.Elements;
using Engine.Ui.Interaction;
using Kestrum;
using Kestrum.TesterGui;
using Simulation.Backend;

namespace Game.Tests.Overlay;

public sealed class OverlayTests
{
    [Fact]
    public void Panels_are_made_once_sorted_and_filled_when_they_first_unfold()
    {
        // Hidden derives from Counting, so Single() below also proves that its visibility
        // attribute kept it out of the list. Unmakeable throws in its constructor and must cost
        // one error line, not the other panels.
        using var run = new OverlayRun(null, typeof(Counting), typeof(Hidden), typeof(Unmakeable));
        run.Open();
        var counting = run.Service.toolFoldouts!.OfType<Counting>().Single();
        Assert.Equal(["a counter", "Console"], run.Service.toolFoldouts!.Select(panel => panel.Name));
        // The exception's message ends in one full stop and the report adds another, hence the
        // two.
        Assert.Contains("Unmakeable: No panel today..", Assert.Single(run.Game.Errors).Text, StringComparison.Ordinal);
        Assert.Equal(0, counting.Fills);

        // The three taps unfold, fold and unfold the panel. One fill shows that folding keeps the
        // content, and closing the overlay then destroys it once.
        Array.ForEach(["a counter", "a counter", "a counter"], run.Game.TapText);
        run.Game.TapText("Close");
        Assert.Equal((1, 1), (counting.Fills, counting.Closings));

        run.Open();
        // No tap comes before this: the panel was left unfolded, and reopening restores that and
        // fills it a second time.
        Assert.True(run.Game.Shows("Fill 2"));
        run.Service.Hide();
        // The saved foldout state is overwritten so that the third fill can come from the changed
        // fill moment alone, again without a tap.
        Preferences.SetString("TesterGuiPrefs_FoldoutPref", "");
        run.Service.ConfigNode.generalConfiguration.fillContentMoment = FillContentMoment.OnTesterGUIOpened;
        run.Open();
        Assert.Equal((3, true), (counting.Fills, counting.IsStarted));

        Core.Deinitialize();
        // OnDeinitialize may come some frames after the call, so the test steps until the panel
        // has been told.
        run.Game.StepUntil(() => !counting.IsStarted);
    }

    [Fact]
    public void A_panel_that_throws_shows_it_and_leaves_the_others_working_while_time_stands()
    {
        using var run = new OverlayRun(null, typeof(Counting), typeof(Throwing));
        // With the clock's scale at zero, anything in the overlay that waited for game time would
        // never happen.
        GameClock.Scale = 0;
        run.Open();

        run.Game.TapText("a counter");
        run.Game.TapText("Broken");
        // The button was added before FillContent threw, so it must still be there to tap and its
        // own exception must be shown too.
        run.Game.TapText("Throw");
        run.Game.Step();

        // The heading and "Half filled." come from the failed fill, "Clicked in vain." from the
        // button, and "Fill 1" proves that the neighbouring panel was filled as usual.
        Assert.All(
            ["Exception when filling content:", "Half filled.", "Clicked in vain.", "Fill 1"], text => Assert.True(run.Game.Shows(text), text));
        run.Game.Screenshot(Path.Combine(Engine.Testing.ProjectFolders.Pictures, "overlay", "throwing-panel"));
    }

    [Fact]
    public void The_game_gets_no_pointer_while_it_shows_and_gets_it_back_however_it_closes()
    {
        using var run = new OverlayRun();
        // The order matters: Core.Deinitialize takes the framework down and so stands last, while
        // the four before it leave a service that can be opened again.
        Action[] closings =
        [
            () => run.Game.Key(Key.Escape),
            () => Core.GetService<TesterGUILauncherService>()?.ToggleTesterGUI(),
            () => TesterGUIDocumentHandler.Instance.Owner.SetActive(false),
            () =>
            {
                // Here the router is destroyed while the overlay holds it back, so Hide has to end
                // with a current router although the earlier one is gone.
                Things.DestroyNow(Finder.First<PointerRouter>()!.Owner);
                run.Service.Hide();
            },
            () => Core.Deinitialize(),
        ];
        foreach (var close in closings)
        {
            // Taken before closing, so that the wait below asks the same service even when closing
            // takes the framework down.
            var service = run.Service;
            run.Open();
            Assert.Null(PointerRouter.Current);

            close();
            run.Game.StepUntil(() => !service.IsVisible);

            Assert.NotNull(PointerRouter.Current);
            Assert.False(run.Game.Shows("TesterGUI started"));
        }

        // The last closing was Core.Deinitialize, and it must leave the saved visibility at 1.
        Assert.Equal(1, Preferences.GetInt(TesterGUIConfigNode.VisibilityPrefsKey));
    }

    [Fact]
    public void Closed_it_has_loaded_nothing_and_costs_nothing_also_after_it_was_open()
    {
        using var run = new OverlayRun();
        run.Game.Wait(5);
        // After five seconds closed there must be neither a document handler nor a loaded asset
        // whose address starts with TesterGUI.
        Assert.Empty(Finder.All<TesterGUIDocumentHandler>());
        Assert.DoesNotContain(Engine.Loading.Assets.Loaded, asset => asset.Address.StartsWith("TesterGUI", StringComparison.Ordinal));
        using var before = run.Game.Screenshot();

        run.Open();
        // The second of waiting lets the work of opening pass, so that the measurement sees steady
        // frames.
        run.Game.Wait(1);
        Assert.Equal(0, run.Game.AllocatedPerFrame(draw: true));
        run.Service.Hide();

        Assert.Equal(0, run.Game.AllocatedPerFrame(draw: true));
        using var after = run.Game.Screenshot();
        // A single pixel near the top is compared, which is enough to tell whether the overlay
        // still covers that place.
        Assert.Equal(before.GetPixel(200, 10), after.GetPixel(200, 10));
    }

    [Fact]
    public void A_missing_layout_is_reported_and_looked_for_again()
    {
        using var run = new OverlayRun();
        var display = run.Service.ConfigNode.displayConfiguration;
        var name = display.uxmlFileName;
        display.uxmlFileName = "gone";

        // Show is called directly since it has to fail here. The handler reports the missing
        // layout first and the service then reports that nothing could be shown.
        run.Service.Show();
        Assert.Collection(
            run.Game.Errors,
            line => Assert.Contains("Handler:CheckDocument] Failed to load UXML Layout.", line.Text, StringComparison.Ordinal),
            line => Assert.Contains("[TesterGUI] Could not show UI Document.", line.Text, StringComparison.Ordinal));

        // With the name restored, the same service must open, so the failed lookup may not be
        // remembered.
        display.uxmlFileName = name;
        run.Open();
    }

    [Fact]
    public void The_split_is_kept_and_a_damaged_density_gives_the_default()
    {
        using var run = new OverlayRun();
        // The saved 30 is the other side's share in percent, so the output panel gets 1 - 0.30 =
        // 0.7 of the root's width.
        Preferences.SetString("TesterGuiPrefs_TESTERGUI_LAYOUT", "30");
        // This is no number, so the density falls back to 160 and one error quotes the key with
        // its bad value.
        Preferences.SetString("TesterGuiPrefs_TESTERGUI_DPI", "dense");

        run.Open();

        Assert.Equal(0.7f, run.Root.Find<Element>(UIObjectNames.OutputPanelName)!.Layout.Width / run.Root.Layout.Width, 0.001f);
        Assert.Equal(160f, TesterGUIDocumentHandler.Instance.Doc!.ReferenceDpi);
        Assert.Contains("TESTERGUI_DPI=dense", Assert.Single(run.Game.Errors).Text, StringComparison.Ordinal);
    }

    /// <summary>
    /// The flag enables and the setting disables, so the two are opposites: "FALSE" turns
    /// disableTesterGUI on and " True " turns it off. Case and outer spaces don't count. "1" and a
    /// missing value are no flag, and the setting stays as it was.
    /// </summary>
    [Theory]
    [InlineData("FALSE", false, RemoteFlagState.Disabled, true)]
    [InlineData(" True ", true, RemoteFlagState.Enabled, false)]
    [InlineData("1", true, RemoteFlagState.Unspecified, true)]
    [InlineData(null, false, RemoteFlagState.Unspecified, false)]
    public void Only_a_remote_flag_overrules_the_configuration(string? remote, bool before, RemoteFlagState state, bool after)
    {
        using var run = new OverlayRun(() => Session.Find<LocalBackend>()!.RemoteValues.Set(FirebaseRemoteEnableCheck.FirebaseKey, remote));
        var node = new TesterGUIConfigNode { generalConfiguration = { disableTesterGUI = before } };

        Assert.Equal(state, run.Game.Finish(node.UpdateRemoteConfigAsync()));
        Assert.Equal(after, node.generalConfiguration.disableTesterGUI);
    }

    // A is the top left, B the top right, C the bottom right, D the bottom left; a dot is the middle and a bar a new press.
    [Theory]
    [InlineData("AA.B.C", 1)]
    [InlineData("A.B|C", 0)]
    [InlineData("A.DBC", 0)]
    [InlineData("A.ABC", 0)]
    [InlineData("A.AABC", 1)]
    [InlineData("ABCABC", 2)]
    public void The_gesture_needs_its_corners_in_order_in_one_drag(string samples, int openings)
    {
        // In "A.ABC" coming back to A spoils the progress and is no new start itself, so B and C
        // count for nothing. In "A.AABC" the next sample in A starts afresh and the drag
        // completes. Staying in A, as in "AA.B.C", does no harm.
        var gesture = new CornerGesture([ScreenCorner.TopLeft, ScreenCorner.TopRight, ScreenCorner.BottomRight], 0.2f);
        // Y grows upwards. A lies exactly on the 0.2 border and must count as in the corner, while
        // the dot at 0.21 is just outside.
        Vector2[] places = [new(0.2f, 0.8f), new(0.8f, 1f), new(1f, 0f), new(0f, 0.2f), new(0.21f, 0.9f)];
        var completed = 0;
        foreach (var drag in samples.Split('|'))
        {
            // A new press forgets the progress, which is why "A.B|C" never completes.
            gesture.Reset();
            // Track returns true for the sample that completes the gesture, so "ABCABC" counts
            // two.
            completed += drag.Count(sample => gesture.Track(places["ABCD.".IndexOf(sample, StringComparison.Ordinal)]));
        }

        Assert.Equal(openings, completed);
    }

    private class Counting : ITesterGUIFoldout, IStartOnTesterGUIServiceInitialize
    {
        public bool IsStarted { get; private set; }

        public int Fills { get; private set; }

        public int Closings { get; private set; }

        public string Name => "a counter";

        public void FillContent(IElementFactory factory)
        {
            factory.AddLabel($"Fill {++Fills}");
            // Each fill adds its own handler to the factory it was given, so one closing is
            // counted for each filled content that is destroyed.
            factory.Destroyed += () => Closings++;
        }

        public void OnInitialize() => IsStarted = true;

        public void OnDeinitialize() => IsStarted = false;
    }

    [DefaultVisibility(false)]
    private sealed class Hidden : Counting;

    private sealed class Unmakeable : Counting
    {
        public Unmakeable() => throw new InvalidOperationException("No panel today.");
    }

    private sealed class Throwing : ITesterGUIFoldout
    {
        public string Name => "Broken";

        public void FillContent(IElementFactory factory)
        {
            // The button has to be added before the throw, or the test would have nothing to tap
            // in the half-filled panel.
            factory.AddButton("Throw", () => throw new InvalidOperationException("Clicked in vain."));
            throw new InvalidOperationException("Half filled.");
        }
    }
}
