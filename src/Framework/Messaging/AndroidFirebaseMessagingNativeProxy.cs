/*
 * Turns calls from the messaging plug-in into .NET events for the token, the initialisation and
 * received messages. A message arrives either as JSON in RemoteMessageReceived or as the extras of
 * the starting intent in ReportOpenedMessage. Both paths filter the entries through OwnEntries and
 * raise MessageReceived. Handled message ids live in session state, so one opened message isn't
 * reported twice.
 */
using Engine.Plugins;
using Kestrum.Serialization.Json;

namespace Kestrum.Firebase;

/// <summary>What the messaging plug-in calls back, on its own thread. Of a message only the publisher's keys are passed on.</summary>
public sealed class AndroidFirebaseMessagingNativeProxy
{
    public const string IntentExtrasMessageID = "google.message_id";

    private const string Name = nameof(AndroidFirebaseMessagingNativeProxy);
    private const string OwnKeys = "ostrel.";

    /// <summary>
    /// The argument is null if the JSON couldn't be read, and empty if the message has none of the
    /// publisher's keys, so subscribers must cope with both.
    /// </summary>
    public event Action<Dictionary<string, string>?>? MessageReceived;

    public event Action<string>? TokenReceived;

    public event Action? InitializationSucceeded;

    public event Action? InitializationFailed;

    public void InitializeSucceeded()
    {
        Log.InfoFormat("{0} {1}.", Name, nameof(InitializeSucceeded));
        InitializationSucceeded?.Invoke();
    }

    public void TokenFetchSucceeded([Secret] string token)
    {
        // Logs the method's name only, to keep the token out of the log.
        Log.InfoFormat("{0} {1}.", Name, nameof(TokenFetchSucceeded));
        TokenReceived?.Invoke(token);
    }

    public void TokenFetchFailed(string? message)
    {
        Log.WarningFormat("{0} {1} '{2}'.", Name, nameof(TokenFetchFailed), message);
        // Without a token no messaging is possible for subscribers, so this counts as a failed
        // initialisation.
        InitializationFailed?.Invoke();
    }

    public void RemoteMessageReceived(string? json)
    {
        Log.InfoFormat("{0} {1}.", Name, nameof(RemoteMessageReceived));
        Log.InfoFormat("Message JSON:\n{0}", json);
        var data = ReadData(json);
        MessageReceived?.Invoke(data);
    }

    /// <param name="extras">Those of the intent that started the game.</param>
    internal void ReportOpenedMessage(IReadOnlyDictionary<string, string?>? extras)
    {
        if (extras is null)
        {
            Log.Info("Intent extras null");
            return;
        }

        Log.InfoFormat("Intent extras size: {0}", extras.Count);
        // Runs before the id is checked because it also logs the extras, which is wanted for
        // starts without a message too.
        var data = OwnEntries(extras, "Intent extras {0} = {1}");
        // A missing, null or empty id means that the game wasn't started from a message.
        if (extras.GetValueOrDefault(IntentExtrasMessageID) is not { Length: > 0 } id)
        {
            return;
        }

        Log.Info("Intent extras contain message, storing data");
        // Add returns false for a known id: the first look at an intent with id "m1" raises the
        // event, a second look after a service restart doesn't.
        if (Session.State<Handled>().MessageIds.Add(id))
        {
            Log.Info("Intent extras contain new message, sending event");
            MessageReceived?.Invoke(data);
        }
    }

    private static Dictionary<string, string>? ReadData(string? json)
    {
        try
        {
            var data =
                Json.GetPropertyTreeFromJson(json).GetPropertyTree("data") ?? throw new InvalidJsonFormatException("It has no data.");
            // The lazy Select is consumed inside OwnEntries, so failures while reading entries
            // still fall under this try.
            return OwnEntries(
                data.Properties.Select(entry => KeyValuePair.Create(entry.Key, entry.Value.Value)), "Notification data {0} = {1}");
        }
        catch (Exception failure) when (failure is InvalidJsonFormatException or ArgumentException)
        {
            Log.ErrorFormat("{0} Error while loading json\n{1}\n{2}", Name, failure.Message, failure.StackTrace);
            return null;
        }
    }

    private static Dictionary<string, string> OwnEntries(IEnumerable<KeyValuePair<string, string?>> entries, string logFormat)
    {
        Dictionary<string, string> own = [];
        foreach (var (key, value) in entries)
        {
            Log.InfoFormat(logFormat, key, value);
            // The comparison is case-sensitive and the key keeps its prefix: "ostrel.level" is
            // passed on as it is, "google.message_id" is only logged. A null value becomes an
            // empty string, and of duplicate keys the last wins.
            if (key.StartsWith(OwnKeys, StringComparison.Ordinal))
            {
                own[key] = value ?? "";
            }
        }

        return own;
    }

    /// <summary>Outlasts a restart of the services, which look at the same intent again.</summary>
    private sealed class Handled
    {
        public HashSet<string> MessageIds { get; } = [];
    }
}
