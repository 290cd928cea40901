namespace Game.Accounts.Screens;

/// <summary>Whether the game saves to the cloud, and the ways to sign in.</summary>
public sealed class LoginOptionScreen : Component
{
    public const string GemSprite = "<sprite=0>";

    public required Button closeButton;
    public required Button pauseButton;
    public required LoginOption google_LoginObj;
    public required LoginOption fb_LoginObj;
    public required LoginOption apple_LoginObj;
    public required Label gemRewardText;
    public LocalisedText getRewardLocalizedString = LocalisedText.Empty;
    public SceneObject[] whileCloudIsOn = [];
    public SceneObject[] whileCloudIsOff = [];

    /// <summary>The toggle's state. No sign-in depends on it.</summary>
    public bool isAcceptTerm { get; private set; }

    public void OnToggleValueChanged(bool isOn) => isAcceptTerm = isOn;

    public void ShowCloud(bool isOn, int rewardGems)
    {
        Array.ForEach(whileCloudIsOn, item => item.SetActive(isOn));
        Array.ForEach(whileCloudIsOff, item => item.SetActive(!isOn));
        gemRewardText.Text = getRewardLocalizedString.Get(rewardGems, GemSprite);
    }
}

/// <summary>One provider's row.</summary>
public sealed class LoginOption : Component
{
    public required Button button;
    public required Label statusText;
    public LocalisedText sign_in_Localized = LocalisedText.Empty;

    /// <summary>It names the state, since a press on it signs in again.</summary>
    public LocalisedText sign_out_Localized = LocalisedText.Empty;

    public void Show(bool isOffered, bool isSignedIn)
    {
        Owner.SetActive(isOffered);
        statusText.Text = (isSignedIn ? sign_out_Localized : sign_in_Localized).Get();
    }
}
