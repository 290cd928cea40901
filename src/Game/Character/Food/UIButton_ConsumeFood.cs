/*
 * Shows one food, sells a portion of it and serves it. HungerHandler hands each row its food
 * through Initialize, and the row redraws whenever that food raises onUpdated. BuyFood pays, adds
 * a portion and runs straight into ConsumeFood, which raises health and then tells the listeners
 * of OnFoodConsumed. HungerHandler listens there and initialises the built rows again, because
 * cash is shared between them.
 */
using Engine.Particles;
using Game.Analytics;
using Game.Base.Panels;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Character.Screens;
using Game.DayPlay.Stats;
using Game.Shell;

namespace Game.Character.Food;

/// <summary>One row of the food menu: it sells a portion, or serves one that is at hand.</summary>
public sealed class UIButton_ConsumeFood : Component
{
    public required Picture icon;
    public required Label foodNameText;
    public required Label foodValueText;
    public required ParticleEmitter particles;
    public required Button buttonConsume;
    public required Button buttonBuy;
    public required Label buttonTextBuy;
    public required LocalisedText buyText;

    /// <summary>After a meal the next one is for sale under the finger, and must not be bought by the same double click.</summary>
    public required TapGuard guard;

    /// <summary>
    /// Starts as an empty food, so that unsubscribing works even on a row that was never
    /// initialised.
    /// </summary>
    private ConsumerbleFood food = new();
    private bool particlesInitialized;

    public static event Action<ConsumerbleFood>? OnFoodConsumed
    {
        add => Session.State<Listeners>().Consumed += value;
        remove => Session.State<Listeners>().Consumed -= value;
    }

    /// <summary>Whichever of the two shows.</summary>
    public Button ShownButton => buttonConsume.Owner.ActiveSelf ? buttonConsume : buttonBuy;

    private static VariableUIElement Cash => Counters.Of(StatId.Cash);

    /// <summary>
    /// A portion at hand rules out buying, whatever the cash. With none at hand, a cost of 50 is
    /// met by exactly 50 but not by 49. HungerHandler runs the same test over its foods for the
    /// warning mark.
    /// </summary>
    public static bool CanBuy(ConsumerbleFood food) => food.foodCount < 1 && Cash.currentValue >= food.foodCost;

    public void Initialize(ConsumerbleFood shown)
    {
        Owner.SetActive(true);
        // Rows are initialised again after each meal, often with the same food. Without this
        // removal the handlers would pile up, and a row given another food would still redraw for
        // the old one.
        food.onUpdated -= UpdateUIElement;
        food = shown;
        food.onUpdated += UpdateUIElement;
        UpdateUIElement(food);
    }

    public void UpdateUIElement(ConsumerbleFood shown)
    {
        var isAtHand = shown.foodCount > 0;
        icon.Sprite = shown.icon;
        foodNameText.Text = shown.foodName.Get();
        foodValueText.Text = Invariant($"{shown.foodValue}%");
        buttonConsume.Owner.SetActive(isAtHand);
        buttonConsume.Interactable = isAtHand;
        buttonBuy.Owner.SetActive(!isAtHand);
        buttonBuy.Interactable = CanBuy(shown);
        buttonTextBuy.Text = $"<color={(CanBuy(shown) ? "white" : "red")}>{buyText.Get(shown.foodCost)}</color>";
    }

    public void SetInteractable(bool value) => buttonBuy.Interactable = buttonConsume.Interactable = value;

    /// <summary>The portion is eaten at once.</summary>
    public void BuyFood()
    {
        if (Cash.currentValue >= food.foodCost)
        {
            Cash.UpdateUIElementDirect(Cash.currentValue - food.foodCost);
            // ConsumeFood turns away a count below 1, so the portion has to be added first. A
            // purchase takes the count from 0 to 1 and back to 0.
            food.foodCount++;
            food.RaiseUpdated();
            ConsumeFood();
        }
    }

    public void ConsumeFood()
    {
        if (food.foodCount < 1)
        {
            return;
        }

        food.foodCount--;
        UpdateUIElement(food);
        var health = Counters.Of(StatId.Hp);
        health.UpdateUIElementDirect(health.currentValue + food.foodValue);

        // During a day the saved values are those of its start, to which a replay returns.
        if (BehindScreen.IsHome)
        {
            health.SaveData();
            Cash.SaveData();
            PlayerPrefsTracked.Save();
        }

        // The particles are tied to the health counter at the first meal only; later meals just
        // play them again.
        if (!particlesInitialized)
        {
            particlesInitialized = true;
            health.UIParticleAttractor.Attract(particles, ClockKind.Real);
        }

        guard.Cover();
        particles.Play();
        SoundManager.Instance?.PlaySFX("eat");
        ScriptRegistry.Panel(FoodPanels.FoodPointer).Hide();
        AnalyticsEvents.instance.RuravUniqueEvent("food_Consumed_" + food.foodName.Key);
        // Comes last, so listeners already find the new cash, health and portion count.
        Session.State<Listeners>().Consumed?.Invoke(food);
    }

    protected override void OnDestroyed() => food.onUpdated -= UpdateUIElement;

    private sealed class Listeners
    {
        public Action<ConsumerbleFood>? Consumed;
    }
}
