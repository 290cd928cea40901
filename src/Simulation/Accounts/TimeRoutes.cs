using Simulation.Backend;

namespace Simulation.Accounts;

/// <summary>The account server's clock, which the game trusts more than the device's.</summary>
internal sealed class TimeRoutes : IBackendRoutes
{
    public void MapOnto(LocalBackend backend) => backend.Map(
        "time", "https://accounts.marvane.invalid/Client/GetTime",
        context => context.SendJsonAsync(new { Time = backend.Now.UtcDateTime }));
}
