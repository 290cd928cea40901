/*
 * Gives BaseEnviromentManager a concrete component type and adds no members.
 */
namespace Game.Content.Environments;

public sealed class ArmyEnviromentManager : BaseEnviromentManager
{
}
