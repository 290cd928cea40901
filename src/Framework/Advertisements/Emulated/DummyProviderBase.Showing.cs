/*
 * Runs the show of an emulated provider. Show creates the result and then either starts ShowAsync
 * or, without a loaded ad or a view, goes straight to Finished. ShowAsync waits for the configured
 * delay, opens the view and holds on until it is gone, while the callbacks of the view update the
 * state and CurrentResult.
 */
using Kestrum.Utility;

namespace Kestrum.Advertisements.Dummy;

// An emulated show never reports ShowFailed: it finishes without success. One that succeeds reports Finished twice, as some SDKs do.
public abstract partial class DummyProviderBase<T>
{
    public void Show(string placement, string? customData) => Show(placement);

    public void Show(string placement)
    {
        CheckDisplayHandler();
        if (adDisplayHandler is { IsShowing: true })
        {
            Log.Info($"{Tag} ALready showing, aborting");
            return;
        }

        Log.Info($"{Tag} Show() called, IsReady={IsReady}");
        // Created before the checks, so that a show which fails at once also leaves a result of
        // its own to read at Finished.
        var result = CreateResult(placement);
        result.ProviderType = GetType();
        CurrentResult = result;
        if (IsReady && configuration is not null && adDisplayHandler is not null)
        {
            ShowAsync(placement, result, configuration, adDisplayHandler).Forget();
            return;
        }

        result.ErrorDescription = IsReady ? "There is no view to show" : "Was not ready when showing";
        Log.Info($"{Tag} Show() called with IsReady={IsReady}, moving to finished");
        SetState(AdState.Finished);
    }

    protected virtual IAdDisplayHandler? CreateDisplayHandler() => configNode.CreateAdShowerInstance<T>(ProviderType);

    private void CheckDisplayHandler()
    {
        // The callbacks are attached once, together with the creation of the view; attaching them
        // at each show would multiply the reports. When no view could be created, the next Show
        // tries again.
        if (adDisplayHandler is null)
        {
            adDisplayHandler = CreateDisplayHandler();
            adDisplayHandler?.Shown += OnShown;
            adDisplayHandler?.Hidden += () => SetState(AdState.Finished);
            adDisplayHandler?.Clicked += OnClicked;
            adDisplayHandler?.SetConfig(configuration);
        }
    }

    private async Task ShowAsync(string placement, T result, DummyAdConfiguration settings, IAdDisplayHandler view)
    {
        var watch = new TimeTracker();
        if (settings.showDelay > 0f)
        {
            await WaitAsync(settings.showDelay);
        }

        if (!settings.showSuccessfully)
        {
            Log.Info($"{Tag} Ad failing due to configuration.showSuccessfully after {watch}");
            SetState(AdState.Finished);
            return;
        }

        Log.Info($"{Tag} ShowAd() called. after {watch}");
        view.ShowAd(placement);
        // The loaded ad is used up. This must come before the automatic Prepare below, which
        // returns at once while the provider is ready.
        SetReady(false);
        if (settings.prepareAutomaticallyOnShow)
        {
            Log.Info($"{Tag} Preparing automatically");
            // With a delay of 0.2 and a prepare time of 2 seconds, Ready arrives about 2.2 seconds
            // into the show, before an ad of 3 seconds is over.
            await WaitAsync(settings.delayForPrepareDuringShow);
            Prepare(placement);
        }

        await Frames.Until(() => !view.IsShowing, _life.Token);

        // The next show may have begun meanwhile, and must not be ended by this one.
        if (CurrentResult == result)
        {
            SetState(AdState.Finished);
        }

        Log.Info($"{Tag} Dummy impression finished {watch}");
    }

    private void OnShown()
    {
        // Success is settled when the ad appears, not when it ends, so an ad that is closed early
        // still counts.
        CurrentResult?.WasSuccess = true;
        SetState(AdState.Showing);
    }

    private void OnClicked()
    {
        Log.Info($"Ad clicked {typeof(T).Name}!");
        CurrentResult?.WasClicked = true;
        Clicked?.Invoke();
    }
}
