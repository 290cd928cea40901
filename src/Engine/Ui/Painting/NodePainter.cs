/*
 * Walks a tree of nodes from the root down and paints each node's graphics before its children, so
 * that what comes later lies on top. BeginArea has to come before Paint, since Area decides which
 * graphics are worth drawing. The public Paint keeps the canvas and the matrix to pixels in fields
 * for the whole walk, while the matrix to the root, the visible part and the opacity are handed
 * down and change on the way. Enter sets the canvas's matrix afresh for each graphic; clips pile
 * up on the canvas instead and are taken off by restoring to a saved count.
 */
using SkiaSharp;

namespace Engine.Ui.Painting;

/// <summary>Draws trees of nodes. What is clear, or lies outside its clip or the picture, costs no drawing.</summary>
internal sealed class NodePainter : IDisposable
{
    private readonly SKShader _fade = SKShader.CreateLinearGradient(
        SKPoint.Empty, new SKPoint(0f, 1f), [SKColors.Black, SKColors.Transparent], SKShaderTileMode.Clamp);

    private readonly FirstDraws _firstDraws = new();
    private SKCanvas _canvas = null!; // Set by Paint before anything is drawn.
    private SKMatrix _toTarget;

    public Rehearsal Rehearsal { get; } = new();

    /// <summary>How many graphics have been drawn so far.</summary>
    public long Painted { get; private set; }

    /// <summary>In pixels: what lies outside is left out.</summary>
    public SKRect Area { get; private set; }

    public void BeginFrame() => _firstDraws.BeginFrame();

    public void BeginArea(SKRect area)
    {
        Area = area;
        Rehearsal.BeginFrame();
    }

    /// <summary>
    /// Draws a node that <paramref name="toRoot"/> places in a root's space, which <paramref name="toTarget"/> takes to pixels.
    /// </summary>
    public void Paint(SKCanvas canvas, UiNode node, Matrix3x2 toRoot, SKMatrix toTarget, Rect visible, float opacity)
    {
        _canvas = canvas;
        _toTarget = toTarget;
        Paint(node, toRoot, visible, opacity);
    }

    public void Dispose() => _fade.Dispose();

    private void Paint(UiNode node, Matrix3x2 toRoot, Rect visible, float opacity)
    {
        Rehearsal.Reach(node);
        opacity *= node.Opacity;
        // Opacity is multiplied on the way down and a flattened matrix stays flat, so nothing
        // below this node could show either.
        if (opacity <= 0f || toRoot.GetDeterminant() == 0f)
        {
            return;
        }

        // Children start from this scaled matrix too, so the scale takes the whole subtree with it
        // about the centre of the box.
        toRoot = NodeBounds.AsDrawn(node, toRoot);
        foreach (var painter in node.Painters)
        {
            // The order counts: only a graphic that is in sight and admitted gets as far as
            // TryBegin, and each TryBegin that succeeds is closed by the End below.
            if (IsWanted(NodeBounds.OfPainter(node, painter, toRoot).Intersect(visible))
                && Rehearsal.Admits() && _firstDraws.TryBegin(node))
            {
                Enter(node, toRoot);
                painter.Paint(_canvas, node.Box.Size, opacity);
                _firstDraws.End();
                Painted++;
            }
        }

        if (node.Clip is not { } clip)
        {
            PaintChildren(node, toRoot, visible, opacity);
        }
        else if (NodeBounds.Of(node.Box, 0f, toRoot).Intersect(visible) is var inside && IsWanted(inside))
        {
            PaintClipped(node, clip, toRoot, inside, opacity);
        }
    }

    /// <summary>
    /// Bounds come in root space but Area is in pixels, so they are mapped first. A turned
    /// rectangle becomes the upright box around it, which may keep a graphic too many but drops
    /// none that shows.
    /// </summary>
    private bool IsWanted(Rect bounds) =>
        !bounds.IsEmpty && _toTarget.MapRect(SKRect.Create(bounds.X, bounds.Y, bounds.Width, bounds.Height)).IntersectsWith(Area);

