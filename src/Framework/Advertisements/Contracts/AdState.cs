namespace Kestrum.Advertisements;

/// <summary>Where a provider, or the ad unit above it, stands.</summary>
public enum AdState
{
    PreInitialization = 0,
    Preparing = 1,
    PrepareFailed = 2,
    Ready = 3,
    WillShow = 4,
    Showing = 5,
    ShowFailed = 6,
    Clicked = 7,
    Hidden = 8,

    /// <summary>The show is over, and the provider's current result is final.</summary>
    Finished = 9,

    /// <summary>A unit without a current provider.</summary>
    Default = 10,
}

/// <summary>Main thread only.</summary>
public interface IAdState
{
    AdState State { get; }

    Action<AdState>? StateChanged { get; set; }
}
