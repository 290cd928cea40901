using Kestrum.Sdks;

namespace Kestrum.Privacy;

/// <summary>Either the codes or the error.</summary>
public readonly record struct UsercentricsLocalizationResult(string? countryCode, string? regionCode)
{
    public UsercentricsLocalizationResult(string? error)
        : this(null, null) => this.error = error;

    public string? error { get; }
}

/// <summary>Where the consent platform believes the player to be. Main thread.</summary>
public static class UsercentricsLocalization
{
    /// <summary>The platform is asked once a run: its answer is kept, even when that is an error.</summary>
    public static async Task<UsercentricsLocalizationResult> GetCountryAndRegion()
    {
        var lookup = Session.State<Lookup>();
        if (lookup.Kept is { } kept)
        {
            return kept;
        }

        if (lookup.IsPending)
        {
            Log.Error("GetCountryAndRegion is unable to Usercentrics status, this instance is already busy obtaining status.");
            return new("Unable to get Usercentrics status: another method is already obtaining status.");
        }

        var answer = new TaskCompletionSource<UsercentricsLocalizationResult>();
        lookup.IsPending = true;
        try
        {
            lookup.Wrapper.CheckCountryAndRegion(result => answer.TrySetResult(result));
            var place = await answer.Task;
            lookup.Kept = place;
            return place;
        }
        finally
        {
            lookup.IsPending = false;
        }
    }

    private sealed class Lookup
    {
        public UsercentricsLocalizationResult? Kept { get; set; }

        public bool IsPending { get; set; }

        public UsercentricsNativeProxyWrapper Wrapper => field ??= PlatformBridge.Create<UsercentricsNativeProxyWrapper>();
    }
}
