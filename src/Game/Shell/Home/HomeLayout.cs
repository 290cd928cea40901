namespace Game.Shell.Home;

/// <summary>
/// Keeps the home screen's pieces in step with their neighbours: the banner's room below, the day-complete card in front.
/// </summary>
[Needs(typeof(OpacityGroup))]
public sealed class HomeLayout : Component
{
    /// <summary>Below the last side button, for its caption.</summary>
    private const float CaptionRoom = 80f;

    private const float LeastSideScale = 0.6f;
    private const int MostColumns = 3;

    /// <summary>The surface that carries the feature row and the next-day button.</summary>
    public required UiRect dock;

    public required UiRect nextDayButton;

    /// <summary>Hangs from the top. In a short window it widens and shrinks, or its last buttons would be under the dock.</summary>
    public required UiRect sideButtons;

    /// <summary>The feature row. A side story may have nothing to show in it.</summary>
    public required UiRect features;

    /// <summary>From the next-day button's top edge to the dock's, with the feature row between them.</summary>
    public float rowHeight;

    /// <summary>The same without a feature.</summary>
    public float emptyRowHeight;

    /// <summary>Kept free between the side buttons and the dock, for what stands in that corner.</summary>
    public float cornerHeight;

    /// <summary>The home screen is already open behind the card while the next day loads, and shows only as the card goes.</summary>
    public required OpacityGroup card;

    protected override void OnLateFrame()
    {
        dock.SizeDelta = dock.SizeDelta with { Y = nextDayButton.OffsetMax.Y + (CountShown(features) > 0 ? rowHeight : emptyRowHeight) };
        FitSideButtons();
        var group = Owner.Require<OpacityGroup>();
        group.Opacity = 1f - card.Opacity;
        group.Interactable = card.Opacity == 0f;
    }

    private static int CountShown(UiRect parent)
    {
        var (tiles, count) = (parent.Placement.Children, 0);
        for (var i = 0; i < tiles.Count; i++)
        {
            count += tiles[i].Owner.ActiveSelf ? 1 : 0;
        }

        return count;
    }

    // Where one column would be too small to read, the buttons stand side by side.
    private void FitSideButtons()
    {
        var room = Owner.Require<UiRect>().Size.Y + sideButtons.AnchoredPosition.Y - dock.SizeDelta.Y - cornerHeight;
        var grid = sideButtons.Owner.Require<GridGroup>();
        var count = CountShown(sideButtons);
        var columns = 1;
        while (columns < MostColumns && ScaleFor(columns) < LeastSideScale)
        {
            columns++;
        }

        grid.Columns = columns;
        var scale = new Vector3(ScaleFor(columns));
        if (scale != sideButtons.Placement.LocalScale)
        {
            sideButtons.Placement.LocalScale = scale;
        }

        float ScaleFor(int abreast)
        {
            var rows = (count + abreast - 1) / abreast;
            return Maths.Clamp01(room / ((rows * (grid.CellSize.Y + grid.Spacing.Y)) - grid.Spacing.Y + CaptionRoom));
        }
    }
}
