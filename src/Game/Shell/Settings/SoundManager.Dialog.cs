using System.Text.Json;
using Game.Base.Back;
using Game.Base.Panels;
using Game.Shell;
using Game.Shell.RemoteConfig;
using Game.Shell.Settings;

namespace Game.Base.Sound;

// The settings dialog, whose buttons are bound to the manager of their own scene.
public sealed partial class SoundManager
{
    private const string LoginRuleKey = "social_login";

    public required UIDialogueElement settingsDialogue;
    public required DropDown languageSelectionDropDown;
    public required Label versionText;
    public required SceneObject loginButton_Obj;

    /// <summary>The studio's mailbox.</summary>
    public string supportAddress = "";

    public static string FirebaseUserId => SupportMail.AnalyticsId();

    /// <summary>The body of a support mail.</summary>
    public static string GetGameData() => SupportMail.Body(Instance?.versionText.Text ?? "", FirebaseUserId);

    /// <summary>
    /// Opens the dialog, or closes it once it has faded in. However often it is pressed, the back key has one entry for it.
    /// </summary>
    public void OnSettingsButtonPressed()
    {
        PlayButtonSfx();
        var opens = !settingsDialogue.isOpen;
        BackButtonManager.Instance?.UnRegister(OnSettingsButtonPressed);
        if (opens)
        {
            BackButtonManager.Instance?.Register(OnSettingsButtonPressed);
            settingsDialogue.Show();
        }
        else
        {
            settingsDialogue.Hide();
        }

        if (ScriptRegistry.Current.homeScreenManager.Alive() is { homeScreenOpen: true } home)
        {
            home.homeScreenButtonParent.SetActive(!opens);
        }
    }

    public void OnFeedbackButtonPressed() => EngineLog.Guard(() =>
    {
        PlayButtonSfx();
        SendMailCrossPlatform.SendEmail(supportAddress, SupportMail.Subject, GetGameData());
    });

    protected override void OnFirstFrame()
    {
        versionText.Text = "v" + AppInfo.Version;
        LanguageList.FillAsync(languageSelectionDropDown).Forget();
    }

    partial void WakeDialog() => ApplyLoginRule();

    private void ApplyLoginRule()
    {
        try
        {
            var json = App.GetInstance() is null ? null : RemoteConfigController.Find(LoginRuleKey);
            if (json is not null && Json.Read<LoginRule>(json) is { Enable: false })
            {
                loginButton_Obj.SetActive(false);
            }
        }
        catch (JsonException failure)
        {
            EngineLog.Warning($"{LoginRuleKey} can't be read, so the log-in button stays: {failure.Message}");
        }
    }

    private sealed record LoginRule(bool? Enable);
}
