namespace Game.Content.Downloads;

/// <summary>On an object that the content system spawned: lets go of its bundles when it is destroyed.</summary>
public sealed class AddressableInstanceReleaseOnDestroy : Component
{
    public bool autoRelease = true;

    /// <summary>For an object whose owner releases it in another way.</summary>
    public void DisableAutoRelease() => autoRelease = false;

    protected override void OnDestroyed()
    {
        if (autoRelease)
        {
            ContentSystem.ReleaseInstance(Owner);
        }
    }
}
