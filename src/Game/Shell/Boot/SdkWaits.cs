using Game.Analytics;
using Kestrum.Privacy;

namespace Game.Shell.Boot;

/// <summary>The boot's waits for consent and analytics. Neither can fail the boot: at its limit each logs and lets it go on.</summary>
internal static class SdkWaits
{
    /// <summary>Real seconds.</summary>
    public const float Limit = 3f;

    private const float ReAskLimit = 60f;
    private const ConsentType Needed = ConsentType.Legal | ConsentType.AdvertisingIdentifier;

    /// <summary>A device that was offline at the start may have missed the automatic question, so it is asked here.</summary>
    public static async Task WaitForAutomaticConsentAsync(float timeoutSeconds, bool offlineAtBoot, IConsentService? consent)
    {
        if (consent is null)
        {
            EngineLog.Warning("[SDK flow] No IConsentService -- skipping consent wait.");
        }
        else if (await UntilOrLimit(() => consent.DidAskForConsent(Needed), timeoutSeconds))
        {
            EngineLog.Info("[SDK flow] Consent flow finished.");
        }
        else if (offlineAtBoot)
        {
            EngineLog.Warning(Invariant($"[SDK flow] Consent not asked within {timeoutSeconds}s -- asking now that the device is online."));
            await AskAgainAsync(consent);
        }
        else
        {
            // A new player reads for longer than that.
            EngineLog.Routine(LogKind.Warning, Invariant($"[SDK flow] Consent not finished within {timeoutSeconds}s -- continuing anyway."));
        }
    }

    public static async Task EnsureGameAnalyticsReadyAsync(float timeoutSeconds)
    {
        if (!GameAnalyticsSdk.InitializationCalled)
        {
            EngineLog.Warning("[SDK flow] GameAnalytics was not initialized by the scene -- initializing it here.");
            GameAnalyticsController.Setup();
        }

        if (await UntilOrLimit(() => GameAnalyticsSdk.InitializationCalled, timeoutSeconds))
        {
            EngineLog.Info("[SDK flow] GameAnalytics initialized.");
        }
        else
        {
            EngineLog.Warning(Invariant($"[SDK flow] GameAnalytics not initialized within {timeoutSeconds}s -- continuing anyway."));
        }
    }

    /// <summary>Whether the condition came to hold within the real seconds.</summary>
    public static async Task<bool> UntilOrLimit(Func<bool> condition, float seconds, CancellationToken token = default)
    {
        var end = GameClock.RealNow + seconds;
        await Frames.Until(() => condition() || GameClock.HasReached(ClockKind.Real, end), token);
        return condition();
    }

    private static async Task AskAgainAsync(IConsentService consent)
    {
        try
        {
            var asking = consent.AskForConsentAsync(Needed);
            asking.Forget();
            var finished = await UntilOrLimit(() => asking.IsCompleted, ReAskLimit);
            EngineLog.Info($"[SDK flow] Consent re-ask {(finished ? "finished" : "still open -- continuing")}.");
        }
        catch (Exception failure)
        {
            EngineLog.Warning("[SDK flow] Consent re-ask failed: " + failure.Message);
        }
    }
}
