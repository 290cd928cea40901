using Kestrum.Firebase;
using Kestrum.Privacy;

namespace Game.Analytics;

/// <summary>
/// Keeps the game-analytics SDK from submitting anything until the player has allowed analytics, and when they take it back.
/// </summary>
public static class AnalyticsConsentGate
{
    private static Source State => Session.State<Source>();

    /// <summary>Off until <see cref="Follow"/>; it changes nothing after that.</summary>
    public static void Begin()
    {
        if (State.ConsentSource is null)
        {
            GameAnalytics.SetEnabledEventSubmission(false);
        }
    }

    public static void Follow()
    {
        if (State.ConsentSource is not null)
        {
            return;
        }

        if (Kestrum.Core.GetService<IFirebaseService>() is not IConsentConsumer source)
        {
            EngineLog.Warning("[Consent] No Firebase consent consumer -- GameAnalytics submission left on.");
            GameAnalytics.SetEnabledEventSubmission(true);
            return;
        }

        State.ConsentSource = source;
        source.HasConsentChanged += _ => Apply();
        Apply();
    }

    public static void Apply()
    {
        var submits = State.ConsentSource is { HasAskedForConsent: true, HasConsent: true };
        GameAnalytics.SetEnabledEventSubmission(submits);
        EngineLog.Info($"[Consent] GameAnalytics event submission {(submits ? "on" : "off")}.");
    }

    private sealed class Source
    {
        public IConsentConsumer? ConsentSource { get; set; }
    }
}

/// <summary>Stands first in the boot scene: the SDK submits unless it is told not to.</summary>
public sealed class GameAnalyticsIntegration : Component
{
    protected override void OnWake() => AnalyticsConsentGate.Begin();
}
