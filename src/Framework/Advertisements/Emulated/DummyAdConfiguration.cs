using Engine.Numerics;

namespace Kestrum.Advertisements.Dummy;

public enum EmulatedProviderType
{
    Mediation = 0,
    CrossPromotion = 1,
    OpenRtb = 2,
}

/// <summary>How one emulated provider behaves. Times are real seconds.</summary>
public class DummyAdConfiguration
{
    public const float failIfNoAdsAfter = 0.5f;

    public string? adUnitHeader = "AdUnit not entered";

    /// <summary>Whether a prepare succeeds.</summary>
    public bool hasAds = true;

    public float prepareTimeSeconds = 2f;
    public double expectedRevenue;
    public bool prepareAutomaticallyDuringImpression;
    public float delayForPrepareDuringShow = 0.2f;
    public bool showSuccessfully = true;
    public float showDelay = 0.2f;
    public float duration = 3f;
    public float closeButtonAfterSeconds;

    /// <summary>Counted from the end of <see cref="duration"/>. With 0 or less the view stays until it is closed.</summary>
    public float autoCloseAfterSeconds = 1f;

    /// <summary>"[]" stands for none.</summary>
    public string? contentString = "[]";

    public DummyAdColour backgroundColor = new(0.6f, 0f, 0f);

    public bool prepareAutomaticallyOnShow => prepareAutomaticallyDuringImpression;
}

public sealed class AdvertisementsDummyAdConfiguration : DummyAdConfiguration;

/// <summary>A colour as the configuration spells it.</summary>
public sealed class DummyAdColour(float red, float green, float blue, float alpha = 1f)
{
    public float r = red;
    public float g = green;
    public float b = blue;
    public float a = alpha;

    public DummyAdColour() : this(0f, 0f, 0f)
    {
    }

    public Colour Times(float factor) => new(r * factor, g * factor, b * factor, a * factor);
}

public class AdUnitConfigCollection
{
    public DummyAdConfiguration? crossPromo;
    public DummyAdConfiguration? mediation;
}

public sealed class AdUnitConfigCollectionWithOpenRtb : AdUnitConfigCollection
{
    public DummyAdConfiguration? openRtb;
}
