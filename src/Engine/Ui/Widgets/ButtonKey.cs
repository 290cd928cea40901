using Engine.Inputs;
using Engine.Ui.Interaction;

namespace Engine.Ui.Widgets;

/// <summary>Real keys that click the button beside it whenever a pointer could, unless a text is being edited.</summary>
public sealed class ButtonKey : UiComponent
{
    public Key[] Keys { get; set; } = [];

    internal bool IsInReach => Pointer.Reaches(Owner, Rect.ScreenRect.Centre, out _);

    internal void Press() => Owner.Require<Button>().Press();

    protected internal override void OnEnabled() => Session.State<KeyRouting>().ButtonKeys.Add(this);

    protected internal override void OnDisabled() => Session.State<KeyRouting>().ButtonKeys.Remove(this);
}
