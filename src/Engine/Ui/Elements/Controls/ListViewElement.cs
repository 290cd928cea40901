namespace Engine.Ui.Elements.Controls;

/// <summary>
/// A list of any length that has elements only for the rows in view. Rows may differ in height, so its place is the first row in view
/// and how much of that is hidden; no row is ever measured before it shows.
/// </summary>
public sealed class ListViewElement : ScrollerElement
{
    private readonly ScrollBar _bar;
    private ListRows? _rows;
    private int _first;
    private float _hidden;
    private float _rowsInView;
    private float _hiddenShare;
    private bool _isAtEnd = true;

    // The count of items while the list rests at its end, where it stays when the view or the rows change their size.
    private int? _restsAtEndOf;

    public ListViewElement()
    {
        var content = Add(new Element { Class = "ui-list-content" });
        _bar = Add(new ScrollBar(this));
        Content = content;
        Focusable = true;
    }

    public override float Position
    {
        get => ShareInView >= 1f ? 0f : _isAtEnd ? 1f : MathF.Min(0.9999f, (_first + _hiddenShare) / (Count - _rowsInView));
        set => ScrollToItem(value >= 1f ? Count - 1 : (int)(value * (Count - _rowsInView)));
    }

    public override float ShareInView => _isAtEnd && _first == 0 && _hidden <= 0f ? 1f : MathF.Min(0.9999f, _rowsInView / Count);

    private int Count => _rows?.Items.Count ?? 0;

    /// <summary>Shows a list from its top. The list may change at any time; call <see cref="Refresh"/> then.</summary>
    /// <param name="items">Only counted.</param>
    /// <param name="makeRow">Makes an empty row.</param>
    /// <param name="bindRow">Fills a row, new or used, with the item at an index.</param>
    public void Bind(System.Collections.ICollection items, Func<Element> makeRow, Action<Element, int> bindRow)
    {
        Clear();
        _rows = new ListRows(Content, items, makeRow, bindRow);
        ScrollToItem(0);
    }

    /// <summary>Has the rows in view filled again before they are next drawn.</summary>
    public void Refresh() => _rows?.Forget();

    /// <summary>Puts an item at the top of the view, or as near to it as the end of the list allows.</summary>
    public void ScrollToItem(int index)
    {
        StopMoving();
        _first = Math.Max(0, index);
        _hidden = 0f;
        _restsAtEndOf = null;
    }

    public override bool ScrollBy(float distance)
    {
        var canMove = distance < 0f ? _first > 0 || _hidden > 0f : !_isAtEnd;
        _hidden += distance;
        _restsAtEndOf = null;
        return canMove;
    }

    private protected override void Settle()
    {
        if (_rows is not { } rows || Content.Layout.Width <= 0f)
        {
            return;
        }

        if (_restsAtEndOf == Count)
        {
            _first = Count - 1;
            _hidden = 0f;
        }

        _first = Math.Clamp(_first, 0, Math.Max(0, Count - 1));
        Normalise(rows);

        // Room that the last row leaves below itself is filled from above.
        var (end, bottom) = Reach(rows);
        _isAtEnd = end == Count && bottom <= ViewHeight + 0.01f;
        if (_isAtEnd && bottom < ViewHeight - 0.01f)
        {
            _hidden -= ViewHeight - bottom;
            Normalise(rows);
        }

        rows.Show(_first, end, top: -_hidden);
        _restsAtEndOf = _isAtEnd && _first > 0 ? Count : null;
        _rowsInView = end - _first;
        _hiddenShare = Count > 0 ? _hidden / rows.HeightOf(_first) : 0f;
        _bar.Follow();
    }

    /// <summary>Makes the first row the one that the view's top edge runs through.</summary>
    private void Normalise(ListRows rows)
    {
        while (_hidden < 0f && _first > 0)
        {
            _first--;
            _hidden += rows.HeightOf(_first);
        }

        while (_first < Count - 1 && _hidden >= rows.HeightOf(_first))
        {
            _hidden -= rows.HeightOf(_first);
            _first++;
        }

        _hidden = MathF.Max(0f, _hidden);
    }

    private (int End, float Bottom) Reach(ListRows rows)
    {
        var end = _first;
        var bottom = -_hidden;
        while (end < Count && bottom < ViewHeight)
        {
            bottom += rows.HeightOf(end);
            end++;
        }

        return (end, bottom);
    }
}
