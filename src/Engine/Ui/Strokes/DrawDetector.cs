using Engine.Ui.Interaction;

namespace Engine.Ui.Strokes;

/// <summary>An area to draw in. After each stroke, the latest strokes are matched against the library, joined or alone.</summary>
public sealed class DrawDetector : UiComponent, IPressHandler
{
    /// <summary>In canvas units. Anything smaller is a tap.</summary>
    private const float SmallestStroke = 70f;

    private const float SmallestStep = 5f;

    private PointerEvent? _press;
    private float _waited;

    public required ShapeLibrary Library { get; set; }

    /// <summary>It lies on this object, and catches the pointer.</summary>
    public required StrokeGraphic Ink { get; set; }

    public float Threshold { get; set; } = 0.8f;

    public int MinLines { get; set; } = 1;

    public int MaxLines { get; set; } = 2;

    /// <summary>Real seconds for which lines that match nothing wait for another stroke.</summary>
    public float Patience { get; set; } = 0.7f;

    public BoundEvent StrokeBegan { get; set; } = new();

    /// <summary>Gives the pattern's name.</summary>
    public BoundEvent<string> Recognised { get; set; } = new();

    /// <summary>The lines match nothing, and no further stroke has come; or a mere tap, with no lines before it.</summary>
    public BoundEvent Missed { get; set; } = new();

    public void ClearLines()
    {
        Ink.Lines.Clear();
        _press = null;
    }

    public void OnPointerDown(PointerEvent press)
    {
        if (_press is null)
        {
            _press = press;
            Ink.Lines.RemoveRange(0, Math.Max(0, Ink.Lines.Count + 1 - MaxLines));
            Ink.Lines.Add([Rect.PointFromScreen(press.Position)]);
            StrokeBegan.Invoke();
        }
    }

    public void OnPointerUp(PointerEvent press)
    {
        if (press.Finger != _press?.Finger)
        {
            return;
        }

        Extend(press.Position);
        _press = null;
        _waited = 0f;
        if (Polyline.Extent(Ink.Lines[^1]) < SmallestStroke)
        {
            Ink.Lines.RemoveAt(Ink.Lines.Count - 1);
            if (Ink.Lines.Count == 0)
            {
                Missed.Invoke();
            }
        }
        else if (BestMatch() is { } pattern)
        {
            _waited = float.PositiveInfinity;
            Recognised.Invoke(pattern.Name);
        }
    }

    protected internal override void OnLateFrame()
    {
        if (_press is not null)
        {
            Extend(_press.Position);
        }
        else if (Ink.Lines.Count > 0 && _waited < Patience)
        {
            _waited += GameClock.RealDelta;
            if (_waited >= Patience)
            {
                Missed.Invoke();
            }
        }
    }

    protected internal override void OnDisabled() => ClearLines();

    private void Extend(Vector2 pixel)
    {
        var point = Vector2.Clamp(Rect.PointFromScreen(pixel), Rect.Box.Min, Rect.Box.Max);
        if (Vector2.Distance(point, Ink.Lines[^1][^1]) >= SmallestStep)
        {
            Ink.Lines[^1].Add(point);
        }
    }

    private ShapePattern? BestMatch()
    {
        // The most lines first: the second half of a peak is a stroke of its own too.
        for (var count = Ink.Lines.Count; count >= MinLines; count--)
        {
            var (pattern, score) = Library.Match([.. Ink.Lines.TakeLast(count).SelectMany(line => line)]);
            if (score >= Threshold)
            {
                return pattern;
            }
        }

        return null;
    }
}
