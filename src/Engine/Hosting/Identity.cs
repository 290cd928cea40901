namespace Engine.Hosting;

/// <summary>What kind of device the game takes itself to be on. These are four separate questions; none follows from another.</summary>
public static class Identity
{
    /// <summary>False: the pointer is a mouse.</summary>
    public static bool IsMobile => false;

    public static bool IsEditor => false;

    /// <summary>True: the plug-in host answers calls by Java class name.</summary>
    public static bool HasJavaBridge => true;

    /// <summary>True. Asked only by code that then calls a plug-in or names the store.</summary>
    public static bool RunsOnAndroid => true;
}
