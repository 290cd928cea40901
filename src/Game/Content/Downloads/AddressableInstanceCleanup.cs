namespace Game.Content.Downloads;

/// <summary>Disposes of spawned objects that nobody waits for any more.</summary>
public static class AddressableInstanceCleanup
{
    /// <summary>A load that still runs is left to finish, so what it downloads is not lost.</summary>
    public static void ReleaseAbandoned(ContentHandle<SceneObject>? handle)
    {
        if (handle is { IsValid: true })
        {
            handle.Completed += ReleaseCompleted;
        }
    }

    public static void ReleaseCompleted(ContentHandle<SceneObject> handle)
    {
        if (handle.Status == ContentStatus.Succeeded && handle.Result.Alive() is { } instance)
        {
            EngineLog.Info($"[Addressables] Abandoned instance '{instance.Name}' arrived late -- destroying it and releasing its bundle.");
        }

        handle.Release();
    }
}
