using static Game.Content.Downloads.AddressableHelper;

namespace Game.Content.Downloads;

/// <summary>Fetches the next day while this one is played. It shows nothing, and its failures only reach the log.</summary>
public sealed class DayDownloadProgressViewAuto : Component
{
    /// <summary>For testers; no shipped scene has one.</summary>
    public Label? statusText_Label;

    [NotAuthored]
    public AddressableConfigSO? addressableConfigSO { get; set; }

    /// <summary>The same as the blocking screen's, so that a day fetched here starts without it.</summary>
    [NotAuthored]
    public AddressableHelper addressableHelper { get; set; } = new();

    public void AssignConfigData(AddressableConfigSO? contentMap) => addressableConfigSO = contentMap;

    public void UpdateText(string text) => statusText_Label.Alive()?.Text = text;

    /// <summary>True once the bundle's background labels are on the device.</summary>
    /// <exception cref="NoInternetException"/>
    /// <exception cref="DownloadFailedException"/>
    public async Task<bool> StartDownaload(AddressableBundleData? bundle)
    {
        await DownloadLevel(bundle);
        return true;
    }

    private async Task DownloadLevel(AddressableBundleData? bundle)
    {
        if (!await InternetUtility.IsInternetAvailable(InternetUtility.UsualTimeoutSeconds))
        {
            throw new NoInternetException();
        }

        if (bundle is null)
        {
            EngineLog.Info("Failed download from addressable bundle");
        }
        else if (!addressableHelper.CheckIsDownloaded(bundle.backgroundLabel))
        {
            await FetchAsync(bundle.backgroundLabel);
        }
    }

    private async Task FetchAsync(string[] labels)
    {
        try
        {
            if (!(await addressableHelper.IsDownloaded(labels)).isDownloaded)
            {
                EngineLog.Info($"Is downloaded or not {false}");
            }

            await addressableHelper.DownloadWithProgress(labels, onProgress: null);
            addressableHelper.AddDownloadedKey(labels);
        }
        catch (Exception cause)
        {
            var failure = new DownloadFailedException(cause);
            EngineLog.Error("Download Failed: " + cause.Message);
            EngineLog.Error(failure.ToString());
            throw failure;
        }
    }
}
