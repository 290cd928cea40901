/*
 * Holds the banner's strip, which the ads manager switches on and off.
 */
namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public required SceneObject BannerAdsUi;
}
