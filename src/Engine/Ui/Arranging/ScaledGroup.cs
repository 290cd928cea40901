namespace Engine.Ui.Arranging;

/// <summary>
/// For content that rests at a scale other than 1. Each child is laid out so much larger or smaller that, drawn at
/// <see cref="Scale"/> about its own pivot, it fills the group exactly; and the group asks only for the room that shows.
/// </summary>
public sealed class ScaledGroup : LayoutGroup
{
    public float Scale { get; set => SetForLayout(ref field, MathF.Max(0.001f, value)); } = 1f;

    public override LayoutSize Measure(Axis axis)
    {
        var (min, preferred) = (0f, 0f);
        foreach (var member in ListMembers())
        {
            var asked = member.Measure(axis);
            min = MathF.Max(min, asked.Min);
            preferred = MathF.Max(preferred, asked.Preferred);
        }

        return new LayoutSize((min * Scale) + Padding.Both(axis), (preferred * Scale) + Padding.Both(axis));
    }

    public override void Arrange(Axis axis)
    {
        var length = Room(axis) / Scale;
        foreach (var member in ListMembers())
        {
            var pivot = member.Receiver?.Get<UiRect>()?.Pivot ?? new Vector2(0.5f);
            member.Assign(axis, Padding.Start(axis) + ((Room(axis) - length) * (axis == Axis.Horizontal ? pivot.X : 1f - pivot.Y)), length);
        }
    }
}
