namespace Kestrum.Advertisements.AppOpen;

/// <summary>Ads at a launch and on a return to the game, with the rules that keep them from annoying.</summary>
[ServiceIdentifyingType]
public interface IAppOpenAdsService : ICoreService, ICoreServiceBase
{
    bool AdsDisabled { get; }

    bool AdsRemotelyDisabled { get; }

    bool IsAdReady { get; }

    IAppOpenAdsController? Controller { get; }

    /// <summary>For testers: forgets the first launch and the last ads.</summary>
    void ResetConditions();

    /// <summary>For this run only.</summary>
    void DisableAds(bool disable);

    void SetPlacement(string placement);

    void ShowAdIfConditionsAreMet();

    void LoadAdIfConditionsAreMet();
}
