/*
 * Lengthens a chat by cloning its own first lines in rotation. Continue adds one with a pop and a
 * smooth scroll, while AddMany adds a batch and jumps straight to position 0.
 */
namespace Game.Gallery;

/// <summary>Repeats the lines that the chat page was written with, one at a time or by the hundred.</summary>
internal sealed class GalleryChat : Component
{
    private SceneObject[] _lines = [];
    private int _added;

    public required ScrollView List { get; set; }

    public void Continue()
    {
        var line = AddLine();
        line.Placement.LocalScale = Vector3.Zero;
        line.Placement.TweenScale(1f, 0.3f).Ease(Ease.OutBack);
        // The new line must be laid out before the scroll starts, and an earlier scroll is killed
        // so that two don't fight over the position.
        Canvas.LayoutNow();
        Tweens.Kill(List);
        Tweens.Value(() => List.VerticalPosition, position => List.VerticalPosition = position, 0f, 0.3f, List);
    }

    public void AddMany(int count)
    {
        for (var i = 0; i < count; i++)
        {
            AddLine();
        }

        List.VerticalPosition = 0f;
    }

    /// <summary>
    /// Taken before any clone exists, so that only the written lines are repeated.
    /// </summary>
    protected override void OnWake() => _lines = [.. List.Content.Alive()?.Placement.Children.Select(line => line.Owner) ?? []];

    private SceneObject AddLine()
    {
        // With three lines the picks run 0, 1, 2, 0. At least one is needed, as a remainder by
        // zero throws.
        var line = _lines[_added++ % _lines.Length];
        return Things.Clone(line, line.Placement.Parent);
    }
}
