/*
 * Keeps a row's direction and alignment in step with the shown language, on enabling and after
 * each change of language.
 */
using Engine.Ui.Arranging;

namespace Engine.Languages;

/// <summary>For a row that reads as a phrase: in a right-to-left language it begins at the right.</summary>
[Needs(typeof(RowGroup))]
public sealed class ReadingOrder : Component
{
    protected internal override void OnEnabled()
    {
        Locales.SelectedChanged += Follow;
        Follow(Locales.Selected);
    }

    protected internal override void OnDisabled() => Locales.SelectedChanged -= Follow;

    private void Follow(Locale locale)
    {
        var row = Owner.Require<RowGroup>();
        // Reversed also records whether Align is mirrored, so a repeated call can't mirror it
        // back. Shown counts, not the argument, as English may stand in for the selected language.
        if (row.Reversed != Locales.Shown.IsRightToLeft)
        {
            row.Reversed = !row.Reversed;
            row.Align = Mirror(row.Align);
        }
    }

    /// <summary>
    /// Its own inverse: TopLeft becomes TopRight and, on return, TopLeft again.
    /// </summary>
    private static GroupAlignment Mirror(GroupAlignment align) => align switch
    {
        GroupAlignment.TopLeft => GroupAlignment.TopRight,
        GroupAlignment.Left => GroupAlignment.Right,
        GroupAlignment.BottomLeft => GroupAlignment.BottomRight,
        GroupAlignment.TopRight => GroupAlignment.TopLeft,
        GroupAlignment.Right => GroupAlignment.Left,
        GroupAlignment.BottomRight => GroupAlignment.BottomLeft,
        _ => align,
    };
}
