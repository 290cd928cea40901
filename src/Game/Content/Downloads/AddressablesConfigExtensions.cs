namespace Game.Content.Downloads;

public static class AddressablesConfigExtensions
{
    /// <summary>The first bundle whose range holds the day; none past a story's end.</summary>
    public static AddressableBundleData? GetBundleForLevel(this AddressablesConfig config, int level) =>
        config.addressableBundles?.Find(bundle => bundle.minLevel <= level && level <= bundle.maxLevel);
}
