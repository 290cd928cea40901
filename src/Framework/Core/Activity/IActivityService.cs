using Kestrum.Config;

namespace Kestrum;

/// <summary>
/// A stretch in which the player must wait. Entries are counted: it ends when the last one has exited. Callbacks get true on success.
/// </summary>
[ServiceTypeKey("servicesFacade/servicesConfig/activityModuleType", "Kestrum.ActivityService")]
[ServiceInitializationConfiguration(true)]
public interface IActivityService : ICoreService
{
    bool IsEntered { get; }

    void Enter(bool withTransition = true, Action<bool>? callback = null);

    void Enter(Action<bool> callback);

    void Exit(bool withTransition = true, Action<bool>? callback = null);

    void Exit(Action<bool> callback);
}

public sealed class ActivityConfig : ConfigNode
{
    public const string ConfigKey = "activityConfig";
    public const string DefaultNodeFileName = "Activity Config Node";

    /// <summary>The state that the state service sits in during an activity.</summary>
    public string? activityStateKey = "activity";

    public override string Key => ConfigKey;
}

/// <summary>The former name of <see cref="ActivityService"/>, kept so that old data still resolves.</summary>
public sealed class ActivityModule;
