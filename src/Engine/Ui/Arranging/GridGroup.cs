/*
 * Lays children out in a grid whose column count is either fixed or worked out from the width.
 * Measure reports the size for an axis, and Arrange gives each child its place and length on it.
 * The row count follows from the columns and so from the width, which is why widths must be
 * settled before heights are measured or arranged.
 */
namespace Engine.Ui.Arranging;

/// <summary>Children in equal cells, row by row from the top left.</summary>
public sealed class GridGroup : LayoutGroup
{
    /// <summary>A width of 0 shares the grid's width among the <see cref="Columns"/>.</summary>
    public Vector2 CellSize { get; set => SetForLayout(ref field, value); } = new(100f);

    public Vector2 Spacing { get; set => SetForLayout(ref field, value); }

    /// <summary>0: as many as fit.</summary>
    public int Columns { get; set => SetForLayout(ref field, value); }

    /// <summary>
    /// One Spacing is added to the room because the last column has none after it: 320 wide with
    /// cells of 100 and gaps of 10 gives 330 / 110 = 3. The 0.01 keeps a rounding error from
    /// costing a column.
    /// </summary>
    private int ColumnCount => Math.Max(1, Columns > 0 || CellSize.X <= 0f
        ? Columns
        : (int)((Room(Axis.Horizontal) + Spacing.X + 0.01f) / (CellSize.X + Spacing.X)));

    public override LayoutSize Measure(Axis axis)
    {
        var count = ListMembers().Count;
        // With no fixed columns the preferred width aims at a square: 10 children ask for 4
        // columns.
        var cells = axis == Axis.Vertical ? RowsFor(count) : Columns > 0 ? Columns : (int)MathF.Ceiling(MathF.Sqrt(count));
        var preferred = Padding.Both(axis) + Extent(axis, cells, CellSize[(int)axis]);
        return new LayoutSize(axis == Axis.Horizontal && Columns <= 0 ? Padding.Both(axis) + CellSize.X : preferred, preferred);
    }

    public override void Arrange(Axis axis)
    {
        var members = ListMembers();
        var columns = ColumnCount;
        var cell = axis == Axis.Horizontal && CellSize.X <= 0f ? (Room(axis) - (Spacing.X * (columns - 1))) / columns : CellSize[(int)axis];
        // A single unfilled row is aligned by the cells it has, not by the full column count.
        var start = StartOf(axis, Extent(axis, axis == Axis.Horizontal ? Math.Min(columns, members.Count) : RowsFor(members.Count), cell));
        for (var i = 0; i < members.Count; i++)
        {
            members[i].Assign(axis, start + ((axis == Axis.Horizontal ? i % columns : i / columns) * (cell + Spacing[(int)axis])), cell);
        }
    }

    /// <summary>
    /// Rounds up: 7 children in 3 columns need 3 rows.
    /// </summary>
    private int RowsFor(int count) => (count + ColumnCount - 1) / ColumnCount;

    private float Extent(Axis axis, int cells, float cell) => (cells * cell) + (Math.Max(0, cells - 1) * Spacing[(int)axis]);
}
