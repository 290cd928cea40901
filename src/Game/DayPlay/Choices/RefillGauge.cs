using Game.DayPlay.Stats;

namespace Game.DayPlay.Choices;

/// <summary>The refill panel's picture of the gap: the stat, what the player has of it, and what the answer costs.</summary>
public sealed class RefillGauge : Component
{
    public required Picture icon;
    public required Label owned;
    public required Picture bar;
    public required Label price;

    public void Show(VariableUIElement counter, int needed)
    {
        icon.Sprite = counter.Icon;
        owned.Text = Invariant($"{counter.currentValue}");
        price.Text = Invariant($"{needed}");
        bar.FillAmount = (float)counter.currentValue / Math.Max(1, needed);
    }

    public void Fill()
    {
        owned.Text = price.Text;
        bar.TweenFill(1f, 0.15f).Clock(ClockKind.Real);
    }
}
