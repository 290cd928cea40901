/*
 * Finds a story in the scrolling list, presses its button and goes on through its panel, for tests
 * and journeys. PressCard scrolls by way of the condition it waits on, and PickStory builds on it.
 * The measuring command repeats whole switches from the home screen and compares the heap before
 * and after.
 */
using Engine.Objects;
using Engine.Testing;
using Engine.Testing.Journeys;
using Engine.Ui.Widgets;
using Game.Base.Saves;
using Game.Shell;
using Rig.Playing;

namespace Rig.Stories;

/// <summary>The list of stories, for tests and journeys.</summary>
public static class HubCommands
{
    private const float ScrollStep = 0.04f;

    /// <summary>Scrolls through the open list until a story's button can be seen, and presses it.</summary>
    public static void PressCard(GameHarness game, Rurav story, string button = "Go")
    {
        var path = $"Card {story}/{button}";
        // The condition has a side effect: each failed check scrolls one step, and WaitUntil lets
        // frames pass before the next. Player's time limit ends the search if the button never
        // becomes tappable.
        new Player(game).WaitUntil(() => Finder.FindActive(path) is { } target && ScrollTo(target), path);
        game.Tap(path);
    }

    /// <summary>From the open list, through the story's panel, to the start of the switch.</summary>
    public static void PickStory(GameHarness game, Rurav story)
    {
        PressCard(game, story);
        // The panel's button may exist before it can be tapped, so both are awaited.
        new Player(game).WaitUntil(() => Finder.FindActive("ContinueStory") is { } button && Player.CanTap(button), "the story's panel");
        game.Tap("ContinueStory");
    }

    private static bool ScrollTo(SceneObject target)
    {
        if (Player.CanTap(target))
        {
            return true;
        }

        if (target.InParents<ScrollView>() is { } list)
        {
            // Goes down from 1 to 0 in 25 steps, then starts again at the top. Half a step serves
            // as the threshold, so that a rounding remainder near 0 still counts as the bottom.
            list.VerticalPosition = list.VerticalPosition > ScrollStep / 2 ? MathF.Max(0f, list.VerticalPosition - ScrollStep) : 1f;
        }

        return false;
    }

    [JourneyCommand("pick story {name}")]
    private static void Pick(JourneyRun run, string story) => PickStory(run.Game, Enum.Parse<Rurav>(story));

    [JourneyCommand("press {name} on the card of {name}")]
    private static void Press(JourneyRun run, string button, string story) => PressCard(run.Game, Enum.Parse<Rurav>(story), button);

    /// <summary>What stays on the heap after so many switches, once every story has been visited.</summary>
    [JourneyCommand("measure {count} story switches")]
    private static void MeasureSwitches(JourneyRun run, int count)
    {
        Rurav[] round = [Rurav.Marvane, Rurav.LoveRurav, Rurav.DadOravuz, Rurav.Vozaz_Ezovi, Rurav.RizuVazud, Rurav.Rivir_ZeduVoDerOrod];
        // The first round visits each story once, so that what a first visit leaves behind is not
        // counted as growth.
        var before = HeapAfter(round.Length);
        run.Output.WriteLine(new Measure("story_switch_growth", (HeapAfter(count) - before) / (double)(1 << 20), "MB"));

        long HeapAfter(int switches)
        {
            var player = new Player(run.Game);
            // Counting down makes index 0 the last pick whatever the count: 8 switches go 1, 0, 5,
            // 4, 3, 2, 1, 0. Both heap readings are thus taken in the same story.
            for (var left = switches - 1; left >= 0; left--)
            {
                run.Game.Tap("StoriesButton");
                PickStory(run.Game, round[left % round.Length]);
                // The home screen alone is not enough: the switch must also be over before the
                // next tap or the reading.
                player.WaitUntil(() => Player.IsHome && !ScriptRegistry.Current.ruravSelection.IsSwitchingRurav, "the next story");
            }

            run.Game.Wait(2);
            return GC.GetTotalMemory(forceFullCollection: true);
        }
    }
}
