using Engine.Storage;

namespace Kestrum.BusinessLogic;

/// <summary>The US dollars that this install has earned in one way. They only grow.</summary>
public sealed class LifetimeRevenue(string prefsKey)
{
    public double Revenue { get; private set; } = Parse(Preferences.GetString(prefsKey)) ?? 0;

    /// <summary>An amount that is negative or no number counts as nothing: stored, it would spoil the total for good.</summary>
    public void Increase(double amount)
    {
        if (double.IsFinite(amount) && amount > 0)
        {
            Revenue += amount;
            Preferences.SetString(prefsKey, Revenue.ToString(CultureInfo.InvariantCulture));
        }
    }

    internal static double? Parse(string? amount) =>
        double.TryParse(amount, NumberStyles.Any, CultureInfo.InvariantCulture, out var number) && double.IsFinite(number) ? number : null;
}
