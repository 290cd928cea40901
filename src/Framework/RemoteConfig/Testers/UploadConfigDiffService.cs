using System.Text;
using Kestrum.Config;
using Kestrum.Utility;
using Kestrum.Web;

namespace Kestrum.WebConfigurator;

/// <summary>Sends the patch in force to the web configurator, for whoever wonders what a device has. Failures are only logged.</summary>
public sealed class UploadConfigDiffService : CoreService
{
    public const string UploadConfigDiffEndpoint = "test/upload-config-diff";

    /// <summary>Does nothing unless the service runs.</summary>
    internal static void UploadIfRunning()
    {
        if (Core.GetService<UploadConfigDiffService>() is { IsInitialized: true } service)
        {
            service.SendRequestUploadConfigDiff();
        }
    }

    public void SendRequestUploadConfigDiff()
    {
        var node = WebConfiguratorConfigNode.Current;
        if (node.GetVersionConfigUuid(node.PlatformName) is not { Length: > 0 } uuid)
        {
            Log.Warning("Version Config Uuid is null or empty. Please check ConfigServiceConfigNode.");
            return;
        }

        var path = FileUtility.GetGlobalPathToFile(ConfigTools.LastPatchFilename, ConfigTools.ConfigTargetDirectory);
        if ((File.Exists(path) ? FileUtility.ReadTextFile(path, TargetDirectory.Global) : null) is not { } patch)
        {
            Log.WarningFormat("Resource \"{0}\" is read as null, please check if file exist.", path);
            return;
        }

        var endpoint = $"{UploadConfigDiffEndpoint}/{Uri.EscapeDataString(uuid)}";
        ConfigDiffDownload.Request(node.Requests, endpoint, new UploadConfigDiffPayload(patch)).Send(OnExecuted);
    }

    protected override void Initialize()
    {
    }

    protected override void Deinitialize()
    {
    }

    private static void OnExecuted(WebRequest request)
    {
        if (request.Response is null)
        {
            Log.Error("Failed to get response from server ( upload config ).");
        }
        else if (!request.Response.success)
        {
            Log.ErrorFormat("Failure during uploading config from {0}.\nError: {1}", request.Url, request.Response.message);
        }
    }
}

public sealed class UploadConfigDiffPayload(string payload) : IWebRequestPayload
{
    public string Payload => payload;

    public byte[] BinaryData => Encoding.UTF8.GetBytes(payload);

    public string ContentType => "application/octet-stream";

    public string DefaultMethod => "POST";

    public bool AttachToUri => false;
}
