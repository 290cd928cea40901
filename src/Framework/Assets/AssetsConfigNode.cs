using Kestrum.Authoring;
using Kestrum.Config;
using Kestrum.Serialization.Json;

namespace Kestrum.Assets;

public class AssetsConfigNode : ConfigNode
{
    public const string ConfigKey = "CoreAssets";
    public const string DefaultAssetName = "Assets Config Node";

    /// <summary>The milliseconds of silence after which a download fails.</summary>
    public int timeout = 60000;

    /// <summary>The days that a temporary file may go unused.</summary>
    public int temporaryResourcesRetention = 7;

    /// <summary>The same as a span, kept from its first reading on. The smallest value stands for none yet.</summary>
    [DontSerializeToJson]
    public TimeSpan temporaryResourcesRetentionTimeSpan = TimeSpan.MinValue;

    public AssetsServerConfig? serverConfig;
    public List<AssetsResource>? resources = [];

    public override string Key => ConfigKey;

    public TimeSpan TemporaryResourcesRetentionTimeSpan
    {
        get
        {
            if (temporaryResourcesRetentionTimeSpan == TimeSpan.MinValue)
            {
                temporaryResourcesRetentionTimeSpan = TimeSpan.FromDays(Math.Clamp(temporaryResourcesRetention, 0, TimeSpan.MaxValue.Days));
            }

            return temporaryResourcesRetentionTimeSpan;
        }
    }

    protected override void OnContentExternallyUpdated() => temporaryResourcesRetentionTimeSpan = TimeSpan.MinValue;
}

/// <summary>A second name for the same record.</summary>
public sealed class AssetsConfig : AssetsConfigNode;

public sealed class AssetsServerConfig
{
    public string? url;
}

public sealed class AssetsResource
{
    public string? identifier;

    /// <summary>Serves when there are no <see cref="variants"/>.</summary>
    public AssetsResourceVariant? defaultVariant = new();

    public List<AssetsResourceVariant>? variants = [];

    public bool HasVariants => variants is { Count: > 0 };

    public IEnumerable<AssetsResourceVariant> GetVariants() =>
        (variants is { Count: > 0 } ? variants : [defaultVariant ??= new()]).OfType<AssetsResourceVariant>();
}

/// <summary>One form of a resource, such as that for a quality level.</summary>
public sealed class AssetsResourceVariant
{
    public string? identifier;

    /// <summary>A bundle of this name serves it, if one is loaded already.</summary>
    public string? resourceName;

    public uint requiredVersion;
    public string? serverRelativePath;

    /// <summary>Counts when it has an address.</summary>
    public AssetsServerConfig? customServerConfig;

    /// <summary>The packaged copy, if there is one.</summary>
    public string? streamingAssetsPath;

    public uint versionInStreamingAssets;

    /// <summary>The request that is downloading it now. A cancelled one counts until its transfer has stopped.</summary>
    public AssetRequest? DownloadRequest
    {
        get => field?.FileDownloadRequest is { IsDone: false } ? field : null;
        internal set;
    }

    public bool IsDownloading => DownloadRequest is not null;

    internal bool IsPackagedUpToDate => !string.IsNullOrEmpty(streamingAssetsPath) && versionInStreamingAssets >= requiredVersion;
}

public sealed class AssetsResourceSelectorAttribute() : ConfigValueSelectorAttribute("CoreAssets/resources", "identifier");

public sealed class AssetsResourceVariantSelectorAttribute : SelectorAttribute;
