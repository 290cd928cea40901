/*
 * Serves the companion's settings as static properties over one CompanionSettings object held by
 * the session. The first access, by a getter or a setter, loads the override text, and later ones
 * find the same object. A setter changes that object in memory and writes no file.
 */
using System.Text.Json;

namespace Game.Companion;

/// <summary>The companion's settings: defaults, which one packaged JSON file may override. It is read at the first access.</summary>
public static class AumiChatConfig
{
    /// <summary>
    /// The two places for the override: an asset's name, tried first, and a path below Files.Data,
    /// tried second.
    /// </summary>
    public const string OverrideResource = "companion_config";
    public const string OverrideFile = "aumi/companion_config.json";

    public static bool Enabled { get => Current.Enabled; set => Current.Enabled = value; }

    /// <summary>The chat backend's base address, without a slash at its end.</summary>
    public static string WorkerUrl { get => Current.WorkerUrl; set => Current.WorkerUrl = value; }

    public static string AvatarGlbPath { get => Current.AvatarGlbPath; set => Current.AvatarGlbPath = value; }

    public static string AvatarCloudPath { get => Current.AvatarCloudPath; set => Current.AvatarCloudPath = value; }

    public static string AvatarAddressableKey { get => Current.AvatarAddressableKey; set => Current.AvatarAddressableKey = value; }

    public static string CharacterName { get => Current.CharacterName; set => Current.CharacterName = value; }

    public static string SceneAvatarName { get => Current.SceneAvatarName; set => Current.SceneAvatarName = value; }

    public static string SceneCameraName { get => Current.SceneCameraName; set => Current.SceneCameraName = value; }

    public static int MaxChapter { get => Current.MaxChapter; set => Current.MaxChapter = value; }

    /// <summary>The chapter when the game tells none.</summary>
    public static int TestDay { get => Current.TestDay; set => Current.TestDay = value; }

    /// <summary>Seconds from one of the avatar's clips to the next.</summary>
    public static float CrossFade { get => Current.CrossFade; set => Current.CrossFade = value; }

    public static int AvatarLayer { get => Current.AvatarLayer; set => Current.AvatarLayer = value; }

    /// <summary>
    /// A setter passes through here too, so loading comes before its change and can't overwrite it.
    /// </summary>
    private static CompanionSettings Current => Session.Find<CompanionSettings>() ?? Session.Provide(Load());

    private static CompanionSettings Load()
    {
        try
        {
            // Gets an empty text when neither place holds an override.
            return CompanionSettings.From(ReadOverrideText());
        }
        catch (Exception failure) when (failure is JsonException or IOException or UnauthorizedAccessException or AssetException)
        {
            // One malformed value costs the whole override, as a fresh object replaces it.
            // Exceptions of other types reach whoever touched the property.
            EngineLog.Warning("[AumiChat] config override load failed, using defaults: " + failure.Message);
            return new();
        }
    }

    private static string ReadOverrideText()
    {
        // An asset with text wins, and the file is then not looked at. A missing or empty asset
        // falls through to the file.
        if (Packaged.Load<TextAsset>(OverrideResource) is { Text.Length: > 0 } resource)
        {
            return resource.Text;
        }

        // Path.Combine throws on null, hence the empty string; the path is then relative to the
        // working directory.
        var path = Path.Combine(Files.Data ?? "", OverrideFile);
        return File.Exists(path) ? File.ReadAllText(path) : "";
    }
}
