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

    private void Follow(Locale locale) => Owner.Require<RowGroup>().Reversed = Locales.Shown.IsRightToLeft;
}
