using Engine.Ui.Interaction;

namespace Engine.Ui.Widgets;

/// <summary>A switch, a check box, or one of a row of tabs.</summary>
public sealed class Toggle : Control, IClickHandler
{
    private const float SwitchSeconds = 0.16f;

    private bool _isOn;
    private float? _shown;

    /// <summary>A real change raises <see cref="ValueChanged"/>, once the toggle has woken.</summary>
    public bool IsOn { get => _isOn; set => Set(value, notify: IsAwake); }

    /// <summary>Of the exclusive toggles under one parent, only one is on, and a click can't switch it off.</summary>
    public bool Exclusive { get; set; }

    /// <summary>Slides from the left end of its parent to the right.</summary>
    public UiRect? Knob { get; set; }

    public List<OpacityGroup> WhenOn { get; set; } = [];

    public List<OpacityGroup> WhenOff { get; set; } = [];

    public BoundEvent<bool> ValueChanged { get; set; } = new();

    public void SetQuietly(bool isOn) => Set(isOn, notify: false);

    public void OnPointerClick(PointerEvent press)
    {
        if (IsInteractable)
        {
            IsOn = Exclusive || !IsOn;
            ReportUse();
        }
    }

    protected internal override void OnLateFrame()
    {
        base.OnLateFrame();
        var goal = _isOn ? 1f : 0f;
        if (_shown == goal)
        {
            return;
        }

        _shown = _shown is { } shown ? Maths.MoveTowards(shown, goal, GameClock.RealDelta / SwitchSeconds) : goal;
        var eased = Maths.SmoothStep(_shown.Value);
        foreach (var group in WhenOn)
        {
            group.Opacity = eased;
        }

        foreach (var group in WhenOff)
        {
            group.Opacity = 1f - eased;
        }

        if (Knob.Alive() is { } knob)
        {
            knob.AnchorMin = knob.AnchorMax = knob.Pivot = new Vector2(eased, 0.5f);
        }
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        _shown = null;
    }

    private void Set(bool isOn, bool notify)
    {
        if (_isOn == isOn)
        {
            return;
        }

        _isOn = isOn;
        if (isOn && Exclusive && Placement.Parent is { } parent)
        {
            foreach (var sibling in parent.ChildList.ToArray())
            {
                if (sibling != Placement && sibling.Owner.Get<Toggle>() is { Exclusive: true } other)
                {
                    other.Set(false, notify);
                }
            }
        }

        if (notify)
        {
            ValueChanged.Invoke(isOn);
        }
    }
}
