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

    /// <summary>It has the memory for a picture.</summary>
    public bool HasRoom => _picture is not null;

    public bool Holds(object thing) => _things.Contains(thing);

    /// <summary>With another view or light, nothing of the picture holds.</summary>
    public void Drop() => IsDrawn = false;

    /// <summary>This thing has changed or is gone. A lamp shines on all.</summary>
    public void Drop(object thing) => IsDrawn &= thing is not Light && !_things.Remove(thing);

    /// <summary>Makes sure that the kept picture, if there is one, can be laid into this part of the buffer.</summary>
    public void Fit(WorkBuffer work, int width, int height) => IsDrawn &= _picture?.Holds(width, height, work.Samples) is true;

    /// <summary>The next picture shows what is added from now on.</summary>
    public void Clear() => _things.Clear();

    public void Add(object thing) => _things.Add(thing);

    /// <summary>Fetching the memory for it takes a software driver two frames, so it may have to be offered thrice.</summary>
    public void Keep(WorkBuffer work, Rect area)
    {
        var (width, height) = ((int)area.Width, (int)area.Height);
        if (_picture?.Holds(width, height, work.Samples) is not true)
        {
            _picture?.Dispose();
            _picture = work.NewFor(width, height);
        }
        else if (!_picture.HasDepth)
        {
            _picture.AddDepth();
        }
        else
        {
            _picture.CopyFrom(work, area);
            IsDrawn = true;
        }
    }

    public void LayInto(WorkBuffer work, Rect area) => work.CopyFrom(_picture!, area);
}
