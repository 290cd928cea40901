using Game.Shell;

namespace Game.Character.Food;

/// <summary>Makes its button bring up the food lesson's dock, for a player who has read the line sooner.</summary>
[Needs(typeof(Button))]
public sealed class UIButton_OpenFoodSelect : Component
{
    public void OpenFoodSelect() => ScriptRegistry.Panel(FoodPanels.FoodSelect).Show();

    protected override void OnFirstFrame() => Owner.Require<Button>().Click.Add(OpenFoodSelect);
}
