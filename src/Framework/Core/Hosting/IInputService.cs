using Kestrum.Input;

namespace Kestrum;

[ServiceTypeKey("servicesFacade/servicesConfig/inputServiceType", "Kestrum.Input.InputService")]
[ServiceInitializationConfiguration(true)]
public interface IInputService : ICoreService
{
    /// <summary>None when the configuration asks for none.</summary>
    EventSystem? EventSystem { get; }
}
