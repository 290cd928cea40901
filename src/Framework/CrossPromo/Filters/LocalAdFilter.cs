/*
 * Tells whether a promoted app is absent from the phone by asking Android for its launch intent;
 * it keeps no state, so Initialize and Deinitialize have nothing to do.
 */
using Engine.Plugins;

namespace Kestrum.CrossPromo;

/// <summary>The installed-app check for callers outside the service. It is no <see cref="IAdFilter"/>, and lets failures through.</summary>
public sealed class LocalAdFilter
{
    public void Initialize()
    {
    }

    public void Deinitialize()
    {
    }

    public bool CanShowAd(AdFilterArgs args) => IsTargetAppNotInstalled(args);

    public string GetIosSchema(AdFilterArgs args) => "Vendralux" + args.numericId;

    public bool IsTargetAppNotInstalled(AdFilterArgs args) => !HasLaunchIntent(args.bundleId);

    public void AddToFilter(AdFilterArgs args) => throw new NotImplementedException("This filter keeps no list of its own.");

    /// <summary>
    /// Android gives no launch intent for a package that is absent or has nothing to launch, so
    /// both count as not installed. A null earlier in the chain also gives false.
    /// </summary>
    internal static bool HasLaunchIntent(string? bundleId) => PluginHost
        .GetStatic<PluginObject>("com.vantry.player.VantryPlayer", "currentActivity")
        ?.Call<PluginObject>("getPackageManager")
        ?.Call<PluginObject>("getLaunchIntentForPackage", bundleId) is not null;
}
