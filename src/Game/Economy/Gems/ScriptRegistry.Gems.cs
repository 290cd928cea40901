/*
 * Adds the gem store and side offer to the registry's references.
 */
using Game.Economy.Gems;

namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public required IAP_StoreManager iAP_StoreManager;
    public required SideRvs sideRvs;
}
