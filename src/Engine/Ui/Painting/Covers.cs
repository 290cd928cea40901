using SkiaSharp;

namespace Engine.Ui.Painting;

/// <summary>Where opaque graphics hide what lies behind them, in pixels from the top left: none of that needs to be drawn.</summary>
internal sealed class Covers
{
    private const float LeastArea = 2000f;

    private readonly List<(int Order, SKRect Area)> _all = [];

    public void Clear() => _all.Clear();

    /// <param name="order">Of drawing: a cover hides what has a lower one.</param>
    public void Add(int order, SKRect area)
    {
        if (area.Width * area.Height >= LeastArea)
        {
            _all.Add((order, new SKRect(MathF.Ceiling(area.Left), MathF.Ceiling(area.Top), MathF.Floor(area.Right), MathF.Floor(area.Bottom))));
        }
    }

    public bool Hide(int order, SKRect area)
    {
        foreach (var cover in _all)
        {
            if (cover.Order > order && cover.Area.Contains(area))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Parts an area behind all graphics into two rectangles, of which one is hidden. Either may be empty.</summary>
    public (SKRect Shown, SKRect Hidden) Part(SKRect area)
    {
        var hidden = SKRect.Empty;
        foreach (var (_, cover) in _all)
        {
            var part = SKRect.Intersect(cover, area);
            var reachesAcross = part.Width >= area.Width || part.Height >= area.Height;
            var isAtEdge = (part.Left <= area.Left || part.Right >= area.Right) && (part.Top <= area.Top || part.Bottom >= area.Bottom);
            if (reachesAcross && isAtEdge && part.Width * part.Height > hidden.Width * hidden.Height)
            {
                hidden = part;
            }
        }

        var shown = hidden.IsEmpty ? area
            : hidden.Width < area.Width ? hidden.Left <= area.Left ? area with { Left = hidden.Right } : area with { Right = hidden.Left }
            : hidden.Top <= area.Top ? area with { Top = hidden.Bottom } : area with { Bottom = hidden.Top };
        return (shown.Width > 0f && shown.Height > 0f ? shown : SKRect.Empty, hidden);
    }
}
