using Game.Economy.Ads;
using Game.Shell;

namespace Game.Content.Downloads;

/// <summary>Holds the blocking download screen on the main canvas: makes it when it is shown and destroys it when it is hidden.</summary>
public sealed class GeneralDownloadingProgressView : Component
{
    public required DayDownloadProgressView dayDownloadProgressView_Prefab;

    /// <summary>While it is true, the banner stays away.</summary>
    public static bool IsBlockingScreenVisible
    {
        get => Session.State<State>().IsVisible;
        private set => Session.State<State>().IsVisible = value;
    }

    /// <summary>None while hidden.</summary>
    public DayDownloadProgressView? dayDownloadProgressView { get; private set; }

    /// <summary>Shows the loading view. A screen that is already up keeps its download service and its bar.</summary>
    public void SpawnDownloadScreen(AddressableHelper service)
    {
        if (dayDownloadProgressView.Alive() is not { } view)
        {
            view = dayDownloadProgressView = Things.Clone(dayDownloadProgressView_Prefab, Placement);
            view.addressableHelper = service;
        }

        view.Owner.SetActive(true);
        view.ShowLoading();
        view.AssignConfigData(App.Current.gameSO.AddressableConfigSO);
        Owner.SetActive(true);
        IsBlockingScreenVisible = true;
        VXSDKAdsManager.instance.HideBanner();
    }

    /// <summary>Whoever still awaits the view is cancelled.</summary>
    public void Hide()
    {
        IsBlockingScreenVisible = false;
        Owner.SetActive(false);
        if (dayDownloadProgressView.Alive() is { } view)
        {
            view.Owner.SetActive(false);
            Things.Destroy(view.Owner);
        }

        dayDownloadProgressView = null;
        VXSDKAdsManager.instance.RefreshBanner();
    }

    protected override void OnDisabled() => IsBlockingScreenVisible = false;

    private sealed class State
    {
        public bool IsVisible { get; set; }
    }
}
