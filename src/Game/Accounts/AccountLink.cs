using Game.Accounts.CloudSave;
using Game.Accounts.Store;
using Game.Base.Saves;

namespace Game.Accounts;

/// <summary>
/// A main scene's tie to the accounts, which outlive it: the first one makes them, and the settings' buttons reach them through it.
/// It wakes before anything else that may write a tracked key.
/// </summary>
public sealed class AccountLink : Component
{
    /// <summary>The template with all components of the accounts.</summary>
    public required SceneObject services;

    /// <summary>The settings' row with the achievements and the leaderboard.</summary>
    public required SceneObject AcchivementsButton;

    /// <summary>Gone when accounts are switched off remotely, since it would open nothing.</summary>
    public required SceneObject loginButton;

    /// <summary>What the settings' log-in button says, before and after cloud save is switched on.</summary>
    public required SceneObject logInLabel;

    /// <inheritdoc cref="logInLabel"/>
    public required SceneObject accountLabel;

    public void OnClickLoginButton() => LoginHandler.Instance?.OnClickLoginButton();

    public void ShowAchievements() => PlayGamesManager.Instance?.ShowAchievements();

    /// <summary>The score is the furthest day of the main story.</summary>
    public void ShowHighScoreLeaderboard()
    {
        var store = PlayGamesManager.Instance;
        var day = CloudSaveCompare.DayKeys(Rurav.Marvane).Max(key => PlayerPrefsTracked.GetInt(key));
        store?.SubmitScore(PlayGamesManager.LEADERBOARD_HIGH_SCORE, day, _ => store.ShowHighScoreLeaderboard());
    }

    protected override void OnWake()
    {
        PlayerPrefsTracked.IsSealed = false;
        if (PlayGamesManager.Instance is null)
        {
            Things.Clone(services).Name = services.Name;
        }
    }

    protected override void OnFirstFrame()
    {
        PlayGamesManager.Instance?.SignInChanged += ShowState;
        PlayGamesManager.Instance?.CompareIfErased();
        ShowState();
    }

    protected override void OnDestroyed() => PlayGamesManager.Instance?.SignInChanged -= ShowState;

    private void ShowState()
    {
        var isSignedIn = PlayGamesManager.Instance is { HasSignedIn: true };
        var savesToCloud = isSignedIn && PlayGamesManager.IsCloudSaveOn;
        AcchivementsButton.SetActive(isSignedIn);
        loginButton.SetActive(LoginIds.IsLoginEnabled);
        logInLabel.SetActive(!savesToCloud);
        accountLabel.SetActive(savesToCloud);
    }
}
