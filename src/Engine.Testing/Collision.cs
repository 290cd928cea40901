using Engine.Hosting;
using Engine.Text;
using Engine.Ui;
using Engine.Ui.Painting;

namespace Engine.Testing;

/// <summary>
/// A label's letters lie on a neighbour, or reach beyond the screen or the picture that they stand on. A design may want that, as for a
/// number on a gem, so it is a fault only where the same screen doesn't have it with other texts.
/// </summary>
/// <param name="Key">The same for the same two places, even if their objects were made anew.</param>
public readonly record struct Collision(string Key, string Sentence)
{
    /// <summary>How far up the common ancestor of neighbours may be. Beyond that, one is a panel that covers the other.</summary>
    private const int Kinship = 2;

    /// <summary>In canvas units. A narrower face is a button or a badge, whose words must keep clear of its neighbours.</summary>
    private const float SheetWidth = 700f;

    /// <summary>In canvas units. A wider picture is a backdrop.</summary>
    private const float IconWidth = 300f;

    /// <summary>Of the text's size: how deep letters must go into something to count.</summary>
    private const float Graze = 0.2f;

    /// <summary>Of the text's size: the body of the letters, above and below the baseline.</summary>
    private const float Ascent = 0.75f, Descent = 0.1f;

    public static List<Collision> All()
    {
        var inks = Proofreader.ShownLabels().ToDictionary(label => label, InkOf);
        return [.. inks.Keys.SelectMany(label => Of(label, inks))];
    }

    private static Collision Between(Label label, string verb, Graphic? other) =>
        new($"{label.Owner.Path} {verb} {other?.Owner.Path}", Proofreader.Sentence(label, $"{verb} {other?.Owner.Name ?? "the screen"}"));

    private static IEnumerable<Collision> Of(Label label, Dictionary<Label, Rect[]> inks)
    {
        var ink = inks[label];
        var graze = Graze * label.Layout.FontSize * ScaleOf(label).X;
        if (Array.Exists(ink, line => line.X < -graze || line.Max.X > Screen.Width + graze))
        {
            yield return Between(label, "reaches beyond", null);
        }

        var ancestors = Ancestors(label.Rect).Take(Kinship).ToList();
        var grounds = ancestors.Select(above => above.Owner.Get<Picture>()).OfType<Picture>().ToList();
        if (grounds is [var ground, ..] && ground.Rect.Node.Clip is null && Array.Exists(ink, line => !Holds(ground.Rect.ScreenRect, line)))
        {
            yield return Between(label, "reaches beyond", ground);
        }

        var sheet = SheetOf(label);
        foreach (var other in ancestors.LastOrDefault()?.Owner.AllInChildren<Graphic>() ?? [])
        {
            var theirs = other switch
            {
                _ when SheetOf(other) != sheet => [],
                Label neighbour when neighbour != label => inks.GetValueOrDefault(neighbour, []),
                Picture { Sprite: not null, IsLive: true, Rect.Size.X: < IconWidth } icon when !grounds.Contains(icon) =>
                    [icon.Rect.ScreenRect],
                _ => [],
            };
            if (ink.Any(line => theirs.Any(box => line.Intersect(box) is var both && both.Width > graze && both.Height > graze)))
            {
                yield return Between(label, "lies on", other);
            }
        }

        static bool Holds(Rect box, Rect line) =>
            line.Intersect(box) is var both && both.Width >= line.Width - 1 && both.Height >= line.Height - 1;
    }

    /// <summary>On the screen, line by line. Nothing for a label that is turned.</summary>
    private static Rect[] InkOf(Label label)
    {
        var box = label.Rect.ScreenRect;
        var scale = ScaleOf(label);
        var size = label.Layout.FontSize;
        return !(MathF.Abs(scale.X - scale.Y) < 0.05f * scale.X)
            ? []
            : Array.ConvertAll(label.Layout.Lines.ToArray(), line => new Rect(
                box.X + (line.Box.X * scale.X),
                box.Max.Y - ((line.Baseline + (Descent * size)) * scale.Y),
                line.Box.Width * scale.X,
                (Ascent + Descent) * size * scale.Y));
    }

    /// <summary>The scrolling view or the opaque face that it lies on. Between two of them, one covers the other.</summary>
    private static UiRect? SheetOf(Graphic graphic) => Ancestors(graphic.Rect).FirstOrDefault(above =>
        above.Node.Clip is not null || (above.Owner.Get<Picture>() is { Face.A: > 0.7f } && above.Size.X > SheetWidth));

    private static Vector2 ScaleOf(Label label) => label.Rect.ScreenRect.Size / label.Rect.Size;

    private static IEnumerable<UiRect> Ancestors(UiRect rect)
    {
        for (var above = rect.Parent; above != null; above = above.Parent)
        {
            yield return above;
        }
    }
}
