using System.IO.Compression;
using Kestrum.Data.Config;
using Kestrum.Serialization.Json;
using Kestrum.Utility;

namespace Kestrum.Config;

/// <summary>
/// Loads the packaged configuration and lays remote patches over it. One patch is in force at a time: each is the whole difference
/// from the package, and first undoes the stored one.
/// </summary>
public static class ConfigTools
{
    public const string RelativeConfigPath = "Core/config.json";
    public const string RelativeCompressedConfigPath = "Core/compressed_config.bytes";
    public const TargetDirectory ConfigTargetDirectory = TargetDirectory.PersistentDataPath;
    public const string LastPatchFilename = "lastPatch.json";
    public const string LastCounterPatchFilename = "lastCounterPatch.json";
    public const string PatchedConfigHashKey = "Core_PatchedConfigHash";
    public const string LastPatchIdKey = "Core_LastPatchId";

    /// <summary>Whether the packaged text that was loaded last is the one that the build made.</summary>
    public static bool IsConfigFileUnchanged
    {
        get => Loaded.IsUnchanged;
        set => Loaded.IsUnchanged = value;
    }

    public static bool IsHashValid => IsConfigFileUnchanged;

    private static State Loaded => Session.State<State>();

    /// <summary>The live configuration, loaded on first use.</summary>
    /// <exception cref="InvalidJsonFormatException">The packaged text is malformed.</exception>
    public static Config LoadConfig(bool forceReload = false)
    {
        if (!forceReload && Loaded.LastLoadedConfig is { } live)
        {
            return live;
        }

        // Loading may write the first log line; the logger then loads the configuration itself, and that one must stay the live one.
        var config = LoadConfigFromFile();
        return Loaded.LastLoadedConfig = forceReload ? config : Loaded.LastLoadedConfig ?? config;
    }

    public static Config LoadConfigFromFile() => LoadConfig(LoadConfigText());

    public static void ResetConfigCache() => Loaded.LastLoadedConfig = null;

    /// <summary>The text, with the stored patch over it if that was made for this very package.</summary>
    public static Config LoadConfig(string? configText)
    {
        if (configText is null)
        {
            return new Config();
        }

        Config config;
        try
        {
            config = new Config(Json.GetPropertyTreeFromJson(configText));
        }
        catch (InvalidJsonFormatException)
        {
            Log.Error("Corrupted config file. Check config.json.");
            throw;
        }

        if (StoredPatch.Restore() is { } patch)
        {
            EngineLog.Guard(() => config.Update(patch));
        }

        return config;
    }

    public static string? LoadConfigText(bool checkStreamingAssets = false)
    {
        if (checkStreamingAssets && FileUtility.ReadTextFile(RelativeConfigPath, TargetDirectory.StreamingAssets) is { } loose)
        {
            return loose;
        }

        if (TryLoadConfigTextFromFile(out var text) || TryLoadCompressedConfigTextFromFile(out text))
        {
            IsConfigFileUnchanged = ValidateHash(text);
            return text;
        }

        return null;
    }

    public static bool TryLoadConfigTextFromFile(out string text)
    {
        text = Resource(RelativeConfigPath)?.Text ?? "";
        if (text.Length == 0)
        {
            Log.Warning("Could not load local Config");
        }

        return text.Length > 0;
    }

