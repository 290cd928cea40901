using Game.Base.Saves;
using Game.Character.Screens;
using Game.DayPlay.Stats;

namespace Game.Character.Businesses;

/// <summary>
/// Cash that moves for something that is saved at once, such as a business. A day that is killed or replayed returns to the cash of its
/// start, so during a day that amount moves too: the price stays paid, and what the day has earned so far is not banked with it.
/// </summary>
internal static class LastingCash
{
    public static int Balance => Counters.Of(StatId.Cash).currentValue;

    public static int Whole(double amount) => (int)MathF.Round((float)amount, MidpointRounding.ToEven);

    public static void Change(int amount)
    {
        var cash = Counters.Of(StatId.Cash);
        var saved = RuravPlayerPrefs.GetInt(StatId.Cash, cash.currentValue);
        cash.UpdateUIElement(amount);
        if (BehindScreen.IsHome)
        {
            cash.SaveData();
        }
        else
        {
            RuravPlayerPrefs.SetInt(StatId.Cash, (int)Math.Clamp((long)saved + amount, 0, int.MaxValue));
        }

        PlayerPrefsTracked.Save();
    }
}
