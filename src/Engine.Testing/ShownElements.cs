using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;

namespace Engine.Testing;

/// <summary>
/// Finds a <see cref="Target"/> among the elements of the enabled documents. In a path such as 'Text match/Enabled', a step is an
/// element's name or what is written on it, and levels may be left out.
/// </summary>
internal static class ShownElements
{
    /// <summary>The displayed ones, in view or not.</summary>
    public static IEnumerable<Element> Fitting(Target target)
    {
        var text = Target.Tidy(target.Name);
        var steps = target.Name.Split('/');
        return Finder.All<UiDocument>()
            .SelectMany(document => document.Root?.Walk() ?? [])
            .Where(element => element.IsDisplayedInTree && (target.IsText ? Reads(element, text) : EndsPath(element, steps)));
    }

    public static Sight? See(Element element) =>
        element.SeenRect is { IsEmpty: false } seen ? new Sight(seen.Centre, Target.Tidy(TextOf(element)), Element: element) : null;

    /// <summary>Scrolls to the target, as a player would, unless it is in view.</summary>
    public static void Reveal(Target target)
    {
        var fitting = Fitting(target).ToList();
        if (fitting.FindAll(element => target.IsAllOf(TextOf(element))) is { Count: > 0 } exact)
        {
            fitting = exact;
        }

        if (fitting is [var first, ..] && fitting.TrueForAll(element => See(element) is null))
        {
            first.Parent?.Nearest<ScrollViewElement>()?.ScrollTo(first);
        }
    }

    public static string? ObstacleTo(Element element, Vector2 point) => Element.At(point) switch
    {
        _ when !element.IsEnabledInTree => "it is disabled",
        null => "nothing catches the pointer there",
        var hit when !hit.IsWithin(element) && !element.IsWithin(hit) => $"a {hit.Tag} is hit instead",
        _ => null,
    };

    private static string TextOf(Element element) => (element as LabelElement)?.ShownText ?? "";

    private static bool Reads(Element element, string text) =>
        TextOf(element) is { Length: > 0 } shown && Target.Tidy(shown).Contains(text, StringComparison.OrdinalIgnoreCase);

    private static bool EndsPath(Element element, string[] steps)
    {
        if (element.Name != steps[^1] && (steps.Length == 1 || !IsWritten(TextOf(element), steps[^1])))
        {
            return false;
        }

        var left = steps.Length - 1;
        for (var above = element.Parent; above is not null && left > 0; above = above.Parent)
        {
            var step = steps[left - 1];
            left -= above.Name == step || (above is FoldoutElement foldout && IsWritten(foldout.Text, step)) ? 1 : 0;
        }

        return left == 0 && steps[^1] is not "";
    }

    private static bool IsWritten(string text, string step) => new Target(step, IsText: true).IsAllOf(text);
}
