namespace Kestrum.Privacy;

/// <summary>The permissions that the system grants while the game runs, by their native names.</summary>
public interface INativePermissionsService : ICoreService
{
    /// <summary>On the platform's thread. A denial with "don't ask again" raises nothing.</summary>
    event Action<NativePermission>? PermissionRequestCompleted;

    bool IsPermissionGranted(string permission);

    /// <summary>Any thread.</summary>
    void RequestRuntimePermission(string permission);
}
