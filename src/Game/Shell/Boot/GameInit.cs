namespace Game.Shell.Boot;

public sealed class GameInit : Component
{
    public bool isBannerShow;

    public static GameInit? instance => Singleton.Of<GameInit>();
}
