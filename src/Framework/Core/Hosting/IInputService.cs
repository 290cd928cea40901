using Engine.Ui.Interaction;

namespace Kestrum;

[ServiceTypeKey("servicesFacade/servicesConfig/inputServiceType", "Kestrum.Input.InputService")]
[ServiceInitializationConfiguration(true)]
public interface IInputService : ICoreService
{
    /// <summary>Switch it off to silence the scene UI. None when the configuration asks for none.</summary>
    PointerRouter? EventSystem { get; }
}
