namespace Game.DayPlay.Hooks;

public sealed class SceneEvents_SO : DataAsset
{
    public static void ChargeDiamondsForSceneEvent(int amount, string source) { }
}
