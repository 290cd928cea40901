using Kestrum.Config;
using Kestrum.Logging;

namespace Kestrum.Input;

public sealed class InputConfig : ConfigNode
{
    public const string ConfigKey = "inputConfig";
    public const string DefaultNodeFileName = "Input Config Node";

    public bool createEventSystem = true;

    public override string Key => ConfigKey;
}

/// <summary>Stands in the scene tree for the engine's pointer router, which itself needs no object to run.</summary>
public sealed class EventSystem : Component;

[RequiredServices]
[InitializeAfterServices(typeof(ILoggerConfiguratorService))]
public sealed class InputService : CoreService, IInputService
{
    public EventSystem? EventSystem { get; private set; }

    protected override void Initialize()
    {
        if (Core.Config.GetConfigNode<InputConfig>(InputConfig.ConfigKey)?.createEventSystem != false)
        {
            EventSystem = new SceneObject("Event System").Add<EventSystem>();
            Scenes.KeepAcrossScenes(EventSystem.Owner);
        }
    }

    protected override void Deinitialize() => Things.Destroy(EventSystem.Alive()?.Owner);
}

/// <summary>The former name of <see cref="InputService"/>, kept so that old data still resolves.</summary>
public sealed class DefaultInputModule;
