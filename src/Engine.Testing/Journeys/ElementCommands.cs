/*
 * Turns a target's name into input on the control around it. Control takes the point that
 * ScreenCommands.Aim gives, and Around finds the shown element centred there and asks it for the
 * nearest control of the wanted type. Reach then scrolls the needed part into view and gives its
 * rectangle, whose centre is tapped. Only after that do keys or a second tap follow.
 */
using Engine.Inputs;
using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;

namespace Engine.Testing.Journeys;

/// <summary>The controls of UI documents. A control is named by its caption, or by anything else inside it.</summary>
internal static class ElementCommands
{
    [JourneyCommand("unfold {target}")]
    private static void Unfold(JourneyRun run, Target target) => Fold(run, target, open: true);

    /// <summary>
    /// The pattern has no place for open, so Bind passes its default, false; Unfold passes true. A
    /// foldout already in the wanted state is not tapped, since a tap would turn it over.
    /// </summary>
    [JourneyCommand("fold {target}")]
    private static void Fold(JourneyRun run, Target target, bool open = false)
    {
        var point = ScreenCommands.Aim(run, target);
        if (Around<FoldoutElement>(target, point).Value != open)
        {
            run.Game.TapAt(point);
        }
    }

    /// <summary>Replaces the field's text, and ends with Enter.</summary>
    [JourneyCommand("type {text} into {target}")]
    private static void TypeInto(JourneyRun run, string text, Target target)
    {
        run.Game.TapAt(Reach(run, Control<TextFieldElement>(run, target).Box).Centre);
        // Selects the old text so that Backspace clears it; otherwise the new text would be added
        // to it.
        run.Game.Key(Key.Control, Key.A);
        run.Game.Key(Key.Backspace);
        run.Game.Type(text);
        run.Game.Key(Key.Enter);
    }

    [JourneyCommand("slide {target} to {value}")]
    private static void Slide(JourneyRun run, Target target, double value)
    {
        var slider = Control<SliderElement>(run, target);
        var y = Reach(run, slider.Track).Centre.Y;
        // Read after Reach, which may have scrolled the track elsewhere. With Low 0, High 10 and a
        // way from x 100 to 300, the value 2.5 gives 0.25 and a tap at x 150.
        var way = ((SliderTrack)slider.Track).Way;
        run.Game.TapAt(new Vector2(float.Lerp(way.Left, way.Right, Maths.InverseLerp(slider.Low, slider.High, (float)value)), y));
    }

    [JourneyCommand("choose {text} in {target}")]
    private static void Choose(JourneyRun run, string text, Target target)
    {
        run.Game.TapAt(Reach(run, Control<DropDownElement>(run, target).Box).Centre);
        // The entry exists to be aimed at only once the first tap has opened the menu.
        run.Game.TapAt(ScreenCommands.Aim(run, new Target($"{DropDownMenu.MenuName}/{text}", IsText: false)));
    }

    [JourneyCommand("scroll to {target}")]
    private static void ScrollTo(JourneyRun run, Target target) => run.Await(() =>
    {
        // Repeated at each try, so a target that appears late is still revealed.
        ShownElements.Reveal(target);
        return target.Shown().Any() ? null : target.WhyNotShown();
    });

    /// <summary>Positive notches scroll down.</summary>
    [JourneyCommand("wheel {notches} on {target}")]
    private static void Wheel(JourneyRun run, double notches, Target target)
    {
        run.Game.Send(InputEvent.Scroll(ScreenCommands.Aim(run, target), new Vector2(0f, (float)-notches)));
        run.Game.Wait(0.6);
    }

    private static T Control<T>(JourneyRun run, Target target) where T : Element => Around<T>(target, ScreenCommands.Aim(run, target));

    /// <summary>
    /// The centre is compared exactly, so the point must come from the screen as it stands now.
    /// </summary>
    private static T Around<T>(Target target, Vector2 point) where T : Element =>
        target.Shown().FirstOrDefault(sight => sight.Centre == point)?.Element?.Nearest<T>()
        ?? throw new HarnessException($"{target} belongs to no {typeof(T).Name}.");

    /// <summary>
    /// The step comes between scrolling and measuring, so that SeenRect tells where the part is
    /// after the scroll.
    /// </summary>
    private static Rect Reach(JourneyRun run, Element part)
    {
        part.Nearest<ScrollViewElement>()?.ScrollTo(part);
        run.Game.Step();
        return part.SeenRect;
    }
}
