using Game.Character.Screens;
using Game.Shell.Home;

namespace Game.Character.Food;

/// <summary>The food menu, where cash buys health.</summary>
public sealed partial class HungerHandler : Component
{
    public required SideScreen screen;
    public List<ConsumerbleFood> foods = [];

    /// <summary>On the home screen's button.</summary>
    public required SceneObject WarningMark;

    /// <summary>Scenes may keep a hunger value here. It has no effect on health or on the menu.</summary>
    public int currentHunger;

    public float maxHunger = 100f;
    public float criticalHungerThreshold = 30f;

    private FoodMenuView View => screen.View<FoodMenuView>();

    private List<UIButton_ConsumeFood> BuiltRows => screen.BuiltView<FoodMenuView>()?.foodButtons ?? [];

    /// <summary>Does nothing; documents may still call it.</summary>
    public void Initialize() { }

    /// <summary>Bound to the home screen's build.</summary>
    public void OfferFrom(int day)
    {
        if (day > LessonDay)
        {
            BehindScreen.Home.GetButton(HomeButtonId.Food)?.EnableButton();
        }

        WarningMarkShow();
    }

    public void OpenFoodMenu()
    {
        screen.Open();
        screen.CloseButton = View.closeFoodPanelButton;
        UpdateFoodButtons(View.foodButtons);
        View.closeFoodPanelButton.Interactable = !isFtuePlaying || !View.foodButtons[0].ShownButton.Interactable;
        BehindScreen.MakeRoom();
    }

    public void CloseFoodMenu()
    {
        if (screen.Close() || isFtuePlaying)
        {
            BehindScreen.GiveRoomBack();
            EndLesson();
            UpdateFoodButtons();
        }
    }

    public void UpdateFoodButtons() => UpdateFoodButtons(BuiltRows);

    public void WarningMarkShow() => WarningMark.SetActive(foods.Exists(UIButton_ConsumeFood.CanBuy));

    public void AddHunger(int amount)
    {
        currentHunger += amount;
        UpdateFoodButtons();
    }

    public void ResetHunger() => currentHunger = 0;

    public float GetCurrentHunger() => currentHunger;

    public float GetHungerPercentage() => currentHunger / maxHunger;

    public bool IsHungerPastTheshold() => currentHunger >= criticalHungerThreshold;

    protected override void OnEnabled() => UIButton_ConsumeFood.OnFoodConsumed += OnConsumeFood;

    protected override void OnDisabled() => UIButton_ConsumeFood.OnFoodConsumed -= OnConsumeFood;

    private void UpdateFoodButtons(List<UIButton_ConsumeFood> rows)
    {
        foreach (var (row, food) in rows.Zip(foods))
        {
            row.Initialize(food);
        }

        WarningMarkShow();
    }

    private void OnConsumeFood(ConsumerbleFood food)
    {
        // The cash that is left may no longer reach the other rows.
        UpdateFoodButtons();
        View.closeFoodPanelButton.Interactable = true;
        if (isFtuePlaying && !hasPlayedFTUE)
        {
            PointAtExit();
        }
    }
}
