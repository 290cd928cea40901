/*
 * Writes the text of a support mail: technical details between two rules, then a prompt for the
 * player. The settings dialog of SoundManager gets the id from AnalyticsId, passes it to Body and
 * hands the result to SendMailCrossPlatform. Body goes through ScriptRegistry.Current, so it
 * throws when the main scene is not loaded.
 */
using Game.Accounts;
using Game.DayPlay.Runner;
using Kestrum.Firebase;

namespace Game.Shell.Settings;

/// <summary>What a mail to support says before the player has typed anything.</summary>
internal static class SupportMail
{
    public const string Subject = "Marvane - SUPPORT";

    private const string Rule = "------------------------------------------";
    private const string NoId = "n/a";

    public static string Body(string version, string analyticsId)
    {
        // A missing LoginHandler matches neither pattern and so counts as not signed in.
        var isSignedIn = App.Current.FindController<LoginHandler>() is { isGoogleLogin: true } or { isAppleLogin: true };
        // An empty array adds nothing to the list below, so the whole line drops out when nobody
        // is signed in.
        string[] account = isSignedIn ? [$"Userid: {PlayFabAuthManager.Instance.PlayFabId}"] : [];
        string[] lines =
        [
            "Please do not change the information below:",
            Rule,
            $"Version: {version}",
            $"Rurav: {ScriptRegistry.Current.ruravSelection.selectedRurav}",
            Invariant($"Day: {LevelManager.Current.CurrentDay()}"),
            $"Device Language: {AppInfo.SystemLanguage.EnglishName}",
            $"Game Language: {Locales.Selected.Code}",
            $"Platform: {Environment.OSVersion.Platform}",
            $"Device: {AppInfo.DeviceModel}",
            $"OS: {AppInfo.OperatingSystem}",
            .. account,
            $"ID: {analyticsId}",
            Rule,
            "Describe your issue below:",
        ];
        // The last line break lets the player start typing on a new line.
        return string.Join('\n', lines) + '\n';
    }

    public static string AnalyticsId()
    {
        try
        {
            // A missing service, a null id and an empty one all end as NoId, and a failure does
            // too, so the mail can still be written.
            return Kestrum.Core.GetService<IFirebaseService>()?.AppInstanceId is { Length: > 0 } id ? id : NoId;
        }
        catch (Exception failure)
        {
            EngineLog.Warning("[Support] Firebase id not available: " + failure.Message);
            return NoId;
        }
    }
}
