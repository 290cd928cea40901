namespace Game.Minigames.Missions.Courier;

/// <summary>Lets code hear a button go down and come up. Its click is the button's own business.</summary>
public sealed class PressRelay : Component, IPressHandler
{
    public BoundEvent Pressed { get; } = new();

    public BoundEvent Released { get; } = new();

    public void OnPointerDown(PointerEvent press) => Pressed.Invoke();

    public void OnPointerUp(PointerEvent press) => Released.Invoke();
}