    private void PaintChildren(UiNode node, in Matrix3x2 toRoot, Rect visible, float opacity)
    {
        var children = node.Children;
        for (var i = 0; i < children.Count; i++)
        {
            var child = children[i];
            // Vectors are rows here, so the left matrix works first: from child to parent, then
            // from parent to root.
            var childToRoot = child.ToParent * toRoot;
            if (NodeBounds.IsWalked(node, child, childToRoot, visible))
            {
                Paint(child, childToRoot, visible, opacity);
            }
        }
    }

    private void PaintClipped(UiNode node, NodeClip clip, in Matrix3x2 toRoot, Rect visible, float opacity)
    {
        var box = SKRect.Create(node.Box.Width, node.Box.Height);
        var saved = _canvas.Save();
        // Clips are taken in the matrix of the moment, and the box starts at (0, 0), so the node
        // must be entered first.
        Enter(node, toRoot);
        if (clip.Radius == default)
        {
            _canvas.ClipRect(box);
        }
        else
        {
            _canvas.ClipRoundRect(Session.State<Brush>().Shape(box, clip.Radius), antialias: true);
        }

        // Only the fading bands need a layer of their own; the middle goes straight to the target.
        PaintFadingBand(node, toRoot, visible, opacity, edge: 0f, clip.FadeTop);
        // The negative depth makes the band grow upwards from the bottom edge. With a height of
        // 100 and a fade of 20 it runs from 100 to 80, and the same sign later turns the gradient
        // over.
        PaintFadingBand(node, toRoot, visible, opacity, edge: box.Bottom, -clip.FadeBottom);
        Enter(node, toRoot);
        // The bands are left out here, so children that span them are walked again for each part
        // but land on no pixel twice.
        _canvas.ClipRect(new SKRect(0f, clip.FadeTop, box.Right, box.Bottom - clip.FadeBottom));
        PaintChildren(node, toRoot, visible, opacity);
        _canvas.RestoreToCount(saved);
    }

    private void PaintFadingBand(UiNode node, in Matrix3x2 toRoot, Rect visible, float opacity, float edge, float depth)
    {
        var band = new SKRect(0f, edge, node.Box.Width, edge + depth).Standardized;
        // The band is measured down from the top, the node's box upwards. For a box from 10 to
        // 110, a top band of 20 gives 110 - 20 = 90, so it covers 90 to 110.
        var inNode = new Rect(node.Box.X, node.Box.Max.Y - band.Bottom, band.Width, band.Height);
        var bounds = NodeBounds.Of(inNode, 0f, toRoot).Intersect(visible);
        if (depth == 0f || !IsWanted(bounds))
        {
            return;
        }

        var saved = _canvas.Save();
        Enter(node, toRoot);
        _canvas.ClipRect(band);
        // In a layer of its own, the eraser takes away only these children and not what the target
        // already holds.
        _canvas.SaveLayer(band, null);
        PaintChildren(node, toRoot, bounds, opacity);

        // The children have left their own matrices on the canvas. Back in the node, the move and
        // the scale stretch the gradient, one unit long, from the outer edge to the inner end of
        // the band.
        Enter(node, toRoot);
        _canvas.Translate(0f, edge);
        _canvas.Scale(1f, depth);
        var eraser = Session.State<Brush>().Solid(Colour.Black);
        eraser.Shader = _fade;
        // Keeps what lies beneath by one minus the eraser's alpha: nothing at the outer edge,
        // where the gradient is black, and all at the inner end.
        eraser.BlendMode = SKBlendMode.DstOut;
        _canvas.DrawPaint(eraser);
        _canvas.RestoreToCount(saved);
    }

    /// <summary>Puts the canvas's origin at the node's top left, with y down.</summary>
    private void Enter(UiNode node, in Matrix3x2 toRoot)
    {
        // Turns y over: (0, 0) goes to the left edge and the top of the box, and growing y goes
        // down from there.
        var downwards = new Matrix3x2(1f, 0f, 0f, -1f, node.Box.X, node.Box.Max.Y) * toRoot;
        _canvas.SetMatrix(_toTarget.PreConcat(downwards.ToSkia()));
    }
}
