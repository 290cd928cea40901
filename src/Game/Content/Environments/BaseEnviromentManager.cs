/*
 * Serves as a common component base type without behaviour of its own.
 */
namespace Game.Content.Environments;

public abstract class BaseEnviromentManager : Component
{
}
