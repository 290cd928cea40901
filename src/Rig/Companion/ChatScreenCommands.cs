/*
 * Drives the companion's chat screen for journeys: it picks the kind of screen and keyboard, fills
 * and scrolls the list, waits for answers and measures what repeated opening leaves on the heap.
 * Manager and Panel are looked up at each use and throw a readable error when missing. Commands
 * that work on the panel therefore need the chat to have been opened before; the measurement opens
 * it by itself.
 */
using Engine.Objects;
using Engine.Runtime;
using Engine.Testing;
using Engine.Testing.Journeys;
using Engine.Tweening;
using Engine.Ui.Interaction;
using Game.Companion;
using Game.Companion.Panel;
using Game.DayPlay.Stats;

namespace Rig.Companion;

/// <summary>The companion's chat screen, for journeys and the bench.</summary>
internal static class ChatScreenCommands
{
    /// <summary>
    /// Opens made before the baseline is read, so that what the first few create once is not taken
    /// for growth.
    /// </summary>
    private const int OpensToWarmUp = 3;

    private static AumiChatManager Manager => AumiChatManager.Instance.Alive() ?? throw new HarnessException("There is no main scene.");

    private static AumiChatPanel Panel => Manager.GetAumiChatPanel.Alive() ?? throw new HarnessException("Her chat was never opened.");

    [JourneyCommand("use her built-in screen")]
    private static void UseBuiltIn(JourneyRun run) => run.Arrange(() => AumiChatPanel.IgnoresTemplate = true);

    [JourneyCommand("use a soft keyboard")]
    private static void UseSoftKeyboard(JourneyRun run) => run.Arrange(() => SoftKeyboard.IsSupported = true);

    [JourneyCommand("give {count} skip tokens")]
    private static void GiveTokens(JourneyRun run, int count) => run.Arrange(() => Counters.Of(StatId.SkipTokens).UpdateUIElement(count));

    /// <summary>
    /// The input field serves as the signal: the answer counts as there when the field can be used
    /// again.
    /// </summary>
    [JourneyCommand("wait for her answer")]
    private static void AwaitAnswer(JourneyRun run) => run.Await(() => Panel.pInput.Interactable ? null : "She has not answered yet.");

    [JourneyCommand("add {count} messages to her chat")]
    private static void Fill(JourneyRun run, int count)
    {
        for (var i = 0; i < count; i++)
        {
            // Three to seven repeats in turn, so the bubbles differ in length: message 0 has
            // three, message 4 seven, and message 5 three again.
            var filler = string.Concat(Enumerable.Repeat("and so on, ", 3 + (i % 5)));
            // Even numbers are the user's and odd ones are hers. Scrolling is left out for each
            // bubble.
            Panel.AddBubble(user: i % 2 == 0, $"Message {i}, {filler}partner.", scroll: false);
        }

        run.Game.Step();
    }

    /// <summary>Up and down at the same speed, however long the list is.</summary>
    [JourneyCommand("keep scrolling her chat")]
    private static void KeepScrolling(JourneyRun run)
    {
        var list = Panel.pScroll.Alive() ?? throw new HarnessException("This screen has no list.");
        // Ends a tween already running on this list, so that giving the command twice does not
        // leave two of them pulling at its position.
        Tweens.Kill(list);
        // The duration grows with the content's height, which keeps the speed the same: 6000 units
        // take 4 seconds each way, 1500 take one. It loops for ever, so the command starts it and
        // returns after a step.
        Tweens.Between(0f, 1f, list.Measure(Engine.Ui.Axis.Vertical).Preferred / 1500f, position => list.VerticalPosition = position, list)
            .Ease(Ease.Linear)
            .Loops(Tween.Forever, Loop.BackAndForth)
            .Clock(ClockKind.Real);
        run.Game.Step();
    }

    /// <summary>
    /// Reports the growth over all the opens together, in units of 1 &lt;&lt; 20 bytes. The warm-up
    /// opens come on top of the count.
    /// </summary>
    [JourneyCommand("measure {count} opens of her chat")]
    private static void MeasureGrowth(JourneyRun run, int count)
    {
        var before = HeapAfter(run, OpensToWarmUp);
        run.Output.WriteLine(new Measure("companion_growth", (HeapAfter(run, count) - before) / (double)(1 << 20), "MB"));
    }

    /// <summary>
    /// Each round ends with the chat closed and a pause, so the heap is read with no chat on show.
    /// The collection is forced to leave out garbage that merely awaits it.
    /// </summary>
    private static long HeapAfter(JourneyRun run, int opens)
    {
        for (var i = 0; i < opens; i++)
        {
            run.Game.Tap("OpenChat");
            run.Game.Wait(2);
            Manager.Close();
            run.Game.Wait(1);
        }

        return GC.GetTotalMemory(forceFullCollection: true);
    }
}
