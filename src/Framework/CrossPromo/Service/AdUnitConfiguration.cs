/*
 * Holds the settings of each kind of ad unit, with a type of its own for each so that
 * CrossPromoConfigNode can keep them as separate fields. The service reads the default placement
 * from here when a caller names none.
 */
namespace Kestrum.CrossPromo;

public abstract class AdUnitConfiguration
{
    public string? defaultPlacementIdentifier = CrossPromoConfigNode.DefaultQueueName;

    /// <summary>How many ads of a queue get their files as soon as it arrives.</summary>
    public int adsDownloadedInAdvance = 1;
}

public sealed class BannerAdUnitConfiguration : AdUnitConfiguration;

public sealed class InterstitialConfiguration : AdUnitConfiguration;

public sealed class RewardedConfiguration : AdUnitConfiguration;

public sealed class MoreGamesConfiguration : AdUnitConfiguration;

public sealed class InteractiveIconsConfiguration : AdUnitConfiguration;

public enum EmbeddedSquareBehaviourOnClick
{
    DoNothing = 0,
    ShowNextVideo = 1,
    Hide = 2,
}

public sealed class EmbeddedSquareAdUnitConfiguration : AdUnitConfiguration
{
    public EmbeddedSquareBehaviourOnClick behaviourOnClick = EmbeddedSquareBehaviourOnClick.ShowNextVideo;

    /// <summary>In seconds.</summary>
    public float nextVideoDelay = 0.5f;

    /// <summary>
    /// The field is inherited, so the base class first sets it to 1 and this constructor then
    /// replaces that with 2.
    /// </summary>
    public EmbeddedSquareAdUnitConfiguration() => adsDownloadedInAdvance = 2;
}
