/*
 * Reports sign-ins, sign-outs and account conflicts as bare Firebase events: the caller's text is
 * the event name, and no parameters go along. Day starts and registrations go to attribution
 * instead, partly through the two milestone classes.
 */
using Kestrum.Attribution;

namespace Game.Analytics;

// Sign-ins, and what attribution hears through the catalogue.
public sealed partial class GAAnalyticsController
{
    public void SocialLogin_firebaseEvent(string eventName) => LogBare(eventName, "Firebase social login " + eventName);

    public void SocialLogout_firebaseEvent(string eventName) => LogBare(eventName, "Firebase social logout " + eventName);

    public void SocialConflict_firebaseEvent(string eventName) => LogBare(eventName, "Firebase social conflict " + eventName);

    public void AppsFlyerEvent(int day) => MVNLevelEvents.FireLevelStart(day);

    public void AppsFlyerRegistrationEvent(string platform)
    {
        // Without the service nothing is sent, and the once-only registration milestone is not
        // used up either, so a later call can still report both.
        if (Kestrum.Core.GetService<IAttributionService>() is not { } attribution)
        {
            EngineLog.Warning("[AppsFlyer] No IAttributionService -- registration event not sent.");
            return;
        }

        var name = platform.ToLowerInvariant();
        attribution.SendEvent("registration", new() { ["platform"] = name });
        MvnUAEvents.OnRegistrationComplete(name);
        EngineLog.Info($"[AppsFlyer] registration sent (platform: {platform}).");
    }
}
