namespace Kestrum.Advertisements;

public interface IAdStateChangeEvents<out T> where T : class, IAdResult
{
    event Action? Ready;

    event Action? PrepareFailed;

    event Action? WillShow;

    event Action? Showing;

    event Action? ShowFailed;

    event Action? Clicked;

    /// <summary>Once for every show that was attempted, a failed one too.</summary>
    event Action<T>? Finished;
}

/// <summary>An ad unit. Requests return at once; those without a placement use "default".</summary>
public interface IAdUnitControllerBase : IAdState
{
    bool IsReady { get; }

    bool IsShowing { get; }

    /// <summary>Told the outcome of every prepare.</summary>
    Action<bool>? AvailabilityChanged { get; set; }

    void Initialize();

    void Deinitialize();

    void Prepare(string placement);

    void Show(string placement);

    void Show(string placement, string? customData);

    void Prepare();

    void Show();
}

/// <summary>Callbacks are called once. That of a request which is ignored waits for the outcome of the one that is served.</summary>
public interface IAdUnitController<T> : IAdUnitControllerBase, IAdStateChangeEvents<T> where T : class, IAdResult
{
    IAdUnitProvider<T>? CurrentProvider { get; }

    IReadOnlyList<IAdUnitProvider<T>> Providers { get; }

    void Prepare(Action<bool>? prepareCallback, string placement);

    void Show(Action<T>? resultCallback, string placement);

    void Show(Action<T>? resultCallback, string placement, string? customData);

    void Prepare(Action<bool>? prepareCallback);

    void Show(Action<T>? resultCallback);

    void Initialize(List<IAdUnitProvider<T>> suppliedProviders, ISelector<T>? selector);
}

public interface IBannerController : IAdUnitController<IBannerAdResult>
{
    void Hide();

    void Destroy();
}

public interface IInterstitialController : IAdUnitController<IInterstitialAdResult>;

public interface IRewardedController : IAdUnitController<IRewardedAdResult>;
