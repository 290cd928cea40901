namespace Game.DayPlay.Chat;

public sealed class DialogueContinueRelay : Component
{
    public static void SendFromTimeline() => Dialogue.Continue();
}
