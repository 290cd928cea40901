/*
 * Finds out whether the remote configuration switches the tester GUI on or off.
 * CheckIfRemoteDisabled fetches the remote values, waits for them up to a time limit and lets
 * Decide turn the text under FirebaseKey into a RemoteFlagState. _didCheck and _remoteValue keep a
 * final result, so later calls return it without a fetch.
 */
using Kestrum.Firebase;
using Kestrum.Utility;

namespace Kestrum.TesterGui;

public enum RemoteFlagState
{
    /// <summary>
    /// Comes first and so is the value of _remoteValue until Decide reads a valid one.
    /// </summary>
    Unspecified,
    Enabled,
    Disabled,
}

/// <summary>Reads the remote switch. It decides once a run; only after a time-out or a missing key does it ask again.</summary>
public sealed class FirebaseRemoteEnableCheck
{
    public const string FirebaseKey = "testergui_enabled";
    public const int FirebaseTimeoutMs = 3500;

    private const string PreLog = "[TesterGUI:FirebaseRemoteEnableCheck]";

    private bool _didCheck;
    private RemoteFlagState _remoteValue;

    public async Task<RemoteFlagState> CheckIfRemoteDisabled()
    {
        if (_didCheck)
        {
            return _remoteValue;
        }

        var time = new TimeTracker();
        if (Core.GetService<IFirebaseRemoteConfigService>() is not { } service)
        {
            Log.InfoFormat("{0} Aborting check for '{1}' no Firebase Service was found", PreLog, FirebaseKey);
            // This is final as well: a service that appears later isn't asked, and the answer
            // stays Unspecified.
            _didCheck = true;
            return _remoteValue;
        }

        var fetch = service.FetchRemoteConfigAsync();
        // 3500 / 1000.0 is 3.5 seconds; dividing by the integer 1000 would cut it to 3.
        var deadline = GameClock.RealNow + (FirebaseTimeoutMs / 1000.0);
        await Frames.Until(() => fetch.IsCompleted || GameClock.HasReached(ClockKind.Real, deadline));
        // On a time-out the fetch isn't cancelled, only no longer waited for; the next check
        // starts another.
        if (!fetch.IsCompleted)
        {
            Log.InfoFormat(
                "{0} Timeout fetching remote configuration : '{1}' in fetched remote config (after {2}).", PreLog, FirebaseKey, time);
        }
        else if ((await fetch)?.GetValueOrDefault(FirebaseKey) is not { } text)
        {
            // Also reached when the fetch failed and returned null.
            Log.InfoFormat("{0} Failed to find key : '{1}' in fetched remote config (after {2}).", PreLog, FirebaseKey, time);
        }
        else if (Decide(text, time))
        {
            return _remoteValue;
        }

        Log.InfoFormat("{0} Returning Unspecified - key not present, failed to parse, or timeout happened (after {1}).", PreLog, time);
        return RemoteFlagState.Unspecified;
    }

    private bool Decide(string text, TimeTracker time)
    {
        // Set before parsing, so text that is no bool settles the matter too: "1" gives
        // Unspecified now and on later calls. "True" and "false" parse in any case.
        _didCheck = true;
        if (!bool.TryParse(text, out var isEnabled))
        {
            Log.InfoFormat("{0} Failed parsing {1} to bool (after {2}).", PreLog, text, time);
            return false;
        }

        Log.InfoFormat(
            "{0} Found key responsible for disabling Tester GUI : '{1}' value =  {2} (after {3}).", PreLog, FirebaseKey, isEnabled, time);
        _remoteValue = isEnabled ? RemoteFlagState.Enabled : RemoteFlagState.Disabled;
        return true;
    }
}
