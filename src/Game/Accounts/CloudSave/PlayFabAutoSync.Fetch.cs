/*
 * Brings a downloaded save onto the device. Both public fetches pass MayFetch, which raises
 * IsFetching, then pack their callbacks into a Request and download. They meet in Apply, which
 * asks the objection, writes the keys and reports success, or goes to Fail. Apply and Fail lower
 * IsFetching before they call back, so a callback can start another fetch. The error event and the
 * log come from the pushing half of the class.
 */
using System.Text.Json;
using Engine.Plugins;
using Game.Accounts.Providers;
using Game.Accounts.Sdks;
using Game.Base.Saves;

namespace Game.Accounts.CloudSave;

// The fetches, from the saved game and from an account's legacy data. One runs at a time; it changes all keys or none, and calls back
// in that same frame.
public sealed partial class PlayFabAutoSync
{
    /// <summary>With the number of keys applied.</summary>
    public event Action<int>? OnFetchComplete;

    public bool IsFetching { get; private set; }

    /// <summary>
    /// It is 0 after a failed fetch as well as after an empty cloud. A fetch that MayFetch turns
    /// away leaves it alone.
    /// </summary>
    public int LastFetched { get; private set; }

    /// <summary>
    /// A null value reaches Write as null and changes nothing.
    /// </summary>
    public static void ApplyToPlayerPrefs(string? key, string? value) => Write(key, value is null ? null : TypedValue.Parse(value));

    public static void ApplyToPlayerPrefsLegacy(string key, string value) => Write(key, TypedValue.ParseUntyped(value));

    /// <param name="onSuccess">Also for a cloud without keys, which replaces nothing.</param>
    /// <param name="onFail">The device's save is then as it was.</param>
    /// <param name="replaceLocal">Tracked keys that the cloud lacks are deleted.</param>
    /// <param name="objection">Sees the keys just before they are applied. A text fails the fetch with that message.</param>
    public void FetchAllFromGooglePlayGames(
        Action? onSuccess, Action<string>? onFail, bool replaceLocal, Func<Dictionary<string, string>, string?>? objection = null)
    {
        if (MayFetch(StoreSdk.IsAuthenticated, NotSignedIn, onFail))
        {
            FetchSavedGameAsync(new Request(onSuccess, onFail, replaceLocal, objection)).Forget();
        }
    }

    /// <inheritdoc cref="FetchAllFromGooglePlayGames"/>
    public void FetchAllFromPlayFab(
        Action? onSuccess, Action<string>? onFail, bool replaceLocal, Func<Dictionary<string, string>, string?>? objection = null)
    {
        if (MayFetch(AccountClient.IsClientLoggedIn, "Not logged in.", onFail))
        {
            FetchLegacyAsync(new Request(onSuccess, onFail, replaceLocal, objection)).Forget();
        }
    }

    /// <summary>
    /// The deletion happens while the log text is built, before Log looks at verboseLogging, so it
    /// runs with logging off too. Moving that test out to the callers would stop the keys from
    /// being cleared.
    /// </summary>
    public void ClearLocalProgressForReplace() =>
        Log(Invariant($"Replace: cleared {PlayerPrefsTracked.DeleteAllExcept(null)} local keys before applying cloud data."));

    private static void Write(string? key, object? value)
    {
        // The device's own sync records are skipped, else a save from another device could bring
        // its stamps along and mislead the next compare.
        if (string.IsNullOrEmpty(key) || CloudSaveState.IsDeviceKey(key))
        {
            return;
        }

        // The runtime type picks the setter. Null matches no case, so the key is passed over
        // without an error.
        switch (value)
        {
            case int whole: PlayerPrefsTracked.SetInt(key, whole); break;
            case float number: PlayerPrefsTracked.SetFloat(key, number); break;
            case string text: PlayerPrefsTracked.SetString(key, text); break;
        }
    }

    /// <summary>
    /// On a refusal onFail has already been called. After a yes the caller must start a fetch that
    /// ends in Apply or Fail, since IsFetching stays raised until then and blocks the others.
    /// </summary>
    private bool MayFetch(bool isSignedIn, string notSignedIn, Action<string>? onFail)
    {
        if (IsFetching || !isSignedIn)
        {
            LogWarn(IsFetching ? "Fetch in progress — skipped." : notSignedIn);
            onFail?.Invoke(IsFetching ? "A fetch is already in progress." : notSignedIn);
            return false;
        }

        IsFetching = true;
        return true;
    }

