namespace Game.Base.SceneAids;

/// <summary>Its object outlives the scene.</summary>
public sealed class DoNotDestroyObject : Component
{
    protected override void OnWake() => Scenes.KeepAcrossScenes(Owner);
}

// Documents may carry these to mark an object. They do nothing.
public sealed class HandPointer : Component;

public sealed class AdsManager : Component;

public sealed class GAHyperBidIntegration : Component;
