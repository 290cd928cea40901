namespace Engine.Hosting;

/// <summary>What kind of device the game takes itself to be on.</summary>
public static class Identity
{
    public static bool IsEditor => false;

    /// <summary>True. Asked only by code that then calls a plug-in or names the store.</summary>
    public static bool RunsOnAndroid => true;
}
