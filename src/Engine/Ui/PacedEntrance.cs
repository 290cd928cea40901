namespace Engine.Ui;

/// <summary>
/// For a screen that fades or pops in. If the first drawing of what is on and under this object is slow, as it is while the driver compiles
/// shaders, the rest follows in the next frames, and the entrance keeps moving. What comes onto the screen later is drawn at once.
/// </summary>
public sealed class PacedEntrance : UiComponent
{
    protected internal override void OnEnabled() => Node.PacesFirstDraws = true;

    protected internal override void OnDisabled() => Node.PacesFirstDraws = false;
}
