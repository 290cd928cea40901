using Engine.Ui.Interaction;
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

/// <summary>Makes the one pointer router that serves every scene.</summary>
[RequiredServices]
[InitializeAfterServices(typeof(ILoggerConfiguratorService))]
public sealed class InputService : CoreService, IInputService
{
    public PointerRouter? EventSystem { get; private set; }

    protected override void Initialize()
    {
        if (Core.Config.GetConfigNode<InputConfig>(InputConfig.ConfigKey)?.createEventSystem != false)
        {
            EventSystem = new SceneObject("Event System").Add<PointerRouter>();
            Scenes.KeepAcrossScenes(EventSystem.Owner);
        }
    }

    protected override void Deinitialize() => Things.Destroy(EventSystem.Alive()?.Owner);
}

/// <summary>The former name of <see cref="InputService"/>, kept so that old data still resolves.</summary>
public sealed class DefaultInputModule;
