namespace Game.DayPlay.Stats;

public sealed class VariableUIElement : Component
{
    public int currentValue;
}
