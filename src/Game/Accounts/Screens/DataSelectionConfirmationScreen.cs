/*
 * Shows the save that the player picked, under a title and a warning that depend on whether it is
 * the device's or the cloud's.
 */
namespace Game.Accounts.Screens;

/// <summary>The last question before one save overwrites the other.</summary>
public sealed class DataSelectionConfirmationScreen : Component
{
    public required Label selectionTitle;
    public required SaveCard card;
    public required Label warningText;
    public required Button loadAccountButton;
    public required Button cancelButton;
    public LocalisedText currentProgress_Localized = LocalisedText.Empty;
    public LocalisedText remoteProgress_Localized = LocalisedText.Empty;
    public LocalisedText local_warning_Localized = LocalisedText.Empty;
    public LocalisedText remote_warning_Localized = LocalisedText.Empty;

    /// <summary>
    /// `isLocal` alone selects both texts and is not checked against `chosen`, so the caller must
    /// pass a pair that belongs together.
    /// </summary>
    public void SetUpConfirmationScreen(SaveSummary chosen, bool isLocal)
    {
        selectionTitle.Text = (isLocal ? currentProgress_Localized : remoteProgress_Localized).Get();
        warningText.Text = (isLocal ? local_warning_Localized : remote_warning_Localized).Get();
        card.Show(chosen);
    }
}
