/*
 * Holds the settings of the attribution SDK and checks them. An older node is migrated when it is
 * read, before it is written and when it is validated; a stored flag ensures that this happens
 * once. IsValid rejects a node whose invite links lack a fitting template id, whereas a missing
 * dev key only brings a warning before a build.
 */
using Kestrum.Config;
using Kestrum.Sdks;

namespace Kestrum.Attribution;

public enum AppsFlyerCustomerUserIdSource
{
    GameServices = 0,
    DeveloperProvided = 1,
}

/// <summary>Where the app is published. The order is stored data.</summary>
public enum Store
{
    invalid, ios, google_play, amazon, samsung, huawei, xiaomi, steam, azerion, epic_android,
    one_store, nintendo, windows, webgl, bemobi, now_gg, epic, crazy_games, other,
}

public enum StoreKitVersion
{
    SK1 = 0,
    SK2 = 1,
}

public sealed class AppsFlyerConfigNode : ConfigNode, IPreBuildCheck
{
    public const string ConfigKey = "appsFlyer";
    public const string DefaultNodeFileName = "AppsFlyer Config Node";

    private const int OneLinkIdLength = 4;

    /// <summary>Never log it.</summary>
    public string? devKey;

    /// <summary>
    /// Overwritten by the migration as long as customerUserIdSourceMigrationCompleted is false.
    /// Code that sets this on a new node has to set that flag too.
    /// </summary>
    public AppsFlyerCustomerUserIdSource customerUserIdSource;

    /// <summary>Not looked at: the SDK always starts by itself.</summary>
    public bool startAutomatically = true;

    /// <summary>What older configurations have instead of <see cref="customerUserIdSource"/>.</summary>
    public bool startRequiresCustomUserId;

    /// <summary>
    /// A stored node without this field reads as false, which is what marks it as still to be
    /// migrated.
    /// </summary>
    public bool customerUserIdSourceMigrationCompleted;
    public bool usePurchaseConnector = true;
    /// <summary>
    /// While this is on, the node is valid only with a oneLinkId of the right length.
    /// </summary>
    public bool userInviteAttribution;

    /// <summary>The template of invite links.</summary>
    public string? oneLinkId;

    public bool debugMode;
    public bool purchaseConnectorSandbox;
    public Store storeVariant;
    public StoreKitVersion storeKitVersion;

    /// <summary>For all time-limited sources together; 0 waits for ever.</summary>
    public float additionalDataTimeoutSeconds = AppsFlyerAdditionalDataController.DefaultTimeout;

    public override string Key => ConfigKey;

    public override bool IsValid
    {
        get
        {
            // Only the length is checked. With invites on, "ab12" passes, while "ab1" and null do
            // not, since a null length is not equal to 4. With invites off the id does not matter.
            if (!userInviteAttribution || oneLinkId?.Length == OneLinkIdLength)
            {
                return base.IsValid;
            }

            ModuleLog.Warning(this, string.IsNullOrEmpty(oneLinkId)
                ? "one link ID is empty."
                : "one link ID didn't contain the correct format, and should have 4 characters.");
            return false;
        }
    }

    public override void OnDeserialization(object? sender) => MigrateCustomerUserIdSourceIfNeeded();

    public override void OnWillSerialize() => MigrateCustomerUserIdSourceIfNeeded();

    /// <summary>
    /// The single | is needed: with || a migration that returns true would skip base.Validate.
    /// </summary>
    public override bool Validate() => MigrateCustomerUserIdSourceIfNeeded() | base.Validate();

    public void CheckBeforeBuild(Action<string> error, Action<string> warning)
    {
        if (string.IsNullOrEmpty(devKey))
        {
            warning("AppsFlyer dev key is empty.");
        }
    }

    /// <summary>
    /// True only in the call that changed the node, which lets Validate report the change.
    /// </summary>
    private bool MigrateCustomerUserIdSourceIfNeeded()
    {
        if (customerUserIdSourceMigrationCompleted)
        {
            return false;
        }

        // A node that has neither field ends up with GameServices, because the old flag is then
        // false.
        customerUserIdSource =
            startRequiresCustomUserId ? AppsFlyerCustomerUserIdSource.DeveloperProvided : AppsFlyerCustomerUserIdSource.GameServices;
        customerUserIdSourceMigrationCompleted = true;
        ModuleLog.Info(this, "Migrated legacy Customer User ID config fields to customerUserIdSource.");
        return true;
    }
}
