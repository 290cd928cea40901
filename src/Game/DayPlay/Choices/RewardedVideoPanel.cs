namespace Game.DayPlay.Choices;

public sealed class RewardedVideoPanel : Component
{
    public void CreateCurrencyResponseBtn(string requiredValueId, int requiredValue, int responseIndex, ResponseButton resBtn) { }

    public void CreateRvResponseBtn(int responseIndex, ResponseButton resBtn) { }
}
