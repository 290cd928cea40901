namespace Kestrum.CrossPromo;

/// <summary>Where a click on one promoted app leads, by store.</summary>
public sealed class CrossPromoClickTarget
{
    public CrossPromoAppStoreClickTarget? appStore;
    public CrossPromoWebTarget? web;
    public CrossPromoAndroidTarget? googlePlay;
    public CrossPromoAndroidTarget? amazonStore;
    public CrossPromoAndroidTarget? samsungStore;
}

public sealed class CrossPromoAppStoreClickTarget
{
    public string? url;
    public bool useDefaultPage;
    public string? appleId;
    public string? productPageId;
    public bool ignoreWhitelist;
}

public sealed class CrossPromoWebTarget
{
    public string? url;
    public bool ignoreWhitelist;
}

public sealed class CrossPromoAndroidTarget
{
    /// <summary>When set, it wins over opening the installed app, and over opening the store by <see cref="bundleId"/>.</summary>
    public string? url;

    public bool useDefaultPage;
    public string? bundleId;
    public string? utmSource;

    /// <summary>The ad is shown also to a player who has the app.</summary>
    public bool ignoreWhitelist;
}
