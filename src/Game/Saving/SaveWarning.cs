namespace Game.Saving;

/// <summary>
/// Tells the player, once a run and over whatever screen is up, that nothing is being saved. It takes no turn away from the game,
/// and leaves when it is dismissed or the disk takes the save after all.
/// </summary>
public sealed class SaveWarning : Component
{
    public required SceneObject banner;
    public required SceneObject cantWriteText;
    public required SceneObject cantReadText;

    private bool _isDismissed;

    public void Dismiss() => _isDismissed = true;

    protected override void OnWake() => Singleton.ClaimForGood(this);

    protected override void OnFrame()
    {
        var trouble = _isDismissed ? SaveTrouble.None : Preferences.Store.Trouble;
        banner.SetActive(trouble != SaveTrouble.None);
        cantWriteText.SetActive(trouble == SaveTrouble.CantWrite);
        cantReadText.SetActive(trouble == SaveTrouble.CantRead);
    }
}
