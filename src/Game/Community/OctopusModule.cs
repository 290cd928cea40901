namespace Game.Community;

// Stand-in
/// <summary>There is no community to join: the module only notes that it was started.</summary>
public sealed class OctopusModule : Component
{
    public void Init(Octopus.RemoteConfigData record) =>
        EngineLog.Info($"[Octopus] No community in this build (enabled: {record.octopus_enabled}).");
}

public static class Octopus
{
    public sealed class RemoteConfigData
    {
        public bool octopus_enabled;
    }
}
