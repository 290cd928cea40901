/*
 * Serves the backend's remote values as JSON at the address SimulatedRemoteConfig downloads from,
 * asking for them anew on each request.
 */
using Simulation.Backend;

namespace Simulation.RemoteConfig;

internal sealed class RemoteValueRoutes : IBackendRoutes
{
    public void MapOnto(LocalBackend backend) => backend.Map(
        "remote", "GET " + SimulatedRemoteConfig.Address, context => context.SendJsonAsync(backend.RemoteValues.All()));
}
