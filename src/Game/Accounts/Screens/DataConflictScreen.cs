using Game.Accounts.CloudSave;

namespace Game.Accounts.Screens;

/// <summary>The device's save beside the cloud's. It has no back action: the player must choose.</summary>
public sealed class DataConflictScreen : Component
{
    public required SaveColumn local;
    public required SaveColumn remote;
    public required Label reasonText;
    public LocalisedText whenDifferent = LocalisedText.Empty;
    public LocalisedText whenNewDevice = LocalisedText.Empty;
    public LocalisedText whenLegacy = LocalisedText.Empty;
    public LocalisedText whenFromTheFuture = LocalisedText.Empty;

    public void Fill(SaveSummary device, SaveSummary cloud, DataCompareResult? result)
    {
        local.card.Show(device);
        remote.card.Show(cloud);
        var reason = result switch
        {
            { trouble: CloudTrouble.FromTheFuture } => whenFromTheFuture,
            { fromPlayFab: true } => whenLegacy,
            { condition: RestoreCondition.NewDevice } => whenNewDevice,
            _ => whenDifferent,
        };
        reasonText.Text = reason.Get();
    }
}

/// <summary>One side, and the button that chooses it.</summary>
public sealed class SaveColumn : Component
{
    public required SaveCard card;
    public required Button button;
}
