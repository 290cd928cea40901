namespace Game.Content.Environments;

public sealed class EnviromentManager : Component
{
}
