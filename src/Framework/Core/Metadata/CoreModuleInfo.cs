/*
 * Loads the module list from a packaged JSON file and keeps it in the session's state, by id.
 * Versions is derived from Modules and HasKey from Versions, so whichever is read first triggers
 * the load.
 */
using Kestrum.ModuleInfo.Data;
using Kestrum.Serialization.Json;
using Kestrum.Vantry;

namespace Kestrum.ModuleInfo;

/// <summary>The framework's modules and their versions, read from the package on first use.</summary>
public static class CoreModuleInfo
{
    public const string FileName = "CoreModuleVersions";
    public const string ResourceLoadPath = "Core/" + FileName;
    public const string FileExtension = ".json";
    public const string RelativeFilePath = "Core/Resources/" + ResourceLoadPath + FileExtension;
    public const string InstallerXmlPath = "Assets/Core/Settings/Installer.xml";

    /// <summary>By id.</summary>
    public static IReadOnlyDictionary<string, CoreModuleData> Modules => Session.State<Table>().Modules ??= Load();

    public static IReadOnlyDictionary<string, string> Versions =>
        Session.State<Table>().Versions ??= Modules.ToDictionary(pair => pair.Key, pair => pair.Value.version);

    /// <summary>
    /// Sorted anew at each read; the invariant culture makes the order independent of the device's
    /// language.
    /// </summary>
    public static IReadOnlyList<CoreModuleData> ModulesSorted =>
        [.. Modules.Values.OrderBy(module => module.displayName, StringComparer.InvariantCulture)];

    public static string FullFilePath => Path.Combine(Application.DataPath, RelativeFilePath);

    public static bool HasKey(string moduleId) => Versions.ContainsKey(moduleId);

    private static Dictionary<string, CoreModuleData> Load()
    {
        if (Packaged.Load<TextAsset>(ResourceLoadPath) is not { } file)
        {
            Log.ErrorFormat("[{0}] Could not load resource {1}", nameof(CoreModuleInfo), ResourceLoadPath);
            // The empty table is kept as well, so a missing file is logged once and not looked for
            // again in the session.
            return [];
        }

        // Two modules with the same id make ToDictionary throw; nothing is kept then, and the next
        // read tries again.
        return (Json.DeserializeFromString<List<CoreModuleData>>(file.Text) ?? []).ToDictionary(module => module.id);
    }

    private sealed class Table
    {
        public Dictionary<string, CoreModuleData>? Modules { get; set; }

        public Dictionary<string, string>? Versions { get; set; }
    }
}
