/*
 * Exercises small shell behaviours in a simulated game: the back stack, the press and pulse
 * effects, the letter keyboard and the lookups by name. Start launches a tiny scene written as
 * text, The fetches the component from it, and the test then drives it by keys, direct calls and
 * passing time. The keyboard test needs the whole game, so it goes through Playthrough instead.
 * Effects move with game time, so a check on a running tween comes after a Wait.
 */
using Engine.Inputs;
using Engine.Objects;
using Engine.Testing;
using Engine.Ui.Painting;
using Game.Base.Back;
using Game.Base.Cues;
using Game.Base.Panels;
using Game.Base.SceneAids;
using Game.Cutscenes;
using Game.Shell;
using Game.Tests.Support;
using NewButtonEffect;

namespace Game.Tests.Shell;

public sealed class BehaviourTests
{
    /// <summary>
    /// The assembly that holds ScaleTween is handed over so that the scene text can name components
    /// from it.
    /// </summary>
    private static GameHarness Start(string objects) =>
        GameHarness.StartScene($"<scene>{objects}</scene>", new() { Assemblies = [typeof(ScaleTween).Assembly] });

    /// <summary>
    /// Throws with the type's name when the scene lacks the component, which tells a mistake in the
    /// scene text from a failed assertion.
    /// </summary>
    private static T The<T>() where T : Component => Finder.First<T>() ?? throw new InvalidOperationException($"No {typeof(T).Name}.");

    [Fact]
    public void The_back_stack_gives_up_the_topmost_copy_and_reports_only_real_changes()
    {
        using var game = Start("<object name='Back'><BackButtonManager/></object>");
        var back = The<BackButtonManager>();
        List<int> depths = [];
        var closed = "";
        BackButtonManager.OnStackChanged += depths.Add;
        Action a = () => closed += "a", b = () => closed += "b";

        back.UnRegisterLastItem();
        // The stack becomes a, b, a, b. Taking out the topmost a leaves a, b, b, which closes as
        // "bba"; taking out the lowest one would leave b, a, b and close as "bab".
        Array.ForEach([a, b, a, b], back.Register);
        back.UnRegister(a);
        // A new lambda equals no entry, so nothing may change and no depth may be reported.
        back.UnRegister(() => { });
        for (var i = 0; i < 3; i++)
        {
            // Escape runs the top entry but leaves it on the stack, hence the removal after it.
            game.Key(Key.Escape);
            back.UnRegisterLastItem();
        }

        back.Clear();

        Assert.Equal("bba", closed);
        // Removals from an empty stack report nothing, yet Clear does: the last 0 is its own,
        // after the third removal had already reached 0.
        Assert.Equal([1, 2, 3, 4, 3, 2, 1, 0, 0], depths);
    }

    [Fact]
    public void A_held_press_shrinks_and_comes_back_exactly_also_when_it_is_switched_off()
    {
        using var game = Start("<object name='Key' scale='2'><Picture colour='#FF0000'/><ButtonEffect/></object>");
        var effect = The<ButtonEffect>();
        var picture = effect.Owner.Require<Picture>();
        var rest = (effect.Placement.LocalScale, picture.Colour);

        // The effect never looks at the pointer's event.
        void LetGo()
        {
            effect.OnPointerUp(null!);
            game.Wait(1);
        }

        // The second way to end the press has no Wait, so switching the effect off has to restore
        // scale and colour at once.
        foreach (var end in new Action[] { LetGo, () => effect.On = false })
        {
            effect.OnPointerDown(null!);
            game.Wait(1);
            // The scale of 2 shrinks to nine tenths. Green rises from 0 to 0.8, so the pressed
            // colour replaces the red and is not multiplied with it.
            Assert.Equal((1.8f, 0.8f), (MathF.Round(effect.Placement.LocalScale.X, 3), MathF.Round(picture.Colour.G, 3)));
            end();
            Assert.Equal(rest, (effect.Placement.LocalScale, picture.Colour));
        }
    }

    [Fact]
    public void Only_the_first_start_of_a_pulse_waits()
    {
        using var game = Start("<object name='Icon'><ScaleTween tweenOnStart='false' targetScale='2'/></object>");
        var pulse = The<ScaleTween>();

        pulse.StartScaling();
        game.Wait(0.9f);
        Assert.Equal(Vector3.One, pulse.Placement.LocalScale);
        game.Wait(1.6f);
        Assert.Equal(1.5f, pulse.Placement.LocalScale.X, 0.1f);

        // After the reset the pulse starts from scale 1 again. A quarter of a second later it is
        // already near 1.25, whereas the first start had not moved after 0.9 seconds.
        pulse.StopAndResetTween();
        pulse.StartScaling();
        game.Wait(0.25f);
        Assert.Equal(1.25f, pulse.Placement.LocalScale.X, 0.05f);
    }

    [Fact]
    public void The_letter_keyboard_takes_ten_letters_in_the_chosen_case()
    {
        using var play = Playthrough.AtHome(3);
        var panel = ScriptRegistry.Panel(CutscenePanels.Keyboard);
        panel.Show();
        play.Game.Wait(0.5f);

        // Back meets an empty text, X is wiped, and Caps changes the case after the B, which
        // leaves "Bartho".
        foreach (var key in "Back X Wipe B Caps A R T H O".Split(' '))
        {
            play.Game.Tap($"Keyboard_02/Row/{key}");
        }

        // L, O, M and E fill the ten places, W is refused and logged, Backspace frees one place
        // and O takes it.
        foreach (var key in new[] { Key.L, Key.O, Key.M, Key.E, Key.W, Key.Backspace, Key.O })
        {
            play.Game.Key(key);
        }

        play.Game.Screenshot("keyboard");
        play.Game.Tap("Keyboard_02/Row/Done");

        Assert.Equal("Bartholomo", panel.Owner.Require<JustKeyboard>().EnteredCardNumber);
        Assert.Equal(1, play.Logged("Name too long"));
    }

    /// <summary>Nothing in the game calls these; authors do.</summary>
    [Fact]
    public void Authors_can_list_children_and_panels_by_name()
    {
        using var game = Start("""
            <object name="Panels"><UIDialoguesManager/></object>
            <object name="Row"><Dummy/><ChildManager/><object name="Coat"/><object name="Coat"/><object name="Hat"/></object>
            """);
        var row = The<ChildManager>();
        Assert.Null(row.GetChildByID("Coat"));

        row.MapAllChildren();
        Things.Destroy(row.GetChildByID("Hat"));
        // The destroyed child is looked up only after a frame has passed.
        game.Step();
        var panel = new SceneObject("Late").Add<UIDialogueElement>();
        panel.dialogueID = "late";
        The<UIDialoguesManager>().CheckIfDialogueExists("late");
        panel.AddToUIDialogueManager();
        panel.AddToUIDialogueManager();
        The<UIDialoguesManager>().CheckIfDialogueExists("late");

        row.Owner.SetActive(false);

        Assert.Same(row.Placement.Children[0].Owner, row.GetChildByID("Coat"));
        Assert.Null(row.GetChildByID("Hat"));
        Assert.Same(panel, Assert.Single(The<UIDialoguesManager>().uIDialogues));
        string[] said =
        [
            "Row enabled", "Indexed 2 children.", "Dialogue with ID: late does not exist in the list.",
            "Dialogue with ID: late already exists in the list.", "Row disabled",
        ];
        // Keeps the expected texts only, but with their repeats, so each has to be logged exactly
        // once and in this order. Two children are indexed out of three because both coats share
        // one name; the lookup gives the first.
        Assert.Equal(said, game.Log.Select(line => line.Text).Where(said.Contains));
    }
}
