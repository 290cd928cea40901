/*
 * Makes sure a day's environments are there before the day is shown. PrepareEnvironmentsAsync,
 * called during a build, asks whether they are already on the device, warms or downloads them
 * accordingly, and then initialises the day's environment manager. Progress goes to the loading
 * screen if one is up.
 */
using Engine.Net;
using Game.Content.Downloads;
using Game.Content.Environments;
using Game.Cutscenes;

namespace Game.DayPlay.Runner;

public sealed partial class LevelManager
{
    private const float BytesInMegabyte = Downloading.BytesInMegabyte;

    private AddressableBundleData? CurrentBundle => addressableConfigSO.Config.GetBundleForLevel(CurrentDay());

    /// <summary>Only the main story's spawner can be asked; with any other the answer is no.</summary>
    public static async Task<bool> DayEnvironmentsOnDeviceAsync(CutSceneEventHandler? day)
    {
        // A missing day, spawner or database, or an empty list, all give no, which sends the
        // caller down the download path.
        if (day.Alive()?.enviromentManager.Alive() is not { enviromentDatabase: { } database, environmentsToSpawn: { Count: > 0 } needed })
        {
            return false;
        }

        var keys = new List<string>();
        foreach (var type in needed)
        {
            // One type without a usable template settles the answer for the whole day.
            if (database.GetPrefab(type) is not { HasKey: true } template)
            {
                return false;
            }

            keys.Add(template.Address);
        }

        var size = ContentSystem.Size(keys);
        await size.Done;
        // Only a query that succeeded with 0 bytes left to fetch counts as on the device; a failed
        // one counts as no. It is read before the handle is released.
        var isOnDevice = size is { Status: ContentStatus.Succeeded, Result: 0 };
        size.Release();
        return isOnDevice;
    }

    private async Task PrepareEnvironmentsAsync(CutSceneEventHandler day)
    {
        if (await DayEnvironmentsOnDeviceAsync(day))
        {
            // Nothing has to be fetched, so the build goes on without waiting for the warm-up.
            EnvironmentPrefetch.WarmCurrentAsync(CurrentBundle, onProgress: null, waitIfRunning: false).Forget();
        }
        else
        {
            await DownloadEnvironmentsAsync();
        }

        // A day without a spawner brings its own set.
        await (day.enviromentManager.Alive()?.Initialize()
            ?? day.ArmyEnviromentManagerReff.Alive()?.Initialize()
            ?? day.baseEnviromentManager.Alive()?.Initialize()
            ?? Task.CompletedTask);
    }

    private async Task DownloadEnvironmentsAsync()
    {
        var screen = LoadingView;
        // Also serves as a flag: it stays null until progress with a known total is reported, so
        // the level text is put back only if it was replaced.
        string? downloading = null;
        await EnvironmentPrefetch.WarmCurrentAsync(CurrentBundle, ShowProgress, waitIfRunning: true);
        if (downloading is not null && screen != null)
        {
            screen.UpdateText(screen.loadingLevel_localizedString.Get());
        }

        void ShowProgress(ByteProgress bytes)
        {
            if (screen != null && bytes.Total > 0)
            {
                downloading ??= screen.downloading_localizedString.Get();
                screen.UpdateText(
                    Invariant($"{downloading} {bytes.Downloaded / BytesInMegabyte:F1} / {bytes.Total / BytesInMegabyte:F1} MB"));
            }
        }
    }
}
