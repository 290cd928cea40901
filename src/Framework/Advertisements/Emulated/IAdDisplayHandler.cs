namespace Kestrum.Advertisements.Dummy;

/// <summary>What puts an emulated ad on the screen.</summary>
public interface IAdDisplayHandler
{
    Action? Shown { get; set; }

    Action? Clicked { get; set; }

    Action? Hidden { get; set; }

    bool IsShowing { get; }

    void SetConfig(DummyAdConfiguration? configuration);

    void ShowAd(string placement);

    void HideAd();

    void Deinitialize();
}

/// <summary>How test tools change an emulated provider while the game runs.</summary>
public interface IDummyAdProvider<T> : IAdUnitProvider<T>, IDummyProvider where T : class, IAdResult
{
    void SetConfiguration(DummyAdConfiguration configuration);

    void SetFailPrepare(bool fails);

    void SetShowWillSucceed(bool succeeds);

    void SetShowWillFail(bool fails);

    void Reset();
}
