namespace Game.Shell.RemoteConfig;

/// <summary>A data asset whose fields a remote value may overwrite.</summary>
public abstract class BaseRemoteConfigScriptable : DataAsset;

/// <summary>Which remote values overwrite which assets.</summary>
public sealed class RemoteConfigInfoScriptableList : DataAsset
{
    [Items]
    public RemoteConfigInfoScriptable?[] rcList = [];
}

/// <summary>One remote key, and the asset that its JSON is laid over.</summary>
public sealed class RemoteConfigInfoScriptable : DataAsset
{
    public string remoteConfigKey = "";
    public required BaseRemoteConfigScriptable target;

    public void DumpJson() => EngineLog.Info(Json.Write(target, indented: true));
}

/// <summary>A data asset that names the remote key which replaces its data.</summary>
public abstract class GameConfig : DataAsset
{
    public string key = "";

    public void DumpJson() => EngineLog.Info(Json.Write(this, indented: true));
}

/// <summary>Switches for builds that run without remote values.</summary>
public sealed class RemoteConfigDefaultValues_SO : DataAsset
{
    public bool isDebugModeOn;
}
