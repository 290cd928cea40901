using Kestrum.Config;

namespace Kestrum.Privacy;

/// <summary>What an editor pretends in place of a device. No code of the game reads it.</summary>
public sealed class AdvertisingIdConfigNode : ConfigNode
{
    public const string ConfigKey = "advertising_id";

    public bool maskAdvertisingIdConsentValueWhenNotRequired = true;
    public ConsentStatus editorAdvertisingIdConsentStatus = ConsentStatus.Granted;

    /// <summary>
    /// The shipped values fix it: a new one in every build would change the configuration's hash, and drop stored patches.
    /// </summary>
    public string? editorAdvertisingId = Guid.NewGuid().ToString();

    public override string Key => ConfigKey;
}
