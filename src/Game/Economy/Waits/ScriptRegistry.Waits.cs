/*
 * Adds the wait's manager to the registry that ScriptRegistry.Current gives.
 */
using Game.Economy.Waits;

namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public required PremiumScreenManager premiumScreenManager;
}
