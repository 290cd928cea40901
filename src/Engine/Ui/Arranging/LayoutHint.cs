/*
 * Holds layout wishes that replace the measured ones of its object. While enabled it is registered
 * as its node's Hint, and Apply merges the wishes into what the content measured. Ignoring layout
 * also takes the rectangle out of its group's slot, both when the property is set and when the
 * component is enabled.
 */
namespace Engine.Ui.Arranging;

/// <summary>Overrides what an object asks of its group or fitter. −1 leaves a value to the content.</summary>
public sealed class LayoutHint : UiComponent
{
    /// <summary>The group passes over the object, which then hangs on its anchors.</summary>
    public bool IgnoreLayout
    {
        get;
        set
        {
            SetForLayout(ref field, value);
            LeaveGroupIfAsked();
        }
    }

    public float MinWidth { get; set => SetForLayout(ref field, value); } = -1f;

    public float MinHeight { get; set => SetForLayout(ref field, value); } = -1f;

    public float PreferredWidth { get; set => SetForLayout(ref field, value); } = -1f;

    public float PreferredHeight { get; set => SetForLayout(ref field, value); } = -1f;

    public float FlexibleWidth { get; set => SetForLayout(ref field, value); } = -1f;

    public float FlexibleHeight { get; set => SetForLayout(ref field, value); } = -1f;

    public float MaxWidth { get; set => SetForLayout(ref field, value); } = -1f;

    public float MaxHeight { get; set => SetForLayout(ref field, value); } = -1f;

    /// <summary>Splits a row among its children by these numbers, whatever their content asks for.</summary>
    public float Share { set => (MinWidth, PreferredWidth, FlexibleWidth) = (0f, 0f, value); }

    protected internal override void OnEnabled()
    {
        Node.Hint = this;
        // The setter does not run again on enabling, so a flag that is already set has to take
        // effect here.
        LeaveGroupIfAsked();
        InvalidateLayout();
    }

    protected internal override void OnDisabled()
    {
        Node.Hint = null;
        InvalidateLayout();
    }

    /// <summary>
    /// Merges one axis. A negative number means unset, while 0 counts as a real wish.
    /// </summary>
    internal LayoutSize Apply(Axis axis, LayoutSize content)
    {
        var (min, preferred, flexible, max) = axis == Axis.Horizontal
            ? (MinWidth, PreferredWidth, FlexibleWidth, MaxWidth)
            : (MinHeight, PreferredHeight, FlexibleHeight, MaxHeight);
        // Unset means no limit; left negative, it would pull the minimum and preferred length
        // below zero.
        max = max < 0f ? float.PositiveInfinity : max;
        // A preferred length set without a minimum also lowers the content's minimum: content that
        // needs 80 with a preferred 50 gets a minimum of 50. The maximum wins over both, so a
        // preferred 200 with a maximum of 120 becomes 120.
        return new LayoutSize(
            MathF.Min(max, min >= 0f ? min : preferred >= 0f ? MathF.Min(content.Min, preferred) : content.Min),
            MathF.Min(max, preferred >= 0f ? preferred : content.Preferred),
            flexible >= 0f ? flexible : content.Flexible,
            max);
    }

    private void LeaveGroupIfAsked()
    {
        if (IgnoreLayout)
        {
            Rect.LeaveSlot();
        }
    }
}
