using Kestrum.Privacy;

namespace Kestrum.CrossPromo.WaterfallSource;

// When the server may be asked, and with which identifier. Every change of the consent asks it again.
public sealed partial class CrossPromoWaterfallSource
{
    private string _advertisingId = CrossPromoService.NoAdvertisingId;

    /// <summary>None before the first.</summary>
    private ConsentStatus? _lastConsentStatus;

    private bool _shouldDeferNonOfflineQueueRequests = true;

    /// <summary>The device is asked once a launch, so a withdrawal in the game's settings shows only among the legal consents.</summary>
    private static ConsentStatus StatusOf(IConsentService consents) =>
        consents.GetConsentStatus(ConsentServiceIds.PersonalisedAds) == ConsentStatus.Denied
            ? ConsentStatus.Denied
            : consents.StatusOf(ConsentType.AdvertisingIdentifier);

    private void FollowConsent()
    {
        _lastConsentStatus = null;
        if (Core.GetService<IConsentService>() is not { } consents || Core.GetService<IAdvertisingIdService>() is null)
        {
            Log.WarningFormat(
                "{0} Consent Service implementation is not available in project. App might be liable for using IDFA w/o consent.",
                LogPreamble);
            _shouldDeferNonOfflineQueueRequests = false;
            FetchIdentifierAsync().Forget();
            return;
        }

        ProcessConsentStatus(StatusOf(consents));
        consents.ConsentChanged += type =>
        {
            if (type is ConsentType.AdvertisingIdentifier or ConsentType.Legal)
            {
                ProcessConsentStatus(StatusOf(consents));
            }
        };
    }

    private void ProcessConsentStatus(ConsentStatus status)
    {
        if (status == _lastConsentStatus)
        {
            Log.InfoFormat("{0} consent status not actually changed", LogPreamble);
            return;
        }

        _lastConsentStatus = status;
        _shouldDeferNonOfflineQueueRequests = status == ConsentStatus.Unknown;
        Log.InfoFormat("{0} Processing consent status change, new status is {1}.", LogPreamble, status);
        if (status == ConsentStatus.Granted)
        {
            FetchIdentifierAsync().Forget();
            return;
        }

        _advertisingId = CrossPromoService.NoAdvertisingId;
        Core.GetService<CrossPromoService>()?.ForgetAdvertisingId();
        if (status == ConsentStatus.Unknown)
        {
            Log.InfoFormat("{0} Ads will not be initialized yet. Waiting for advertising identifier consent resolution...", LogPreamble);
            return;
        }

        if (status == ConsentStatus.Unavailable)
        {
            Log.WarningFormat(
                "{0} Advertising identifier consent is unavailable. Ads will be initialized without advertising identifier.", LogPreamble);
        }

        QueryServiceForAds();
    }

    private async Task FetchIdentifierAsync()
    {
        try
        {
            if (Core.GetService<CrossPromoService>() is { } service)
            {
                _advertisingId = await service.GetAdvertisingId();
            }

            QueryServiceForAds();
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.ErrorFormat("{0} Error fetching Advertising Identifier. {1}.", LogPreamble, failure);
        }
    }

    private void QueryServiceForAds()
    {
        Log.InfoFormat("{0} Querying service for ads ", LogPreamble);
        if (string.IsNullOrEmpty(_appId))
        {
            Log.WarningFormat("{0} App Id is not set . Won't query service for ads.", LogPreamble);
            return;
        }

        HashSet<string> names = [.. _pendingQueues];
        _pendingQueues.Clear();
        if (_configNode is not null && !AreAllAdUnitsDisabled)
        {
            names.Add(CrossPromoConfigNode.DefaultQueueName);
        }

        foreach (var name in names)
        {
            RequestQueueWhenAllowed(name, cache: false);
        }

        if (_configNode is { queryForMoreGames: true })
        {
            _moreGamesWaterfallSource?.QueryForMoreGames(_appId, _advertisingId, idfv: null);
        }
    }

    /// <summary>Parks the name while the consent is open. A parked name stays so until the identifier is known.</summary>
    private bool IsHeldBack(string queueName)
    {
        if (_shouldDeferNonOfflineQueueRequests && _pendingQueues.Add(queueName))
        {
            Log.InfoFormat("{0} Deferring queue {1} request until advertising identifier consent is resolved.", LogPreamble, queueName);
        }

        return _pendingQueues.Contains(queueName);
    }
}
