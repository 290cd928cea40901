namespace Engine.Rendering.Drawing;

/// <summary>
/// The solids of a picture that stand still, with the sky, drawn once and kept with their depth. Where the processor does the drawing,
/// people are drawn over a copy of it, which takes far less than the room behind them.
/// </summary>
internal sealed class Scenery
{
    private readonly HashSet<object> _things = [];
    private WorkBuffer? _picture;

    /// <summary>The kept picture still holds.</summary>
    public bool IsDrawn { get; private set; }

    public bool Holds(object thing) => _things.Contains(thing);

    /// <summary>With another view or light, nothing of the picture holds.</summary>
    public void Drop() => IsDrawn = false;

    /// <summary>This thing has changed or is gone. A lamp shines on all.</summary>
    public void Drop(object thing) => IsDrawn &= thing is not Light && !_things.Remove(thing);

    /// <summary>Makes sure that the kept picture, if there is one, can be laid into this buffer.</summary>
    public void Fit(WorkBuffer work) => IsDrawn &= _picture?.IsLike(work) is true;

    /// <summary>The next picture shows what is added from now on.</summary>
    public void Clear() => _things.Clear();

    public void Add(object thing) => _things.Add(thing);

    public void Keep(WorkBuffer work, Rect area)
    {
        if (_picture?.IsLike(work) is not true)
        {
            _picture?.Dispose();
            _picture = work.NewLike();
        }

        _picture.CopyFrom(work, area);
        IsDrawn = true;
    }

    public void LayInto(WorkBuffer work, Rect area) => work.CopyFrom(_picture!, area);
}
