namespace Game.DayPlay.Choices;

public sealed class RewardedVideoPanel : Component
{
}
