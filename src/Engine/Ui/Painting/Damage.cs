using SkiaSharp;

namespace Engine.Ui.Painting;

/// <summary>The parts of the screen that must be painted again, as a few rectangles that don't overlap. Pixels, from the top left.</summary>
internal sealed class Damage
{
    // Each costs a walk through the nodes and breaks Skia's batches.
    private const int MostAreas = 4;

    public List<SKRectI> Areas { get; } = [];

    public void Add(SKRect bounds)
    {
        var area = SKRectI.Ceiling(bounds, outwards: true);
        if (area.Width <= 0 || area.Height <= 0)
        {
            return;
        }

        while (PartnerFor(area) is >= 0 and var index)
        {
            area = SKRectI.Union(area, Areas[index]);
            Areas.RemoveAt(index);
        }

        Areas.Add(area);
    }

    private static int SizeOf(SKRectI area) => area.Width * area.Height;

    /// <summary>One that it overlaps; else, if there is no room for another, the one that grows least by it.</summary>
    private int PartnerFor(SKRectI area)
    {
        var cheapest = -1;
        var leastGrowth = int.MaxValue;
        for (var i = 0; i < Areas.Count; i++)
        {
            if (Areas[i].IntersectsWith(area))
            {
                return i;
            }

            var growth = SizeOf(SKRectI.Union(area, Areas[i])) - SizeOf(Areas[i]);
            if (Areas.Count == MostAreas && growth < leastGrowth)
            {
                cheapest = i;
                leastGrowth = growth;
            }
        }

        return cheapest;
    }
}
