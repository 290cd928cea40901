namespace Kestrum.Privacy;

/// <summary>The consent platform's names for what the player can allow. They are compared as exact text.</summary>
public static class ConsentServiceIds
{
    /// <summary>Crash reports too.</summary>
    public const string Analytics = "15yJaozjW01O-E";

    public const string PersonalisedAds = "UrlRoM-tffaqHz";

    public const string SocialNetwork = "woy6ZSD_k";

    /// <summary>Both ad SDKs.</summary>
    public const string AdMediation = "mNsmSBnU4";

    public const string AudienceNetwork = "ts8Kftcz3mkI_e";
}
