namespace Game.Base.Back;

/// <summary>For a page that is switched on and off: while it is on, the back key raises <see cref="Pressed"/>.</summary>
public sealed class BackKeyAction : Component
{
    public BoundEvent Pressed = new();

    protected override void OnEnabled() => BackButtonManager.Instance?.Register(Pressed.Invoke);

    protected override void OnDisabled() => BackButtonManager.Instance?.UnRegister(Pressed.Invoke);
}
