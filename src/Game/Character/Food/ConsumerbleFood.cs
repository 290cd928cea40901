namespace Game.Character.Food;

public sealed class ConsumerbleFood
{
    public Sprite? icon;
    public LocalisedText foodName = LocalisedText.Empty;

    /// <summary>Health a portion.</summary>
    public int foodValue;

    /// <summary>Portions at hand. They are not saved.</summary>
    public int foodCount;

    public int foodCost;

    public event Action<ConsumerbleFood>? onUpdated;

    public void RaiseUpdated() => onUpdated?.Invoke(this);
}
