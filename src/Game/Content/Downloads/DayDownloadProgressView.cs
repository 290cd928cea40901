using Game.Base.Sound;

namespace Game.Content.Downloads;

/// <summary>
/// The blocking screen before a day. It shows one of three views: loading (bar and quotes), download (title, size, button, bar)
/// and error (text and Retry). Its tasks end cancelled when it is destroyed.
/// </summary>
public sealed partial class DayDownloadProgressView : Component
{
    public required SceneObject status_PropNode;
    public required Label statusText_Label;
    public required StatusScreen statusScreen;
    public required DownloadingProgressScreen downloadingProgress;
    public required ErrorScreen errorScreen;

    public LocalisedText assetCalculating_localizedString = LocalisedText.Empty;
    public LocalisedText loadingLevel_localizedString = LocalisedText.Empty;
    public LocalisedText theWaitIsOver_localizedString = LocalisedText.Empty;
    public LocalisedText newContent_localizedString = LocalisedText.Empty;
    public LocalisedText download_localizedString = LocalisedText.Empty;
    public LocalisedText downloading_localizedString = LocalisedText.Empty;
    public LocalisedText retry_localizedString = LocalisedText.Empty;
    public LocalisedText internetConnectLost_localizedString = LocalisedText.Empty;
    public LocalisedText downloadFail_localizedString = LocalisedText.Empty;
    public LocalisedText assetLoading_localizedString = LocalisedText.Empty;
    public LocalisedText updatingCatalogs_localizedString = LocalisedText.Empty;
    public LocalisedText initilizing_localizedString = LocalisedText.Empty;

    /// <summary>None as long as no story's data has loaded.</summary>
    public AddressableConfigSO? addressableConfigSO { get; private set; }

    [NotAuthored]
    public AddressableHelper addressableHelper { get; set; } = new();

    /// <summary>The error view has been up, so downloads start without asking again.</summary>
    public bool IsRetry { get; private set; }

    public void AssignConfigData(AddressableConfigSO? contentMap) => addressableConfigSO = contentMap;

    /// <summary>Sets the status line.</summary>
    public void UpdateText(string text) => statusText_Label.Text = text;

    internal void ShowLoading()
    {
        SetActiveStatusView(true);
        SetActiveErrorScreen(false);
        SetActiveProgressView(false);
    }

    protected override void OnDisabled() => StopCycling();

    private static void Click() => SoundManager.Instance?.PlaySFX("click");

    private void SetActiveStatusView(bool show) => status_PropNode.SetActive(show);

    private void SetActiveProgressView(bool show) => downloadingProgress.progress_PropNode.SetActive(show);

    private void SetActiveErrorScreen(bool show) => errorScreen.retry_Propnode.SetActive(show);
}
