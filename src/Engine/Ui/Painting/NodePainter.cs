using SkiaSharp;

namespace Engine.Ui.Painting;

/// <summary>Draws trees of nodes. What is clear, or lies outside its clip or the picture, costs no drawing.</summary>
internal sealed class NodePainter : IDisposable
{
    // Room for what graphics draw just outside their boxes without saying so: soft edges, accents, outlines.
    private const float Slack = 16f;

    private readonly SKShader _fade = SKShader.CreateLinearGradient(
        SKPoint.Empty, new SKPoint(0f, 1f), [SKColors.Black, SKColors.Transparent], SKShaderTileMode.Clamp);

    private readonly FirstDraws _firstDraws = new();
    private SKCanvas _canvas = null!; // Set by Paint before anything is drawn.
    private SKMatrix _toTarget;

    public Rehearsal Rehearsal { get; } = new();

    /// <summary>How many graphics have been drawn so far.</summary>
    public long Painted { get; private set; }

    public void BeginFrame()
    {
        Rehearsal.BeginFrame();
        _firstDraws.BeginFrame();
    }

    /// <summary>
    /// Draws a node that <paramref name="toRoot"/> places in a root's space, which <paramref name="toTarget"/> takes to pixels.
    /// </summary>
    public void Paint(SKCanvas canvas, UiNode node, Matrix3x2 toRoot, SKMatrix toTarget, Rect visible, float opacity)
    {
        (_canvas, _toTarget) = (canvas, toTarget);
        Paint(node, toRoot, visible, opacity);
    }

    public void Dispose() => _fade.Dispose();

    private static Rect BoundsOf(Rect box, float margin, in Matrix3x2 m)
    {
        var (x, y) = ((box.Width / 2f) + margin, (box.Height / 2f) + margin);
        var centre = Vector2.Transform(box.Centre, m);
        var reach = new Vector2(MathF.Abs(x * m.M11) + MathF.Abs(y * m.M21), MathF.Abs(x * m.M12) + MathF.Abs(y * m.M22));
        return Rect.Between(centre - reach, centre + reach);
    }

    private void Paint(UiNode node, Matrix3x2 toRoot, Rect visible, float opacity)
    {
        Rehearsal.Reach(node);
        opacity *= node.Opacity;
        if (opacity <= 0f || toRoot.GetDeterminant() == 0f)
        {
            return;
        }

        if (node.DrawnScale != 1f)
        {
            toRoot = Matrix3x2.CreateScale(node.DrawnScale, node.Box.Centre) * toRoot;
        }

        foreach (var painter in node.Painters)
        {
            if (!BoundsOf(node.Box, painter.Overhang + Slack, toRoot).Intersect(visible).IsEmpty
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
        else if (BoundsOf(node.Box, 0f, toRoot).Intersect(visible) is { IsEmpty: false } inside)
        {
            PaintClipped(node, clip, toRoot, inside, opacity);
        }
    }

    private void PaintChildren(UiNode node, in Matrix3x2 toRoot, Rect visible, float opacity)
    {
        var children = node.Children;
        for (var i = 0; i < children.Count; i++)
        {
            var child = children[i];
            var childToRoot = child.ToParent * toRoot;
            if (!child.StandsApart && !IsFarRow(node, child, childToRoot, visible))
            {
                Paint(child, childToRoot, visible, opacity);
            }
        }
    }

    // Spares long lists the walk through their rows. Something would have to hang a whole view's size out of its row to be missed.
    private static bool IsFarRow(UiNode list, UiNode row, in Matrix3x2 toRoot, Rect visible) =>
        list.Arranger is not null && list.Children.Count > 24
        && BoundsOf(row.Box, MathF.Max(visible.Width, visible.Height), toRoot).Intersect(visible).IsEmpty;

    private void PaintClipped(UiNode node, NodeClip clip, in Matrix3x2 toRoot, Rect visible, float opacity)
    {
        var box = SKRect.Create(node.Box.Width, node.Box.Height);
        var saved = _canvas.Save();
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
        PaintFadingBand(node, toRoot, visible, opacity, edge: box.Bottom, -clip.FadeBottom);
        Enter(node, toRoot);
        _canvas.ClipRect(new SKRect(0f, clip.FadeTop, box.Right, box.Bottom - clip.FadeBottom));
        PaintChildren(node, toRoot, visible, opacity);
        _canvas.RestoreToCount(saved);
    }

    private void PaintFadingBand(UiNode node, in Matrix3x2 toRoot, Rect visible, float opacity, float edge, float depth)
    {
        if (depth == 0f)
        {
            return;
        }

        var band = new SKRect(0f, edge, node.Box.Width, edge + depth).Standardized;
        var saved = _canvas.Save();
        Enter(node, toRoot);
        _canvas.ClipRect(band);
        _canvas.SaveLayer(band, null);
        var inNode = new Rect(node.Box.X, node.Box.Max.Y - band.Bottom, band.Width, band.Height);
        PaintChildren(node, toRoot, BoundsOf(inNode, 0f, toRoot).Intersect(visible), opacity);

        Enter(node, toRoot);
        _canvas.Translate(0f, edge);
        _canvas.Scale(1f, depth);
        var eraser = Session.State<Brush>().Solid(Colour.Black);
        (eraser.Shader, eraser.BlendMode) = (_fade, SKBlendMode.DstOut);
        _canvas.DrawPaint(eraser);
        _canvas.RestoreToCount(saved);
    }

    /// <summary>Puts the canvas's origin at the node's top left, with y down.</summary>
    private void Enter(UiNode node, in Matrix3x2 toRoot)
    {
        var downwards = new Matrix3x2(1f, 0f, 0f, -1f, node.Box.X, node.Box.Max.Y) * toRoot;
        _canvas.SetMatrix(_toTarget.PreConcat(downwards.ToSkia()));
    }
}
