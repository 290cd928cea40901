namespace Game.DayPlay.Chat;

public sealed class TextGameUIController : Component
{
}
