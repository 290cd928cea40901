/*
 * Takes the SDK's answers about the install and the deep link, stores them in the session's
 * Answers and then raises the matching event. Conversion data arrives as JSON text and is parsed
 * here, while a deep link arrives as a ready map. Storing comes first, so a handler that reads
 * Kept sees the answer it is being told about.
 */
using System.Text.Json;
using Kestrum.Sdks;

namespace Kestrum.Attribution;

/// <summary>Keeps what the SDK has said about the install and the link that opened the game, and passes it on.</summary>
internal sealed class AppsFlyerAttributionDataController
{
    public event Action<Dictionary<string, object?>>? ConversionDataReceived;

    public event Action<string>? ConversionDataFailed;

    public event Action<Dictionary<string, object?>>? DeepLinkDataReceived;

    public event Action<string>? DeepLinkDataFailed;

    /// <summary>Outlasts a restart of the services, after which the SDK does not answer again.</summary>
    public static Answers Kept => Session.State<Answers>();

    public void OnConversionDataSuccess(string text)
    {
        ModuleLog.Info(this, $"conversionData={text}");
        Dictionary<string, object?> data;
        try
        {
            data = PlainJson.ToMap(text);
        }
        catch (JsonException failure)
        {
            ModuleLog.Warning(this, $"Exception while parsing conversion data={failure.Message}");
            // Text that cannot be parsed also clears data from an earlier success, and counts as a
            // failed conversion.
            Kept.ConversionData = null;
            Kept.ConversionStatus = ConversionStatus.Failed;
            ConversionDataFailed?.Invoke(failure.Message);
            return;
        }

        Kept.ConversionData = data;
        Kept.ConversionStatus = ConversionStatus.Received;
        ConversionDataReceived?.Invoke(data);
    }

    public void OnConversionDataFail(string reason)
    {
        ModuleLog.Info(this, $"error={reason}");
        // Only the status changes, and earlier ConversionData stays. Check the status before using
        // the data.
        Kept.ConversionStatus = ConversionStatus.Failed;
        ConversionDataFailed?.Invoke(reason);
    }

    public void OnDeepLink(EventArgs arguments)
    {
        // Arguments of another type are ignored: nothing is stored and no event is raised.
        if (arguments is not DeepLinkEventArgs answer)
        {
            return;
        }

        // The status is stored for each answer, the data only for Found. After Found and then
        // NotFound, DeepLinkData still holds the first link.
        Kept.DeepLinkStatus = answer.Status;
        if (answer.Status == DeepLinkStatus.Found)
        {
            Kept.DeepLinkData = answer.DeepLink;
            DeepLinkDataReceived?.Invoke(answer.DeepLink);
        }
        else
        {
            // A status that is neither Found nor NotFound is reported as an error, with the SDK's
            // own text at the end.
            DeepLinkDataFailed?.Invoke(
                answer.Status == DeepLinkStatus.NotFound ? "Deep link not found" : "Deep link Error:  " + answer.Error);
        }
    }

    /// <summary>
    /// One mutable object for the session. Callers of Kept write to it directly, so Session.State
    /// has to return the same instance each time.
    /// </summary>
    internal sealed class Answers
    {
        public ConversionStatus ConversionStatus { get; set; }

        public Dictionary<string, object?>? ConversionData { get; set; }

        public DeepLinkStatus DeepLinkStatus { get; set; }

        public Dictionary<string, object?>? DeepLinkData { get; set; }
    }
}
