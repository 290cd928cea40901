using Game.Shell.Boot;

namespace MyAddressableUtilitySystem;

/// <summary>Where downloadable content lies, and which version of it the game asks for.</summary>
public static class MyAddressableUtility
{
    /// <summary>Has a folder for each content version.</summary>
    public const string AddressbleRemoteUrl = "https://content.marvane.invalid/marvane/Addressables";

    public const string DatabaseRemoteUrl = "https://database.marvane.invalid/Production/";

    /// <summary>The version that this launch started with; once the remote values are in, the one that the next will start with.</summary>
    public static string AddessableVersion
    {
        get => Session.State<State>().Version;
        set => Session.State<State>().Version = value;
    }

    private sealed class State
    {
        public string Version { get; set; } = GameInit.DEFAULT_ADDRESSABLE_VERSION;
    }
}
