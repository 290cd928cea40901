namespace Game.Shell.Home;

public sealed class InitializationManager : Component
{

    public PlayerActorImages_SO? playerActorImages_SO { get; private set; }
}
