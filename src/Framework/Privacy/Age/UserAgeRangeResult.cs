/*
 * Turns the status text of the platform's age check into an enum for the consent logic and into an
 * event name for analytics. Both work from the same constants but treat other text differently:
 * the result falls back to Declined, while analytics sends nothing.
 */
using Kestrum.Firebase;

namespace Kestrum.Privacy;

public enum UserAgeRangeStatus
{
    Granted = 0,
    Denied = 1,

    /// <summary>No strict answer, for whatever reason.</summary>
    Declined = 2,
}

/// <summary>Whether the player has the required age, as the platform says.</summary>
public readonly record struct UserAgeRangeResult(UserAgeRangeStatus Status)
{
    /// <summary>
    /// The match is exact, so "granted" in lower case, "Unknown" and null all become Declined. The
    /// regulation's treatment then decides what that means.
    /// </summary>
    public UserAgeRangeResult(string? status)
        : this(status switch
        {
            UserAgeRangeAnalytics.GrantedStatus => UserAgeRangeStatus.Granted,
            UserAgeRangeAnalytics.DeniedStatus => UserAgeRangeStatus.Denied,
            _ => UserAgeRangeStatus.Declined,
        })
    {
    }
}

public static class UserAgeRangeAnalytics
{
    public const string GrantedStatus = "Granted";
    public const string DeniedStatus = "Denied";
    public const string DeclinedStatus = "Declined";
    public const string UnknownStatus = "Unknown";

    /// <summary>Any other status than these four is not reported.</summary>
    public static void LogAgeComplianceResult(string? status, string? reason)
    {
        var name = status switch
        {
            GrantedStatus => "age_compliance_granted",
            DeniedStatus => "age_compliance_denied",
            DeclinedStatus => "age_compliance_declined",
            UnknownStatus => "age_compliance_unknown",
            _ => null,
        };

        if (name is not null)
        {
            // Without a Firebase service the event is dropped quietly. A missing reason is sent as
            // empty text.
            Core.GetService<IFirebaseService>()?.LogEvent(name, new Dictionary<string, object?> { ["reason"] = reason ?? "" });
        }
    }
}
