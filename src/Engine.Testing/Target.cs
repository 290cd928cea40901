using Engine.Hosting;
using Engine.Text;
using Engine.Ui;
using Engine.Ui.Interaction;

namespace Engine.Testing;

/// <summary>An object that is on the screen, with the middle of what can be seen of it.</summary>
public readonly record struct Sight(SceneObject Item, Vector2 Centre);

/// <summary>Something that a player looks for: an object by its name or the end of its path, or a label by its text.</summary>
public readonly record struct Target(string Name, bool IsText)
{
    private const float FaintestOpacity = 0.05f;
    private const int TextsListed = 12;

    /// <summary>
    /// All that fit and can be seen. What lies over them is not looked at; an object outside the UI shows while it is active.
    /// </summary>
    public IEnumerable<Sight> Shown() => Candidates().Select(See).OfType<Sight>();

    public string WhyNotShown()
    {
        if (IsText)
        {
            var texts = Labels()
                .Where(label => See(label.Owner) is not null)
                .Select(label => $"\"{Tidy(label.ShownText)}\"")
                .Distinct()
                .ToList();
            var others = texts.Count == 0 ? "nor does any other" : $"these do: {string.Join(", ", texts.TakeLast(TextsListed))}";
            return $"No text \"{Name}\" shows; {others}.";
        }

        return Candidates().Any() ? $"\"{Name}\" is off the screen, clipped or faded out."
            : Finder.Named(Name, inactive: true).Any() ? $"\"{Name}\" is not active."
            : $"There is no object \"{Name}\".";
    }

    /// <summary>Finds where a tap would reach it, or says in a sentence why none would.</summary>
    public string? Aim(out Vector2 point)
    {
        point = default;
        var sights = Shown().ToList();
        if (IsText && sights.FindAll(IsWholeText) is { Count: > 0 } exact)
        {
            sights = exact;
        }

        var tries = sights.ConvertAll(sight =>
            (sight.Centre, Obstacle: Pointer.Reaches(sight.Item, sight.Centre, out var obstacle) ? null : obstacle));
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

    private static IEnumerable<Label> Labels() =>
        Finder.All<Label>().Where(label => label.IsLive && label.Alpha >= FaintestOpacity && label.ShownText.Length > 0);

    private static string Tidy(string text) => string.Join(' ', text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));

    private static Sight? See(SceneObject item)
    {
        if (item.Get<UiRect>() is not { } rect)
        {
            return new Sight(item, Screen.Size / 2f);
        }

        var (seen, opacity) = (rect.ScreenRect.Intersect(new Rect(0, 0, Screen.Width, Screen.Height)), 1f);
        for (var above = rect; above != null; above = above.Parent)
        {
            opacity *= above.Owner.Get<Canvas>() is { On: false } ? 0f : above.Node.Opacity;
            seen = above != rect && above.Node.Clip is not null ? seen.Intersect(above.ScreenRect) : seen;
        }

        return seen.IsEmpty || opacity < FaintestOpacity || rect.RootCanvas == null ? null : new Sight(item, seen.Centre);
    }

    private IEnumerable<SceneObject> Candidates()
    {
        var text = Tidy(Name);
        return IsText
            ? Labels().Where(label => Tidy(label.ShownText).Contains(text, StringComparison.OrdinalIgnoreCase)).Select(label => label.Owner)
            : Finder.Named(Name, inactive: false);
    }

    private bool IsWholeText(Sight sight) =>
        Tidy(sight.Item.Get<Label>()?.ShownText ?? "").Equals(Tidy(Name), StringComparison.OrdinalIgnoreCase);
}
