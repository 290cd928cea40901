using System.Text.Json;
using Engine.Net;
using Engine.Plugins;
using Engine.Runtime;
using Engine.Serialisation;
using Kestrum;
using Kestrum.Firebase;
using Simulation.Backend;

namespace Simulation.RemoteConfig;

/// <summary>
/// The remote-values SDK. It downloads from the backend, answers on a worker, and tells of later changes by itself. Its cache lasts
/// for one run, so that a tester's restart always fetches. Next result of a fetch: "fail"; "empty", a success without values;
/// "garbage", a success without data.
/// </summary>
[PluginClass(AndroidFirebaseRemoteConfig.FirebaseRemoteConfigJavaClass)]
public sealed class SimulatedRemoteConfig : Plugin
{
    public const string Address = "https://config.marvane.invalid/remote-values";

    private const double TimeLimit = 10;

    private PluginListener? _listener;
    private double _cacheSeconds;
    private double _cacheEnds;
    private Dictionary<string, string>? _values;
    private Task? _downloads;

    public SimulatedRemoteConfig() => Session.Find<LocalBackend>()?.RemoteValues.Changed += Refresh;

    public SimulatedRemoteConfig GetInstance() => this;

    public void SetVantryProxyListener(PluginListener listener) => _listener = listener;

    public void Initialize(long minimumFetchInterval)
    {
        _cacheSeconds = minimumFetchInterval;
        Answer(() => _listener?.Invoke("InitializeSucceeded"), AnswerThread.Worker);
    }

    public void Fetch(bool ignoreCache)
    {
        // A tester who comes back to the window may have edited their values.
        Core.FramewrightHost?.ApplicationFocus -= OnFocus;
        Core.FramewrightHost?.ApplicationFocus += OnFocus;

        switch (Switches.TakeNextResult())
        {
            case "fail":
                Answer(() => _listener?.Invoke("FetchFailed"), AnswerThread.Worker);
                break;
            case "empty":
                Answer(() => Succeed(new FetchData(fetched: true, [], [])), AnswerThread.Worker);
                break;
            case "garbage":
                Answer(() => Succeed(null), AnswerThread.Worker);
                break;
            case var _ when !ignoreCache && _values is { } cached && GameClock.RealNow < _cacheEnds:
                Answer(() => Succeed(new FetchData(fetched: false, cached, [])), AnswerThread.Worker);
                break;
            default:
                Answer(() => Queue(isFetch: true));
                break;
        }
    }

    private static Dictionary<string, string>? Parse(HttpResult answer)
    {
        try
        {
            return answer.IsSuccess ? Json.Read<Dictionary<string, string>>(answer.Text) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private void Succeed(FetchData? data) => _listener?.Invoke("FetchSucceeded", [data]);

    private void OnFocus(bool hasFocus)
    {
        if (hasFocus)
        {
            Refresh();
        }
    }

    private void Refresh()
    {
        _cacheEnds = 0;
        if (_downloads is not null)
        {
            Answer(() => Queue(isFetch: false));
        }
    }

    // One after the other, so that an older answer never overtakes a newer one.
    private void Queue(bool isFetch)
    {
        _downloads = DownloadAsync(_downloads, isFetch);
        _downloads.Forget();
    }

    private async Task DownloadAsync(Task? before, bool isFetch)
    {
        await (before ?? Task.CompletedTask);
        var answer = await Http.SendAsync(HttpRequest.Get(Address, TimeLimit));
        var known = before is null ? null : _values ?? [];
        if (await BackgroundWork.Run(() => Tell(Parse(answer), known, isFetch)) is { } values)
        {
            _values = values;
            _cacheEnds = GameClock.RealNow + _cacheSeconds;
        }
    }

    /// <param name="known">What the game has been told so far; none before the first answer, which is no update.</param>
    private Dictionary<string, string>? Tell(Dictionary<string, string>? values, Dictionary<string, string>? known, bool isFetch)
    {
        if (values is not null && known is not null && FetchData.Between(known, values) is { } changes)
        {
            _listener?.Invoke("UpdateValues", changes);
        }

        if (isFetch && values is null)
        {
            _listener?.Invoke("FetchFailed");
        }
        else if (isFetch && values is not null)
        {
            Succeed(new FetchData(fetched: true, values, []));
        }

        return values;
    }
}
