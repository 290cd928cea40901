using Kestrum.Firebase;

namespace Kestrum.Advertisements.Metica;

[ServiceIdentifyingType]
public interface IMeticaService : ICoreService
{
    event Action<MeticaUserGroup?>? UserGroupChanged;

    /// <summary>None until the SDK has named one.</summary>
    MeticaUserGroup? UserGroup { get; }
}

/// <summary>Keeps the group that the SDK puts the player in, and mirrors it into analytics.</summary>
[InitializeAfterServices(typeof(IFirebaseService))]
public sealed class MeticaService : CoreService, IMeticaService
{
    public const string MeticaUserGroupPropertyName = "metica_user_group";

    private bool _wasReported;

    public event Action<MeticaUserGroup?>? UserGroupChanged;

    public MeticaUserGroup? UserGroup { get; private set; }

    /// <summary>No group counts as holdout in analytics, also when that is the first thing heard.</summary>
    public void UpdateUserGroup(MeticaUserGroup? group)
    {
        var isChange = group != UserGroup;
        UserGroup = group;
        if (isChange || !_wasReported)
        {
            _wasReported = true;
            var name = group == MeticaUserGroup.Trial ? "trial" : "holdout";
            MeticaEnvironment.GetFirebaseService()?.SetUserPropertyString(MeticaUserGroupPropertyName, name);
        }

        if (isChange)
        {
            UserGroupChanged?.Invoke(group);
        }
    }

    public void ResetState()
    {
        UserGroup = null;
        _wasReported = false;
    }

    protected override void Initialize() => ResetState();

    protected override void Deinitialize()
    {
        ResetState();
        UserGroupChanged = null;
    }
}
