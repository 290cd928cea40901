using Engine.Hosting;
using Engine.Text;
using Engine.Ui;
using Engine.Ui.Elements;
using Engine.Ui.Interaction;

namespace Engine.Testing;

/// <summary>An object or element that is on the screen: the middle of what can be seen of it, and its text if it is a label.</summary>
public sealed record Sight(Vector2 Centre, string Text, SceneObject? Item = null, Element? Element = null);

/// <summary>Something that a player looks for: an object or element by its name or the end of its path, or a label by its text.</summary>
public readonly record struct Target(string Name, bool IsText)
{
    private const float FaintestOpacity = 0.05f;
    private const int TextsListed = 12;

    /// <summary>
    /// All that fit and can be seen. What lies over them is not looked at; an object outside the UI shows while it is active.
    /// </summary>
    public IEnumerable<Sight> Shown() =>
        Candidates().Select(See).Concat(ShownElements.Fitting(this).Select(ShownElements.See)).OfType<Sight>();

    public string WhyNotShown()
    {
        if (IsText)
        {
            var texts = new Target("", IsText: true).Shown()
                .Select(sight => $"\"{sight.Text}\"")
                .Distinct()
                .ToList();
            var others = texts.Count == 0 ? "nor does any other" : $"these do: {string.Join(", ", texts.TakeLast(TextsListed))}";
            return $"No text \"{Name}\" shows; {others}.";
        }

        return Candidates().Any() || ShownElements.Fitting(this).Any() ? $"\"{Name}\" is off the screen, clipped or faded out."
            : Finder.Named(Name, inactive: true).Any() ? $"\"{Name}\" is not active."
            : $"There is no object \"{Name}\".";
    }

    /// <summary>Finds where a tap would reach it, or says in a sentence why none would.</summary>
    public string? Aim(out Vector2 point)
    {
        point = default;
        ShownElements.Reveal(this);
        var sights = Shown().ToList();
        var target = this;
        if (IsText && sights.FindAll(sight => target.IsAllOf(sight.Text)) is { Count: > 0 } exact)
        {
            sights = exact;
        }

        var tries = sights.ConvertAll(sight => (sight.Centre, Obstacle: ObstacleTo(sight)));
        switch (tries.FindAll(attempt => attempt.Obstacle is null))
        {
            case [var only]:
                point = only.Centre;
                return null;
            case []:
                return tries.Count == 0 ? WhyNotShown() : $"{this} can't be tapped: {tries[0].Obstacle}";
            case var several:
                return $"{this} shows {several.Count} times; name the object that is meant, with its parent's name before it.";
        }
    }

    public override string ToString() => IsText ? $"The text \"{Name}\"" : $"\"{Name}\"";

    internal static string Tidy(string text) => string.Join(' ', text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));

    internal bool IsAllOf(string text) => Tidy(text).Equals(Tidy(Name), StringComparison.OrdinalIgnoreCase);

    private static string? ObstacleTo(Sight sight) => sight switch
    {
        { Element: { } element } => ShownElements.ObstacleTo(element, sight.Centre),
        { Item: { } item } when !Pointer.Reaches(item, sight.Centre, out var obstacle) => obstacle,
        _ => null,
    };

    private static IEnumerable<Label> Labels() =>
        Finder.All<Label>().Where(label => label.IsLive && label.Alpha >= FaintestOpacity && label.ShownText.Length > 0);

    internal static Sight? See(SceneObject item)
    {
        if (item.Get<UiRect>() is not { } rect)
        {
            return new Sight(Screen.Size / 2f, "", item);
        }

        var seen = rect.ScreenRect.Intersect(new Rect(0, 0, Screen.Width, Screen.Height));
        var opacity = 1f;
        for (var above = rect; above != null; above = above.Parent)
        {
            opacity *= above.Owner.Get<Canvas>() is { On: false } ? 0f : above.Node.Opacity;
            seen = above != rect && above.Node.Clip is not null ? seen.Intersect(above.ScreenRect) : seen;
        }

        return seen.IsEmpty || opacity < FaintestOpacity || rect.RootCanvas == null
            ? null
            : new Sight(seen.Centre, Tidy(item.Get<Label>()?.ShownText ?? ""), item);
    }

    private IEnumerable<SceneObject> Candidates()
    {
        var text = Tidy(Name);
        return IsText
            ? Labels().Where(label => Tidy(label.ShownText).Contains(text, StringComparison.OrdinalIgnoreCase)).Select(label => label.Owner)
            : Finder.Named(Name, inactive: false);
    }
}
