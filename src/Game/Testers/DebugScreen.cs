using Game.Base.Back;

namespace Game.Testers;

/// <summary>The debug menu's sheet, which is open while its object is active. The back key closes it.</summary>
public sealed class DebugScreen : Component
{
    public void Close() => Owner.SetActive(false);

    protected override void OnEnabled() => BackButtonManager.Instance?.Register(Close);

    protected override void OnDisabled() => BackButtonManager.Instance?.UnRegister(Close);
}
