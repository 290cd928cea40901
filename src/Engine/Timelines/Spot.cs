using System.Globalization;

namespace Engine.Timelines;

/// <summary>
/// A place as authors write it: "Door", "Door 0.5 0 -1" or "2 0 1". The numbers are metres along the world's axes, from the
/// mark or, without one, from the set (or the director, when there is no set).
/// </summary>
public readonly record struct Spot(string Mark, Vector3 Offset)
{
    public static Spot Parse(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return words.Length >= 3 && words[^3..].All(word => float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out _))
            ? new Spot(string.Join(' ', words[..^3]), ValueText.Parse<Vector3>(string.Join(' ', words[^3..])))
            : new Spot(text.Trim(), Vector3.Zero);
    }

    /// <summary>A mark that can't be found is reported, and the origin stands in for it.</summary>
    internal BoundSpot Bind(Staging stage, float time)
    {
        var mark = Mark is "" ? null : stage.Find<Placement>(Mark, time);
        return new BoundSpot(
            mark.Alive() ?? stage.SetAt(time).Alive()?.Placement ?? stage.Director.Placement, Offset, IsMark: mark != null);
    }
}

/// <summary>A spot that has found its mark and moves with it.</summary>
internal readonly record struct BoundSpot(Placement Anchor, Vector3 Offset, bool IsMark)
{
    public Vector3 Position => Anchor.Position + Offset;
}
