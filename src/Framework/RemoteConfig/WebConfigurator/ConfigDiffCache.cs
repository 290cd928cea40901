using Kestrum.Utility;

namespace Kestrum.WebConfigurator;

/// <summary>The last diff that was downloaded, for the starts on which none comes.</summary>
public sealed class ConfigDiffCache
{
    private const string FileName = "WebConfiguratorDiffCache";
    private const TargetDirectory Folder = TargetDirectory.PersistentDataPath;

    /// <summary>What a full disk has refused. It serves this run, or the older diff would be applied in its place.</summary>
    private string? _unsaved;

    public static void ClearCache() => FileUtility.DeleteFile(FileName, Folder);

    public string? GetCachedConfigDiff() =>
        _unsaved ?? (FileUtility.FileExists(FileName, Folder) ? FileUtility.ReadTextFile(FileName, Folder) : null);

    public void SaveConfigDiffCache(string diff)
    {
        if (diff != GetCachedConfigDiff() || _unsaved is not null)
        {
            _unsaved = FileUtility.WriteTextFile(FileName, diff, Folder) ? null : diff;
        }
    }
}
