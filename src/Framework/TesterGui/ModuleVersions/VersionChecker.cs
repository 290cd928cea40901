/*
 * Sends the ids, versions and streams of the modules to the backend as JSON and reads back an
 * entry array. CheckModules builds the body with Report, posts it and passes a good answer to
 * Read. Failures take two ways out: null for an answer that is refused or unreadable, an
 * IOException for none.
 */
using System.Net;
using System.Text.Encodings.Web;
using System.Text.Json;
using Engine.Net;
using Kestrum.ModuleInfo.Data;
using Json = Kestrum.Serialization.Json.Json;

namespace Kestrum.TesterGui;

/// <summary>Asks the publisher's installer backend how current the modules of this build are.</summary>
public sealed class VersionChecker
{
    public const string ServerUrl = "https://installer.kestrum.invalid";
    public const string APIRoute = "/api/v2/modules/version-report";

    // What an HTTP client allows by itself.
    private const double LimitSeconds = 100;

    /// <summary>None, with an error in the log, when the server refuses or its answer can't be read.</summary>
    /// <exception cref="IOException">No answer came.</exception>
    public async Task<IReadOnlyList<CoreModuleDataWithStatus>?> CheckModules(IReadOnlyList<CoreModuleData> modules)
    {
        Log.Info("Checking modules...");
        var answer = await Http.SendAsync(HttpRequest.Post(ServerUrl + APIRoute, Report(modules), timeLimit: LimitSeconds));
        // 0 is let through because it is no HTTP status: such an answer is judged by IsSuccess
        // below, and throws if that is false.
        if (answer.Status is not (0 or (int)HttpStatusCode.OK))
        {
            Log.ErrorFormat("Installer api returned a response with status : {0}", (HttpStatusCode)answer.Status);
            Log.Error(answer.Text);
            return null;
        }

        return answer.IsSuccess ? Read(answer.Text) : throw new IOException(answer.Error, answer.Cause);
    }

    /// <summary>
    /// The text is put together by hand, so every value must go through Quoted. Without modules the
    /// array is empty but the JSON still valid.
    /// </summary>
    internal static string Report(IEnumerable<CoreModuleData> modules)
    {
        var entries = modules.Select(module =>
            $"{{\n\t\"moduleId\": {Quoted(module.id)},\n\t\"version\": {Quoted(module.version)},\n"
            + $"\t\"stream\": {Quoted(module.subscriptionStream)}\n}}");
        var lines = string.Join(",\n", entries);
        return $"{{\"entries\": [\n{lines}{(lines.Length > 0 ? "\n" : "")}]}}";
    }

    /// <summary>
    /// Null becomes an empty string. The relaxed encoder still escapes quotes, backslashes and
    /// control characters, but leaves others, such as é or &amp;, readable.
    /// </summary>
    private static string Quoted(string? text) => $"\"{JsonEncodedText.Encode(text ?? "", JavaScriptEncoder.UnsafeRelaxedJsonEscaping)}\"";

    /// <summary>
    /// Also null, without a log entry, when the JSON is valid but has no entries.
    /// </summary>
    private static CoreModuleDataWithStatus[]? Read(string body)
    {
        try
        {
            return Json.DeserializeFromString<VersionResponseDto>(body)?.entries;
        }
        catch (Exception failure)
        {
            Log.Error($"[ModuleVersionChecker] Exception while deserializing response :{failure.Message}");
            return null;
        }
    }
}
