using System.Collections;

namespace Engine.Ui.Elements.Controls;

/// <summary>The few elements that stand for the items of a <see cref="ListViewElement"/>. A row in view keeps its item.</summary>
internal sealed class ListRows(Element holder, ICollection items, Func<Element> makeRow, Action<Element, int> bindRow)
{
    private readonly Dictionary<int, Row> _byIndex = [];
    private readonly Stack<Row> _spare = [];

    public ICollection Items => items;

    public void Forget()
    {
        foreach (var row in _byIndex.Values)
        {
            row.IsStale = true;
        }
    }

    /// <summary>Gives the item a row if it has none, and measures that at the list's width. Never 0, so that a view fills up.</summary>
    public float HeightOf(int index)
    {
        if (!_byIndex.TryGetValue(index, out var row))
        {
            row = _spare.TryPop(out var used) ? used : NewRow();
            row.IsStale = true;
            row.Element.Style.Displayed = true;
            _byIndex[index] = row;
        }

        if (row.IsStale)
        {
            row.IsStale = false;
            bindRow(row.Element, index);
        }

        var node = row.Element.Node;
        if (node.NeedsLayout)
        {
            node.Assign(Axis.Horizontal, 0f, holder.Layout.Width);
            node.Lay(Axis.Horizontal);
        }

        if (node.NeedsLayout || row.Height != node.Box.Height)
        {
            row.Height = MathF.Max(1f, node.OwnLength(Axis.Vertical));
        }

        return row.Height;
    }

    /// <summary>Stacks the rows of a range of items from a height on, and puts all others by.</summary>
    public void Show(int first, int end, float top)
    {
        for (var index = first; index < end; index++)
        {
            var height = HeightOf(index);
            _byIndex[index].Element.Node.Shift = new Vector2(0f, top);
            top += height;
        }

        foreach (var (index, row) in _byIndex)
        {
            if (index < first || index >= end)
            {
                row.Element.Style.Displayed = false;
                _spare.Push(row);
                _byIndex.Remove(index);
            }
        }
    }

    private Row NewRow()
    {
        var element = makeRow();
        element.AddClass("ui-list-row");
        return new Row(holder.Add(element));
    }

    private sealed class Row(Element element)
    {
        public Element Element => element;

        public bool IsStale { get; set; }

        public float Height { get; set; }
    }
}
