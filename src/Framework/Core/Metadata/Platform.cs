/*
 * Tells which platform the build is for, from an id in a packaged text file. Current answers from
 * the session's cache, and goes to ReloadCurrentPlatformFile while the cached id is negative.
 * Display names and the list of platforms come from one ordered table.
 */
namespace Kestrum;

/// <summary>The platform that this build was packaged for, by the ids that the publisher's servers know.</summary>
public static class Platform
{
    /// <summary>
    /// Negative, so that Current can tell a missing file from Unknown, which is cached like a real
    /// id.
    /// </summary>
    public const int MissingPlatformFile = -2;
    public const int Unknown = 0;
    public const int iOS = 1;
    public const int tvOS = 2;
    public const int Android = 3;
    public const int Amazon = 4;
    public const int Windows = 5;
    /// <summary>
    /// Shares the id 5 with Windows, so the table has one entry for both and GetPlatformName(5)
    /// gives "WSAPlayer".
    /// </summary>
    public const int WSAPlayer = Windows;
    public const int macOS = 7;
    public const int WindowsStandalone = 8;
    public const int Linux = 9;
    public const int WebGL = 10;
    public const int SamsungTV = 11;
    public const int Switch = 12;
    public const int DedicatedServer = 13;
    public const int PS4 = 14;
    public const int PS5 = 15;
    public const int XboxOne = 16;
    public const int XboxSeries = 17;

    public const string CoreResourcesPath = "Assets/Core/Resources/";
    public const string PlatformFileResourcePath = "Core/BuildDefines/platformInfo";

    /// <summary>
    /// Its order is the order of AllPlatforms. Unknown and MissingPlatformFile have no entry, so
    /// both are named "Unknown" and stay out of that list.
    /// </summary>
    private static readonly OrderedDictionary<int, string> Names = new()
    {
        [iOS] = nameof(iOS),
        [tvOS] = nameof(tvOS),
        [Android] = nameof(Android),
        [Amazon] = nameof(Amazon),
        [WSAPlayer] = nameof(WSAPlayer),
        [macOS] = nameof(macOS),
        [WindowsStandalone] = nameof(WindowsStandalone),
        [Linux] = nameof(Linux),
        [WebGL] = nameof(WebGL),
        [SamsungTV] = nameof(SamsungTV),
        [Switch] = "Nintendo Switch",
        [DedicatedServer] = "Dedicated Server",
        [PS4] = nameof(PS4),
        [PS5] = nameof(PS5),
        [XboxOne] = nameof(XboxOne),
        [XboxSeries] = nameof(XboxSeries),
    };

    public static IReadOnlyList<int> AllPlatforms => Names.Keys;

    /// <summary>A missing file is looked for again at every read.</summary>
    public static int Current => Session.State<Cache>().Current is >= 0 and var id ? id : ReloadCurrentPlatformFile();

    public static string CurrentPlatformName => GetPlatformName(Current);

    public static string GetPlatformName(int platform) => Names.GetValueOrDefault(platform, nameof(Unknown));

    public static int ReloadCurrentPlatformFile()
    {
        // The text "8" gives 8, also with white space around it; text that is no number gives
        // Unknown.
        var platform = Packaged.Load<TextAsset>(PlatformFileResourcePath) switch
        {
            null => MissingPlatformFile,
            var file => int.TryParse(file.Text, CultureInfo.InvariantCulture, out var id) ? id : Unknown,
        };
        Session.State<Cache>().Current = platform;
        return platform;
    }

    private sealed class Cache
    {
        /// <summary>
        /// Starts as missing to make the first read load the file; the default of 0 would pass for
        /// Unknown.
        /// </summary>
        public int Current { get; set; } = MissingPlatformFile;
    }
}
