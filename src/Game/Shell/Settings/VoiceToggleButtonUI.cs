namespace Game.Shell.Settings;

public sealed class VoiceToggleButtonUI : Component
{
    public void Show() { }

    public void Hide() { }
}
