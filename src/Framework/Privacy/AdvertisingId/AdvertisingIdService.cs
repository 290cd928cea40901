namespace Kestrum.Privacy;

/// <summary>Shares the platform's request among its callers, and keeps the answer with which the status last changed.</summary>
public abstract class AdvertisingIdService : CoreService, IAdvertisingIdService
{
    private TaskCompletionSource<AdvertisingIdInfo>? _pending;
    private AdvertisingIdInfo? _kept;

    public event Action<ConsentStatus>? ConsentStatusChanged;

    public async Task<AdvertisingIdInfo> GetAdvertisingIdInfoAsync()
    {
        Log.InfoFormat("{0}::GetAdvertisingIdInfo", GetType().Name);
        return await (_pending?.Task ?? Request());
    }

    public ConsentStatus GetCachedConsentStatus() => _kept?.ConsentStatus ?? ConsentStatus.Unknown;

    /// <summary>For the platform's bridge, on the main thread. An answer that nobody asked for is ignored.</summary>
    public void OnAdvertisingIdInfoReceived(AdvertisingIdInfo info)
    {
        Log.InfoFormat(
            "{0}::OnAdvertisingIdInfoReceived AdvertisingIdInfo.ConsentStatus: {1} AdvertisingIdInfo.Id: {2}",
            GetType().Name, info.ConsentStatus, info.Id);
        if (_pending is not { } request)
        {
            return;
        }

        _pending = null;
        if (_kept?.ConsentStatus != info.ConsentStatus)
        {
            _kept = info;
            EngineLog.GuardEach(ConsentStatusChanged, listener => listener(info.ConsentStatus));
        }

        request.SetResult(info);
    }

    protected abstract void FetchAdvertisingIdInfo();

    protected override void Initialize()
    {
    }

    protected override void Deinitialize()
    {
    }

    private Task<AdvertisingIdInfo> Request()
    {
        var request = new TaskCompletionSource<AdvertisingIdInfo>();
        _pending = request;
        try
        {
            FetchAdvertisingIdInfo();
            return request.Task;
        }
        catch
        {
            // Or every later caller would join a request that never left.
            _pending = null;
            throw;
        }
    }
}
