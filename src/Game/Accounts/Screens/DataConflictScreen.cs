/*
 * Puts the two saves side by side on their cards and explains in one sentence why the player has
 * to choose between them.
 */
using Game.Accounts.CloudSave;

namespace Game.Accounts.Screens;

/// <summary>The device's save beside the cloud's. It has no back action: the player must choose.</summary>
public sealed class DataConflictScreen : Component
{
    public required SaveCard local;
    public required SaveCard remote;
    public required Button localDataButton;
    public required Button serverDataButton;
    public required Label reasonText;
    public LocalisedText whenDifferent = LocalisedText.Empty;
    public LocalisedText whenNewDevice = LocalisedText.Empty;
    public LocalisedText whenLegacy = LocalisedText.Empty;
    public LocalisedText whenFromTheFuture = LocalisedText.Empty;

    public void Fill(SaveSummary device, SaveSummary cloud, DataCompareResult? result)
    {
        local.Show(device);
        remote.Show(cloud);
        // The first match wins, so the order ranks the reasons: a result with both `FromTheFuture`
        // and `fromPlayFab` shows `whenFromTheFuture`. A null result matches no pattern and falls
        // through to `whenDifferent`.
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
