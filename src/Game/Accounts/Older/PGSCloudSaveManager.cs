/*
 * Keeps coins, gems and level in a saved game of their own and copies them between Preferences and
 * the cloud. Saving and loading both check the sign-in first, move the record as UTF-8 JSON
 * through SavedGames, and pass the answer to Succeeded, which logs it and remembers the file.
 * Failures end in the log, and for a load also in a null record; callers of a save get no result.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;
using Game.Accounts.Sdks;

namespace Game.Accounts.Older;

/// <summary>
/// The record as it is written to JSON. PushDataTo_PGS_Cloud fills only coins, gems and
/// currentLevel, so its saveVersion goes out as 1 and its lists empty; LoadDataNow takes the same
/// three back.
/// </summary>
public sealed class PlayerCloudData
{
    public int saveVersion = 1;
    public int coins;
    public int gems;
    public int currentLevel;
    public List<string> unlockedCharacters = [];
    public List<string> unlockedOutfits = [];
}

/// <summary>The oldest cloud save: three plain keys in a file of their own. No shipped scene has it.</summary>
public sealed class PGSCloudSaveManager : Component
{
    /// <summary>
    /// Upload and download must use the same name, or a load would not find what a save wrote.
    /// </summary>
    public const string SAVE_FILE_NAME = "player_save";

    private const string CoinsKey = "Coins";
    private const string GemsKey = "Gems";
    private const string LevelKey = "CurrentLevel";
    private const int Step = 50;

    public static PGSCloudSaveManager? Instance => Singleton.Of<PGSCloudSaveManager>();

    /// <summary>The file that was opened or committed last.</summary>
    public SavedGameMetadata? currentSaveGame { get; private set; }

    /// <summary>
    /// A device that has no stored level sends level 1.
    /// </summary>
    public void PushDataTo_PGS_Cloud() => SaveToCloud(new PlayerCloudData
    {
        coins = Preferences.GetInt(CoinsKey),
        gems = Preferences.GetInt(GemsKey),
        currentLevel = Preferences.GetInt(LevelKey, 1),
    });

    /// <summary>
    /// Returns before the upload is done; the outcome shows only in the log and in currentSaveGame.
    /// </summary>
    public void SaveToCloud(PlayerCloudData data) => SaveAsync(data).Forget();

    /// <summary>Answers with none when there is no record that can be read.</summary>
    public void LoadFromCloud(Action<PlayerCloudData?> onLoaded)
    {
        AnswerAsync().Forget();

        async Task AnswerAsync() => onLoaded(await LoadAsync());
    }

    public void LoadDataNow() => LoadFromCloud(data =>
    {
        // None leaves the device's values alone. Otherwise the cloud wins without a comparison:
        // 300 coins here and 120 there become 120.
        if (data is not null)
        {
            Preferences.SetInt(CoinsKey, data.coins);
            Preferences.SetInt(GemsKey, data.gems);
            Preferences.SetInt(LevelKey, data.currentLevel);
        }
    });

    public void IncreaseCoins() => Increase(CoinsKey);

    public void IncreaseGems() => Increase(GemsKey);

    public void IncreaseLevel() => Increase(LevelKey);

    /// <summary>Does nothing; a scene may still bind it.</summary>
    public void UpdateText() { }

    protected override void OnWake() => Singleton.ClaimForGood(this);

    private static void Log(string message) => EngineLog.Info("[PGS CLOUD] " + message);

    private static void LogError(string message) => EngineLog.Error("[PGS CLOUD] " + message);

    /// <summary>
    /// Logs an error as a side effect, so callers just return when it is false.
    /// </summary>
    private static bool IsAuthenticated()
    {
        var isAuthenticated = StoreSdk.IsAuthenticated;
        if (!isAuthenticated)
        {
            LogError("Player is not authenticated.");
        }

        return isAuthenticated;
    }

    /// <summary>
    /// Turns malformed JSON into null, which LoadAsync hands on as no record.
    /// </summary>
    private static PlayerCloudData? Parse(string json)
    {
        try
        {
            return Json.Read<PlayerCloudData>(json);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>
    /// Stores the raised value first, because the push reads all three keys back from Preferences.
    /// Coins of 120 become 170 and go up along with the current gems and level.
    /// </summary>
    private void Increase(string key)
    {
        Preferences.SetInt(key, Preferences.GetInt(key) + Step);
        PushDataTo_PGS_Cloud();
    }

    private async Task SaveAsync(PlayerCloudData data)
    {
        if (!IsAuthenticated())
        {
            return;
        }

        var json = Json.Write(data);
        var bytes = Encoding.UTF8.GetBytes(json);
        Log("JSON to upload:\n" + json);
        Log(Invariant($"Uploading {bytes.Length} bytes."));
        // Written in the device's culture as text for people; nothing here parses it.
        var description = "Player save - " + GameClock.DeviceLocal.ToString(CultureInfo.CurrentCulture);
        if (Succeeded(await SavedGames.UploadAsync(SAVE_FILE_NAME, description, bytes), "SAVE FAILED"))
        {
            Log("SAVE SUCCESS!");
        }
    }

    private async Task<PlayerCloudData?> LoadAsync()
    {
        if (!IsAuthenticated())
        {
            return null;
        }

        // May be answered from the device's cache. If copies conflict, the one with the longest
        // played time is taken.
        var answer = await SavedGames.DownloadAsync(SAVE_FILE_NAME, DataSource.ReadCacheOrNetwork, ConflictStrategy.UseLongestPlaytime);
        if (!Succeeded(answer, "READ FAILED"))
        {
            return null;
        }

        var json = Encoding.UTF8.GetString(answer.Bytes);
        var data = Parse(json);
        Log(json is "" ? "Cloud save is empty." : "JSON downloaded:\n" + json);
        // An empty file has been logged as such above, so only real text is reported as read or
        // unreadable.
        if (json is not "")
        {
            Log(data is null ? "Could not deserialize save." : "LOAD SUCCESS!");
        }

        return data;
    }

    /// <summary>
    /// A file in the answer means that it was opened, even if the read or commit then failed. It is
    /// therefore remembered before success is checked, and its absence turns the logged failure
    /// into "Open save failed".
    /// </summary>
    private bool Succeeded(SavedGameAnswer answer, string failure)
    {
        if (answer.File is not null)
        {
            Log("Save file opened successfully.");
            currentSaveGame = answer.File;
        }

        if (!answer.IsSuccess)
        {
            LogError($"{(answer.File is null ? "Open save failed" : failure)}: {answer.Status}");
        }

        return answer.IsSuccess;
    }
}
