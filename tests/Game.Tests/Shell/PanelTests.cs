/*
 * Tests the fading dialogue panels and the alert box in a small scene written as markup. Start
 * puts the markup of each test into a "Panel" object on a canvas of sort order 7 and runs one
 * frame. The tests then show a panel, step frames and look at its opacity, its blocking of input,
 * the game's time scale or the canvas order.
 */
using Engine.Objects;
using Engine.Runtime;
using Engine.Testing;
using Engine.Ui;
using Game.Base.Panels;

namespace Game.Tests.Shell;

public sealed class PanelTests
{
    [Fact]
    public void A_panel_fades_in_while_time_stands_and_then_lets_it_run()
    {
        using var game = Start("""<UIDialogueElement dialogueID="closet"/>""");
        var panel = Assert.IsType<UIDialogueElement>(game.Find<UIDialoguesManager>("Panels").GetUIDialogue("closet"));
        GameClock.Scale = 0;

        panel.Show();
        // With the scale at 0 the fade must run on unscaled time. After ten frames it is still
        // under way; only when it is done does the panel count as open, block input and set the
        // scale to 1.
        game.Step(10);
        Assert.Equal((false, false, 0f), (panel.isOpen, panel.canvasGroup.BlocksInput, GameClock.Scale));

        game.Step(10);
        Assert.Equal((true, true, 1f), (panel.isOpen, panel.canvasGroup.BlocksInput, GameClock.Scale));
    }

    [Fact]
    public void A_panel_that_is_built_and_shown_in_a_frame_longer_than_its_fade_stays_up()
    {
        using var game = Start("""<object name="Late" active="false"><UiRect/><UIDialogueElement/></object>""");
        var panel = game.Find<Canvas>("Canvas").Owner.InChildren<UIDialogueElement>(inactive: true)!;
        FrameLoop.Register(FrameStep.Frame, Open);

        // Open runs inside this frame, whose length already exceeds the fade. The panel must still
        // end fully visible instead of taking the long frame for its whole life.
        FrameLoop.RunFrame(panel.fadeDuration + 0.1, draw: false);
        game.Step(30);

        Assert.Equal((1f, true), (panel.canvasGroup.Opacity, panel.canvasGroup.Interactable));

        void Open()
        {
            // Unregistering first makes this run once; otherwise the panel would be shown again in
            // each of the 30 frames below.
            FrameLoop.Unregister(FrameStep.Frame, Open);
            panel.Owner.SetActive(true);
            panel.Show();
        }
    }

    [Theory]
    [InlineData(false, 0.8)]
    [InlineData(true, 1.1)]
    public void A_timed_panel_is_gone_one_fade_after_its_hold(bool popsUp, double seconds)
    {
        using var game = Start($"""<UIDialogueElement useTimeout="true" animatePopUp="{popsUp}"/>""");
        var panel = game.Find<UIDialogueElement>("Panel");
        // If the hide event did not come, hidden would stay 0 and the difference could not match.
        // The pop-up animation makes the whole span 0.3 seconds longer.
        var (shown, hidden) = (GameClock.Now, 0.0);
        panel.OnHideDialogue += () => hidden = GameClock.Now;

        panel.Show();
        game.Step(120);

        Assert.Equal(seconds, hidden - shown, tolerance: 0.04);
    }

    [Fact]
    public void The_alert_raises_its_canvas_and_puts_it_back_however_often_it_was_shown()
    {
        using var game = Start("""
            <GenericPopUp popup="#Box"/>
            <object name="Box"><Popup descriptionTxt="#Words" btnTxt="#Label"/>
              <object name="Words"><PlainLabel/></object>
              <object name="Button"><object name="Label"><PlainLabel/></object></object>
            </object>
            """);
        var (alert, canvas) = (game.Find<GenericPopUp>("Panel"), game.Find<Canvas>("Canvas"));

        alert.ShowPopUp(PopUpType.Alert, "No video", "OK");
        // Shown again while still open, the alert must not take the raised 30000 for the canvas's
        // own order, or closing would not bring back 7.
        alert.ShowPopUp(PopUpType.Blank, "Wait", "");
        Assert.Equal((30000, false), (canvas.SortOrder, alert.popup.btnTxt.Owner.ActiveInTree));

        alert.ClosePopUp();
        Assert.Equal((7, false), (canvas.SortOrder, alert.IsOpen));
    }

    private static GameHarness Start(string panel)
    {
        var game = GameHarness.StartScene(
            $"""
            <scene>
              <object name="Panels"><UIDialoguesManager/></object>
              <object name="Canvas"><Canvas sortOrder="7"/><object name="Panel"><UiRect/>{panel}</object></object>
            </scene>
            """,
            new() { Assemblies = [typeof(Popup).Assembly], DataFolder = ProjectFolders.Data });
        game.Step();
        return game;
    }
}
