namespace Kestrum.GameServices;

/// <summary>The store's player accounts. This game has no such service; attribution would name the player by it.</summary>
[ServiceIdentifyingType]
[ServiceInitializationConfiguration(true)]
public interface IGameServicesService : ICoreService
{
    event Action? LogInSuccessful;

    event Action? LogInFailed;

    bool IsLoggedIn { get; }

    string? PlayerID { get; }
}
