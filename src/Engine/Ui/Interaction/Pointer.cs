using System.Diagnostics.CodeAnalysis;
using Engine.Ui.Widgets;

namespace Engine.Ui.Interaction;

public readonly record struct PointerHit(SceneObject Target)
{
    public int Layer => Target.Layer;
}

/// <summary>What lies under a point of the screen, in pixels from the bottom left.</summary>
[SuppressMessage("Naming", "CA1720", Justification = "The mouse or a finger, not an address.")]
public static class Pointer
{
    /// <summary>Every object with a graphic that catches the pointer there, topmost first.</summary>
    public static List<PointerHit> HitsAt(Vector2 point) => HitsAt(point, []);

    /// <summary>The same into a list of the caller's, which is emptied first.</summary>
    public static List<PointerHit> HitsAt(Vector2 point, List<PointerHit> hits)
    {
        hits.Clear();
        Search(point, hits);
        return hits;
    }

    /// <summary>The first of <see cref="HitsAt(Vector2)"/>, found without allocating.</summary>
    public static SceneObject? TopAt(Vector2 point) => TopNodeAt(point)?.Receiver;

    /// <summary>Whether a tap at the point would do something to the object; if not, what stands in the way.</summary>
    public static bool Reaches(SceneObject target, Vector2 point, out string obstacle)
    {
        var top = TopAt(point);
        var handler = Handlers.Nearest<IClickHandler>(top).Alive() ?? Handlers.Nearest<IPressHandler>(top);
        var control = target.InParents<Control>();
        obstacle = target switch
        {
            { ActiveInTree: false } => "it is not active",
            _ when !Session.State<PointerRouting>().IsOn => "the pointer router is off",
            _ when top == null => "nothing catches the pointer there",
            _ when !top.Placement.IsWithin(target.Placement) && (handler == null || handler != control.Alive()?.Owner) =>
                $"\"{top.Path}\" is hit instead",
            _ when control is { IsInteractable: false } => $"\"{control.Owner.Path}\" is not interactable",
            _ => "",
        };
        return obstacle is "";
    }

    internal static UiNode? TopNodeAt(Vector2 point) => Search(point, null);

    /// <summary>Fills the list, or without one stops at the first hit and returns it.</summary>
    private static UiNode? Search(Vector2 point, List<PointerHit>? all)
    {
        var layers = Session.State<Canvases>().Layers();
        for (var i = layers.Count - 1; i >= 0; i--)
        {
            var layer = layers[i];
            var blocks = layer.Root.Window.Contains(point);
            for (var above = layer.Node.Parent; above is not null; above = above.Parent)
            {
                blocks &= above.BlocksInput;
            }

            if (blocks && layer.Rect.TryPointFromScreen(point, out var local) && Search(layer.Node, local, all) is { } hit)
            {
                return hit;
            }
        }

        return null;
    }

    private static UiNode? Search(UiNode node, Vector2 point, List<PointerHit>? all)
    {
        if (!node.BlocksInput)
        {
            return null;
        }

        var children = node.Children;
        for (var i = node.Clip is null || node.Box.Contains(point) ? children.Count - 1 : -1; i >= 0; i--)
        {
            if (!children[i].StandsApart && Matrix3x2.Invert(children[i].ToParent, out var toChild)
                && Search(children[i], Vector2.Transform(point, toChild), all) is { } hit)
            {
                return hit;
            }
        }

        foreach (var painter in node.Painters)
        {
            if (painter.Catches(node.Box, point))
            {
                all?.Add(new PointerHit(node.Receiver));
                return all is null ? node : null;
            }
        }

        return null;
    }
}
