namespace Game.DayPlay.Chat;

public sealed class SaveGameManager : Component
{
    public static SaveGameManager? instance => Singleton.Of<SaveGameManager>();

    public void SaveVariables() { }

    public void LoadVariableData() { }
}
