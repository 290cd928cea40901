namespace Engine.Ui.Painting;

/// <summary>Where nodes reach in their root's space, for those who walk them to draw.</summary>
internal static class NodeBounds
{
    // Room for what graphics draw just outside their boxes without saying so: soft edges, accents, outlines.
    private const float Slack = 16f;

    private const int LongList = 24;

    public static Rect Of(Rect box, float margin, in Matrix3x2 m)
    {
        var (x, y) = ((box.Width / 2f) + margin, (box.Height / 2f) + margin);
        var centre = Vector2.Transform(box.Centre, m);
        var reach = new Vector2(MathF.Abs(x * m.M11) + MathF.Abs(y * m.M21), MathF.Abs(x * m.M12) + MathF.Abs(y * m.M22));
        return Rect.Between(centre - reach, centre + reach);
    }

    public static Rect OfPainter(UiNode node, INodePainter painter, in Matrix3x2 toRoot) => Of(node.Box, painter.Overhang + Slack, toRoot);

    public static Matrix3x2 AsDrawn(UiNode node, in Matrix3x2 toRoot) =>
        node.DrawnScale == 1f ? toRoot : Matrix3x2.CreateScale(node.DrawnScale, node.Box.Centre) * toRoot;

    /// <summary>Spares long lists the walk through their rows. Only what hangs a whole view out of its row is missed.</summary>
    public static bool IsWalked(UiNode parent, UiNode child, in Matrix3x2 toRoot, Rect visible) =>
        !child.StandsApart && (parent.Arranger is null || parent.Children.Count <= LongList
            || !Of(child.Box, MathF.Max(visible.Width, visible.Height), toRoot).Intersect(visible).IsEmpty);
}
