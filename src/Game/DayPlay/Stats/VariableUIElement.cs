namespace Game.DayPlay.Stats;

public sealed class VariableUIElement : Component
{
    public string id = "";
    public int currentValue;

    public int GetCurrentValue() => currentValue;

    public void Show() { }

    public void Hide() { }

    public void SaveData() { }

    public void LoadData() { }
}
