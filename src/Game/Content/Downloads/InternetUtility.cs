using Engine.Net;

namespace Game.Content.Downloads;

public static class InternetUtility
{
    /// <summary>What the downloaders allow the check.</summary>
    public const int UsualTimeoutSeconds = 5;

    private const string ReachabilityAddress = "https://www.marvane.invalid/";

    /// <summary>False for every kind of failure; never throws.</summary>
    public static async Task<bool> IsInternetAvailable(int timeoutSeconds) =>
        (await Http.SendAsync(HttpRequest.Head(ReachabilityAddress, timeoutSeconds))).IsSuccess;
}
