using Engine.Net;

namespace Game.Base.Device;

/// <summary>Asks the device about its network, without a request.</summary>
public static class GeneralManager
{
    public static bool CheckInternetConnection() => Reachability.IsOnline;
}
