using Kestrum.Config;

namespace Kestrum.Firebase;

/// <summary>For build tools; nothing reads it while the game runs.</summary>
public sealed class FirebaseCloudMessagingConfigNode : ConfigNode
{
    public const string ConfigKey = "firebase";
    public const string DefaultNodeFileName = "Firebase Cloud Messaging Config Node";

    public bool pushManual;
    public bool developmentForApsEnvironment;
    public bool requestPermissionOnStart = true;

    public override string Key => ConfigKey;
}
