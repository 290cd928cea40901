using Engine.Ui.Interaction;
using Engine.Ui.Painting;

namespace Engine.Ui.Widgets;

/// <summary>The values that a slider runs through. The ends may come in any order, or be equal.</summary>
internal readonly record struct ValueRange(float From, float To, bool WholeNumbers)
{
    public float Clamp(float value) => Math.Clamp(WholeNumbers ? MathF.Round(value) : value, MathF.Min(From, To), MathF.Max(From, To));

    public float At(float share) => Clamp(Maths.Lerp(From, To, share));

    public float ShareOf(float value) => Maths.InverseLerp(From, To, value);
}

/// <summary>A value between two ends, set by pressing or dragging along a track.</summary>
public sealed class Slider : Control, IDragHandler
{
    private float _value;

    public float Min { get; set; }

    public float Max { get; set; } = 1f;

    public bool WholeNumbers { get; set; }

    public Axis Direction { get; set; }

    /// <summary>A real change raises <see cref="ValueChanged"/>, once the slider has woken.</summary>
    public float Value
    {
        get => Range.Clamp(_value);
        set
        {
            var former = Value;
            _value = value;
            if (IsAwake && Value != former)
            {
                ValueChanged.Invoke(Value);
            }
        }
    }

    /// <summary>Its fill amount follows the value.</summary>
    public Picture? Fill { get; set; }

    /// <summary>Moves along its parent, which is the track. Without one, the slider's own rectangle is.</summary>
    public UiRect? Handle { get; set; }

    public BoundEvent<float> ValueChanged { get; set; } = new();

    private ValueRange Range => new(Min, Max, WholeNumbers);

    public void SetQuietly(float value) => _value = value;

    public override void OnPointerDown(PointerEvent press)
    {
        base.OnPointerDown(press);
        OnDrag(press);
    }

    public bool TakesDrag(PointerEvent press) => IsInteractable;

    public void OnDrag(PointerEvent press)
    {
        if (IsInteractable)
        {
            var track = Handle.Alive()?.Parent.Alive() ?? Rect;
            var axis = (int)Direction;
            Value = Range.At(Maths.InverseLerp(track.Box.Min[axis], track.Box.Max[axis], track.PointFromScreen(press.Position)[axis]));
        }
    }

    protected internal override void OnLateFrame()
    {
        base.OnLateFrame();
        var share = Range.ShareOf(Value);
        Fill.Alive()?.FillAmount = share;
        if (Handle.Alive() is { } handle)
        {
            handle.AnchorMin = handle.AnchorMax = Direction == Axis.Horizontal ? new(share, 0.5f) : new(0.5f, share);
        }
    }
}
