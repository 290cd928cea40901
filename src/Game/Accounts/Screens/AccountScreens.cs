namespace Game.Accounts.Screens;

/// <summary>The account canvas, which shows at most one of its three screens. A screen's back action lasts as long as it shows.</summary>
public sealed class AccountScreens : Component
{
    public required LoginOptionScreen loginOptionScreen;
    public required DataConflictScreen dataConflictScreen;
    public required DataSelectionConfirmationScreen loginConfirmationScreen;

    /// <summary>None hides the canvas.</summary>
    public void Show(Component? screen)
    {
        foreach (var each in (Component[])[loginOptionScreen, dataConflictScreen, loginConfirmationScreen])
        {
            each.Owner.SetActive(each == screen);
        }

        Owner.SetActive(screen is not null);

        // The save that the player is shown must not move on while they choose.
        GameClock.Hold(this, screen is not (null or LoginOptionScreen));
    }
}
