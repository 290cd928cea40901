/*
 * Finds one shared text size for a group of button labels and centres each label with its icon.
 * FitButtonLabels measures them all with FitSize, takes the smallest result and only then applies
 * it. Keep one fitter for the same labels, since it remembers their authored sizes.
 */
using Game.Localisation;

namespace Game.DayPlay.Choices;

/// <summary>Gives the labels of buttons that stand together one size: the largest at which each fits on a line beside its icon.</summary>
public sealed class ButtonLabelFitter
{
    private const float ButtonSidePadding = 22f;
    private const float LeastWidth = 40f;
    private const float LeastShare = 0.4f;
    private const float IconGap = 6f;

    private readonly Dictionary<Label, float> labelAuthoredSize = [];

    public void FitButtonLabels(params (Label Label, Button Button)[] buttons)
    {
        var written = buttons.Where(pair => pair.Label.Text.Length > 0).ToList();

        // An Arabic label would else get its language's wider font only after it has been measured.
        written.ForEach(pair => RtlTextFixer.Apply(pair.Label as RichLabel));
        // With no written label the minimum is null and becomes 0, which is then applied to
        // nothing.
        var size = written.Min(pair => (float?)FitSize(pair.Label, pair.Button)) ?? 0f;
        written.ForEach(pair => ApplyLabelSize(pair.Label, size));
    }

    /// <summary>
    /// A 300-wide button leaves 256 between its side paddings; a 40-wide icon, a spacing of 8 and a
    /// group padding of 10 in total leave 198 for the label.
    /// </summary>
    private static float AvailableLabelWidth(Label label, Button button)
    {
        var width = button.Rect.Size.X - (2f * ButtonSidePadding);
        if (label.Rect.Parent.Alive() is not { } row)
        {
            return width;
        }

        var others = ActiveChildren(row).Where(child => child != label.Rect).ToList();
        width -= others.Sum(other => other.Size.X);
        if (row.Owner.Get<RowGroup>() is { } group)
        {
            width -= (group.Spacing * others.Count) + group.Padding.Both(Axis.Horizontal);
        }

        return Math.Max(LeastWidth, width);
    }

    /// <summary>Centres icon and label as a row, where no group does.</summary>
    private static void PlaceIconAndLabel(UiRect row)
    {
        var group = row.Owner.Get<RowGroup>();
        if (group is { IsLive: true })
        {
            return;
        }

        var children = ActiveChildren(row).ToList();
        // A group that isn't live doesn't lay out the row, but its spacing still counts.
        var gap = (group?.Spacing ?? 0f) + IconGap;
        // Row 200, icon 30, label 100, gap 6: the row starts at (200 - 130 - 6) / 2 = 32.
        var left = (row.Size.X - children.Sum(child => child.Size.X) - (gap * (children.Count - 1))) / 2f;
        foreach (var child in children)
        {
            // Turns a left edge into a position from anchor to pivot. With both at the middle,
            // that icon gets 32 + 15 - 100 = -53.
            child.AnchoredPosition =
                child.AnchoredPosition with { X = left + (child.Size.X * child.Pivot.X) - (row.Size.X * child.AnchorMin.X) };
            left += child.Size.X + gap;
        }
    }

    private static IEnumerable<UiRect> ActiveChildren(UiRect row) =>
        row.Placement.Children.Where(child => child.Owner.ActiveSelf).Select(child => child.Owner.Require<UiRect>());

    /// <summary>
    /// Stored at first sight only, because label.Size is overwritten later; otherwise labels would
    /// shrink with each fit.
    /// </summary>
    private float AuthoredSize(Label label) => labelAuthoredSize.TryAdd(label, label.Size) ? label.Size : labelAuthoredSize[label];

    private float FitSize(Label label, Button button)
    {
        var authored = AuthoredSize(label);
        label.Fit = TextFit.Overflow;
        label.Size = authored;
        var preferred = label.PreferredSize().X;
        var available = AvailableLabelWidth(label, button);
        // Size 40, 300 wide with 198 free, gives 26.4. The size stops at 0.4 of the authored one,
        // even if the label is then still too wide.
        return preferred <= available ? authored : authored * Math.Max(LeastShare, available / preferred);
    }

    private void ApplyLabelSize(Label label, float size)
    {
        label.Size = Math.Min(size, AuthoredSize(label));
        label.Align = TextAlign.Centre;
        // Measured after the new size is set, and needed before the row is placed, which goes by
        // the children's widths.
        var width = MathF.Ceiling(label.PreferredSize().X) + 2f;
        label.Owner.GetOrAdd<LayoutHint>().PreferredWidth = width;
        if (label.Rect.Parent.Alive() is { } row)
        {
            label.Rect.Size = label.Rect.Size with { X = width };
            PlaceIconAndLabel(row);
        }
    }
}
