using Kestrum.Initialization;

namespace Kestrum.WebConfigurator;

/// <summary>Takes the patch from the web configurator alone, once the services run. All instances share one download.</summary>
public sealed class WebConfiguratorRemoteConfigHandler : IRemoteConfigHandler
{
    private const string Name = ConfigDiffController.LogName;

    public static bool IsLoadingRemoteConfig => Shared.IsLoading;

    public static bool IsRemoteConfigLoaded => Shared.IsLoaded;

    public bool IsAwaitable => false;

    private static Progress Shared => Session.State<Progress>();

    private static WebConfiguratorService? Service => Core.GetService<WebConfiguratorService>();

    public void Initialize(Action? configDownloaded)
    {
        Shared.InitializationCallback += configDownloaded;
        if (IsLoadingRemoteConfig)
        {
            Log.Info(Name + " config download already in progress");
            return;
        }

        Log.Info(Name + " starting config download");
        Shared.IsLoading = true;
        CoreStart.Then(Download);
    }

    public void Deinitialize(Action? callback)
    {
        Service?.ConfigDiffDownloaded -= Apply;
        callback?.Invoke();
    }

    private static void Download()
    {
        Core.InitializationSucceeded -= Download;
        Service?.ConfigDiffDownloaded -= Apply;
        Service?.ConfigDiffDownloaded += Apply;
        Service?.DownloadConfigDiff(Finish);
    }

    private static void Apply(string? diff) => Service?.ApplyConfigDiff(diff);

    private static void Finish(bool success, string? text)
    {
        Log.InfoFormat(Name + " diff download result isSuccess = '{0}'", success);
        if (!success)
        {
            Apply(Service?.GetLastDownloadedConfigDiff());
        }

        var callback = Shared.InitializationCallback;
        Shared.InitializationCallback = null;
        Shared.IsLoaded = true;
        Shared.IsLoading = false;
        callback?.Invoke();
    }

    private sealed class Progress
    {
        public Action? InitializationCallback { get; set; }

        public bool IsLoading { get; set; }

        public bool IsLoaded { get; set; }
    }
}
