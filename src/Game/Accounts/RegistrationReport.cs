/*
 * Sends attribution the registration event for an account that an Apple login has just created.
 * The answer's id is checked against a list kept in the preferences, and a known or empty id ends
 * the call early. A new id joins the list first, and only then does the method decide whether an
 * event is due.
 */
using Game.Accounts.Sdks;
using Game.Analytics;
using Game.Shell;

namespace Game.Accounts;

/// <summary>Tells attribution of a new account, at most once for each account on this device.</summary>
internal static class RegistrationReport
{
    private const string ReportedRegistrationsKey = "AppsFlyer.ReportedRegistrations";
    private const char ReportedRegistrationsSeparator = '|';

    public static void ReportAppleRegistrationOnce(AccountAnswer login)
    {
        var id = login.PlayFabId;
        if (id is "")
        {
            EngineLog.Warning("[AppsFlyer] Apple login returned no PlayFabId -- registration event skipped.");
            return;
        }

        // Dropping empty entries makes an empty text an empty list, so the first id is stored
        // without a separator before it.
        var reported = Preferences.GetString(ReportedRegistrationsKey)
            .Split(ReportedRegistrationsSeparator, StringSplitOptions.RemoveEmptyEntries);
        if (reported.Contains(id))
        {
            EngineLog.Info($"[AppsFlyer] registration already reported for '{id}' -- not sending again.");
            return;
        }

        // Stored and flushed before the event goes out, so a crash in between cannot lead to a
        // second report. With "A|B" stored, id C makes it "A|B|C". Accounts that already existed
        // are listed too.
        Preferences.SetString(ReportedRegistrationsKey, string.Join(ReportedRegistrationsSeparator, reported.Append(id)));
        Preferences.Flush();
        if (!login.NewlyCreated)
        {
            EngineLog.Info($"[AppsFlyer] '{id}' already existed on PlayFab -- login, not a registration.");
        }
        else if (App.GetInstance()?.FindController<GAAnalyticsController>() is { } analytics)
        {
            analytics.AppsFlyerRegistrationEvent("android");
        }
        else
        {
            EngineLog.Warning("[AppsFlyer] No GAAnalyticsController -- registration event not sent.");
        }
    }
}
