using Engine.Net;

namespace Game.Shell.Boot;

public sealed class NointernetConnection : Component
{
    public static bool IsOffline => !Reachability.IsOnline;

    public static Task WaitForInternetAsync(CancellationToken token, string? context = null) => Frames.Until(() => !IsOffline, token);
}
