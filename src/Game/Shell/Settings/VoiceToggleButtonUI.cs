namespace Game.Shell.Settings;

public sealed class VoiceToggleButtonUI : Component
{
}
