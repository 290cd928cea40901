/*
 * Holds the companion's settings, with the defaults as field initialisers. From reads an override
 * text into FileOverrides, whose null and -1 mean "not given", and then chooses between file and
 * default for each member.
 */
namespace Game.Companion;

/// <summary>What <see cref="AumiChatConfig"/> holds.</summary>
public sealed class CompanionSettings
{
    public bool Enabled = true;
    public string WorkerUrl = "https://chat.marvane.invalid";
    public string AvatarGlbPath = "";
    public string AvatarCloudPath = "";
    public string AvatarAddressableKey = "";
    public string CharacterName = "RIVIR";
    public string SceneAvatarName = "Rivir_Chatbot";
    public string SceneCameraName = "rivir_chat_camera";
    public int MaxChapter = 120;
    public int TestDay = 16;
    public float CrossFade = 0.25f;
    public int AvatarLayer = 31;

    /// <summary>The defaults under an override file's text. A value that makes no sense leaves its default.</summary>
    public static CompanionSettings From(string json)
    {
        var usual = new CompanionSettings();
        // Text that yields no object gives the plain defaults. Only an explicit 0 turns Enabled
        // off; the -1 of a missing entry leaves it on. An empty workerUrl or characterName falls
        // back, while the other strings accept an empty value as given. The slash at the end of
        // workerUrl goes because callers append paths that begin with one. Layers 0 and 31 are
        // accepted, 32 is not.
        return Json.Read<FileOverrides>(json) is not { } file ? usual : new()
        {
            Enabled = file.enabled != 0,
            WorkerUrl = string.IsNullOrEmpty(file.workerUrl) ? usual.WorkerUrl : file.workerUrl.TrimEnd('/'),
            AvatarGlbPath = file.avatarGlbPath ?? usual.AvatarGlbPath,
            AvatarCloudPath = file.avatarCloudPath ?? usual.AvatarCloudPath,
            AvatarAddressableKey = file.avatarAddressableKey ?? usual.AvatarAddressableKey,
            CharacterName = string.IsNullOrEmpty(file.characterName) ? usual.CharacterName : file.characterName,
            SceneAvatarName = file.sceneAvatarName ?? usual.SceneAvatarName,
            SceneCameraName = file.sceneCameraName ?? usual.SceneCameraName,
            MaxChapter = file.maxChapter >= 1 ? file.maxChapter : usual.MaxChapter,
            TestDay = file.testDay >= 1 ? file.testDay : usual.TestDay,
            AvatarLayer = file.avatarLayer is >= 0 and <= 31 ? file.avatarLayer : usual.AvatarLayer,
            CrossFade = file.crossFade > 0f ? file.crossFade : usual.CrossFade,
        };
    }

    /// <summary>
    /// Each number starts outside the range that From accepts, so a missing entry and a senseless
    /// one end the same way. A crossFade of 0 is also refused and gives 0.25.
    /// </summary>
    private sealed class FileOverrides
    {
        public int enabled { get; set; } = -1;
        public string? workerUrl { get; set; }
        public string? avatarGlbPath { get; set; }
        public string? avatarCloudPath { get; set; }
        public string? avatarAddressableKey { get; set; }
        public string? characterName { get; set; }
        public string? sceneAvatarName { get; set; }
        public string? sceneCameraName { get; set; }
        public int maxChapter { get; set; } = -1;
        public int testDay { get; set; } = -1;
        public int avatarLayer { get; set; } = -1;
        public float crossFade { get; set; } = -1f;
    }
}
