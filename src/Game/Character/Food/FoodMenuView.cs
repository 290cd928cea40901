namespace Game.Character.Food;

/// <summary>The food menu's page, which is built when it is first opened.</summary>
public sealed class FoodMenuView : Component
{
    public required Button closeFoodPanelButton;
    public required ScrollView scrollView;

    /// <summary>One for each food.</summary>
    public List<UIButton_ConsumeFood> foodButtons = [];
}