    public static bool TryLoadCompressedConfigTextFromFile(out string text)
    {
        var bytes = Resource(RelativeCompressedConfigPath)?.Bytes;
        if (bytes is not { Length: > 0 })
        {
            Log.Warning(bytes is null ? "Local config not found" : "Local config is empty");
            text = "";
            return false;
        }

        using var reader = new StreamReader(new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress));
        text = reader.ReadToEnd();
        Log.Info("Loaded local config from compressed file.");
        return true;
    }

    public static string GetConfigHash() => ConfigHash.HashValue;

    public static string GetChecksum(string text) => CryptographyUtility.MD5(text);

    public static bool ValidateHash(string text) => GetChecksum(text) == GetConfigHash();

    /// <summary>Changes the live configuration and its records. No error escapes.</summary>
    /// <param name="patchText">A JSON object laid out like the configuration, with only the values to change.</param>
    /// <param name="permanent">Applies it again at every launch, for as long as the packaged configuration stays the same.</param>
    public static void ApplyPatch(string patchText, bool permanent)
    {
        try
        {
            Apply(patchText, permanent);
        }
        catch (Exception failure) when (failure is InvalidJsonFormatException or ArgumentException)
        {
            Log.ErrorFormat("Unable to apply patch. Invalid json format. Details in exception:\n{0}", failure);
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
        }
    }

    /// <summary>
    /// The patch that undoes <paramref name="source"/>: each of its keys with the first check's value, else the second's, else null.
    /// </summary>
    /// <param name="source">The new patch.</param>
    /// <param name="firstCheck">The patch that undoes the last one, if there was one: it has what that one overwrote.</param>
    /// <param name="secondCheck">The live configuration.</param>
    public static PropertyTree ThreeWayMerge(PropertyTree source, PropertyTree? firstCheck, PropertyTree? secondCheck)
    {
        var counter = new PropertyTree();
        foreach (var (key, subTree) in source.PropertyTrees)
        {
            var (first, second) = (firstCheck?.GetPropertyTree(key), secondCheck?.GetPropertyTree(key));

            // A leaf in the first check says that the live sub-tree is the last patch's own work, and nothing to return to.
            if (first is null && (second is null || firstCheck?.ContainsPropertyKey(key) == true))
            {
                counter.Properties[key] = JsonProperty.Null();
            }
            else
            {
                counter.PropertyTrees[key] = ThreeWayMerge(subTree, first, second);
            }
        }

        foreach (var key in source.Properties.Keys)
        {
            var (first, second) = (firstCheck?.PropertyTrees.GetValueOrDefault(key), secondCheck?.PropertyTrees.GetValueOrDefault(key));
            var leaf = firstCheck?.GetProperty(key) ?? (first is null ? secondCheck?.GetProperty(key) : null);
            if (leaf is null && (second ?? first) is { } wiped)
            {
                // A null wipes out a whole sub-tree; only the sub-tree itself brings it back.
                counter.PropertyTrees[key] = ThreeWayMerge(wiped, first, second);
            }
            else
            {
                counter.Properties[key] = leaf ?? JsonProperty.Null();
            }
        }

        return counter;
    }

    /// <summary>The next launch starts from the package; the live configuration stays as it is.</summary>
    public static void DeleteLastConfigPatch() => StoredPatch.Delete();

    private static TextAsset? Resource(string path) => Packaged.Load<TextAsset>(Path.ChangeExtension(path, null));

    private static void Apply(string patchText, bool permanent)
    {
        var config = LoadConfig();
        var id = GetChecksum(patchText);
        var unstored = Loaded.Unstored is { } last && ReferenceEquals(last.Config, config) ? last.Counter : null;
        if (unstored is null && StoredPatch.Is(id))
        {
            Log.Info("New patch is identical to currently applied one");
            return;
        }

        var patch = Json.GetPropertyTreeFromJson(patchText);
        var undo = unstored is not null ? Json.GetPropertyTreeFromJson(unstored)
            : StoredPatch.IsInForce ? StoredPatch.ReadCounter()
            : null;
        if (undo is null && StoredPatch.IsInForce)
        {
            Log.Error("Can't load last patch's counter-patch. To prevent data corruption, merge won't happen!");
            return;
        }

        if (permanent)
        {
            // Written before the merge, while the leaves that the counter shares with the configuration still hold their old values.
            var counter = Json.GetJsonFromPropertyTree(ThreeWayMerge(patch, undo, config));
            Loaded.Unstored = TryStore(id, patchText, counter) ? null : new UnstoredPatch(config, counter);
        }

        undo?.Update(patch);
        config.Update(undo ?? patch);
    }

    private static bool TryStore(string id, string patchText, string counter)
    {
        if (StoredPatch.IsSuspect(id))
        {
            Log.Warning("Starts keep failing under this patch. It is applied, but not stored.");
            return false;
        }

        var isSaved = StoredPatch.TrySave(id, patchText, counter);
        if (!isSaved)
        {
            Log.Error("Could not save patch on the disk because of I/O Exception");
        }

        return isSaved;
    }

    /// <summary>A permanent patch that holds in one live configuration only, with the text that undoes it there.</summary>
    private sealed record UnstoredPatch(Config Config, string Counter);

    private sealed class State
    {
        public Config? LastLoadedConfig { get; set; }

        public UnstoredPatch? Unstored { get; set; }

        public bool IsUnchanged { get; set; }
    }
}
