namespace Engine.Rendering.Drawing;

/// <summary>
/// The solids of a picture that stand still, with the sky, drawn once and kept with their depth. Where the processor does the drawing,
/// people are drawn over a copy of it, which takes far less than the room behind them.
/// </summary>
internal sealed class Scenery
{
    /// <summary>In pixels.</summary>
    private const float Room = 32f;

    private readonly HashSet<object> _things = [];

    /// <summary>Only the part of the room in which something moves, since the rest is never laid again.</summary>
    private WorkBuffer? _picture;

    /// <summary>Where in the view that part lies.</summary>
    private Rect _kept;

    /// <summary>The kept picture still holds.</summary>
    public bool IsDrawn { get; private set; }

    /// <summary>It has the memory for a picture.</summary>
    public bool HasRoom => _picture is not null;

    public bool Holds(object thing) => _things.Contains(thing);

    /// <summary>With another view or light, nothing of the picture holds.</summary>
    public void Drop()
    {
        IsDrawn = false;
        _kept = default;
    }

    /// <summary>This thing has changed or is gone. A lamp shines on all.</summary>
    public void Drop(object thing) => IsDrawn &= thing is not Light && !_things.Remove(thing);

    /// <summary>Makes sure that the kept picture, if there is one, can fill this area of the buffer.</summary>
    public void Fit(WorkBuffer work, Rect area) =>
        IsDrawn &= _picture is { } picture && picture.Samples == work.Samples && _kept.Intersect(area) == area;

    /// <summary>The next picture shows what is added from now on.</summary>
    public void Clear() => _things.Clear();

    public void Add(object thing) => _things.Add(thing);

    /// <summary>
    /// Keeps this area besides those that the same view has asked for, and some room around it, since whoever breathes also leans. Fetching
    /// the memory takes a software driver two frames, so it may have to be offered thrice.
    /// </summary>
    public void Keep(WorkBuffer work, Rect all, Rect area)
    {
        var (min, max) = (area.Min - new Vector2(Room), area.Max + new Vector2(Room));
        _kept = all.Intersect(_kept.IsEmpty ? Rect.Between(min, max) : Rect.Between(Vector2.Min(min, _kept.Min), Vector2.Max(max, _kept.Max)));
        var (width, height) = ((int)_kept.Width, (int)_kept.Height);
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
            _picture.CopyFrom(work, _kept, -_kept.Min);
            IsDrawn = true;
        }
    }

    public void LayInto(WorkBuffer work, Rect area) =>
        work.CopyFrom(_picture!, new Rect(area.X - _kept.X, area.Y - _kept.Y, area.Width, area.Height), _kept.Min);

    /// <summary>Gives the memory back, megabytes in software.</summary>
    public void LetGo()
    {
        _picture?.Dispose();
        _picture = null;
        IsDrawn = false;
    }
}
