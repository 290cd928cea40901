namespace Simulation.Backend;

/// <summary>
/// A feature's part of the backend. Every such class of this project is found, and made without arguments, when a session starts.
/// </summary>
public interface IBackendRoutes
{
    void MapOnto(LocalBackend backend);
}

/// <summary>What any host answers when no feature knows better.</summary>
internal sealed class FallbackRoutes : IBackendRoutes
{
    public void MapOnto(LocalBackend backend)
    {
        backend.Map("files", "*", backend.Folder.SendAsync);
        backend.Map("ping", "/", _ => Task.CompletedTask);
    }
}
