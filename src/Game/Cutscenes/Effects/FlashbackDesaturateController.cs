namespace Game.Cutscenes.Effects;

/// <summary>Drains the colour from the 3D picture while it is on. Of several, the last in a frame counts.</summary>
public sealed class FlashbackDesaturateController : Component
{
    /// <summary>0 full colour, 1 black and white.</summary>
    public float amount;

    protected override void OnEnabled() => OnLateFrame();

    protected override void OnLateFrame() => ShaderGlobals.Set(ShaderNames.Flashback, Maths.Clamp01(amount));

    protected override void OnDisabled() => ShaderGlobals.Set(ShaderNames.Flashback, 0f);
}
