namespace Game.DayPlay.Runner;

public sealed class LevelManager : Component
{
}