    private async Task FetchSavedGameAsync(Request request)
    {
        Log("▶ PGS Fetch started...");
        var answer = await SavedGames.DownloadAsync(PGS_SAVE_FILE_NAME);
        if (!answer.IsSuccess)
        {
            Fail(request, $"Failed to {(answer.File is null ? "open cloud save" : "read binary data")}: {answer.Status}");
            return;
        }

        TrackedPrefsPackage package;
        try
        {
            package = TrackedPrefsPackage.Read(answer.Bytes);
        }
        catch (JsonException failure)
        {
            // Nothing has been written at this point, so the device's save is untouched.
            Fail(request, "JSON Parsing error: " + failure.Message);
            return;
        }

        var save = package.ToDictionary();
        Log(answer.Bytes is []
            ? "No data found in Google Play Games save file."
            : Invariant($"Received {save.Count} keys from Google Play Games. Applying..."));
        // Placed ahead of the caller's callback, so the file is the known copy by the time that
        // callback might push. It runs only after the keys are applied; a failed fetch does not
        // make the file known. Listeners of OnFetchComplete are called before it.
        var see = () => KnownCopy.Current.See(answer.File);
        Apply(request with { OnSuccess = see + request.OnSuccess }, save, package.timestamp, " from Google Play Games");
    }

    private async Task FetchLegacyAsync(Request request)
    {
        Log("▶ Fetch started...");
        var answer = await AccountClient.GetUserDataAsync();
        if (answer.Error is { } error)
        {
            Fail(request, error.ErrorMessage, "Fetch failed: ");
            return;
        }

        var save = answer.Data ?? [];
        Log(save.Count == 0 ? "No data on PlayFab server." : Invariant($"Received {save.Count} keys from PlayFab. Applying..."));
        // Without a stamp MarkSynced returns at once, so a legacy restore leaves the last sync,
        // the unsynced mark and the fresh-install mark as they were.
        Apply(request, save, stamp: null, source: "");
    }

    private void Apply(Request request, Dictionary<string, string> save, string? stamp, string source)
    {
        // Asked before the first write. Any text that is not null counts as an objection, even an
        // empty one.
        if (request.Objection?.Invoke(save) is { } objection)
        {
            Fail(request, objection);
            return;
        }

        try
        {
            // The stamp comes after the keys: if a write throws, MarkSynced is not reached and no
            // sync is claimed for a save that did not arrive.
            PlayerPrefsTracked.AllOrNothing(() =>
            {
                WriteAll(save, request.ReplaceLocal);
                CloudSaveState.MarkSynced(stamp);
            });
        }
        catch (Exception failure)
        {
            Fail(request, "The save could not be applied: " + failure.Message);
            return;
        }

        // The callbacks below stand outside the try block, so an exception in one is not reported
        // as a failed restore.
        IsFetching = false;
        LastFetched = save.Count;
        Log(Invariant($"✅ Fetch complete — {save.Count} keys restored to PlayerPrefs{source}."));
        OnFetchComplete?.Invoke(save.Count);
        request.OnSuccess?.Invoke();
    }

    private void WriteAll(Dictionary<string, string> save, bool replaceLocal)
    {
        // An empty cloud must not wipe the device, hence the count. With A and B on the device and
        // B and C in the cloud, replacing leaves B and C; without it A stays as well. Clearing has
        // to come first, or it would delete the restored keys.
        if (replaceLocal && save.Count > 0)
        {
            ClearLocalProgressForReplace();
        }

        foreach (var (key, value) in save)
        {
            ApplyToPlayerPrefs(key, value);
            // The value under the e-mail key is kept out of the log.
            Log($"  Restored: [{key}] = \"{(key == GoogleLogin.EmailKey ? Journal.Hidden : value)}\"");
        }
    }

    /// <summary>
    /// The prefix goes to the log only; the event and the callback get the bare error.
    /// </summary>
    private void Fail(Request request, string error, string logPrefix = "")
    {
        IsFetching = false;
        LastFetched = 0;
        LogError(logPrefix + error);
        ReportError(error, request.OnFail);
    }

    private sealed record Request(
        Action? OnSuccess, Action<string>? OnFail, bool ReplaceLocal, Func<Dictionary<string, string>, string?>? Objection);
}
