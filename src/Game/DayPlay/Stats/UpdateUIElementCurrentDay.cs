namespace Game.DayPlay.Stats;

/// <summary>Marks the object that holds the day's label.</summary>
public sealed class UpdateUIElementCurrentDay : Component
{
    public required Label dayText;
}
