/*
 * Names the food panels' ids; HungerHandler's lesson points first at the food, then at the exit.
 */
using Game.Base.Panels;

namespace Game.Character.Food;

[PanelIds]
public static class FoodPanels
{
    public const string Food = "Food";
    public const string FoodExitPointer = "foodAnimatedPointer_exitFoods";
    public const string FoodPointer = "foodAnimatedPointer";
    public const string FoodSelect = "foodSelect";
}
