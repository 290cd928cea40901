using Engine.Plugins;
using Game.Base.Sound;
using Kestrum.Privacy;

namespace Game.Shell.Settings;

/// <summary>The three legal buttons of the settings.</summary>
public sealed class PrivacyButtons : Component
{
    public string privacyPolicyPageUrl = "";

    /// <summary>Raised when the consent service had no view to show, so that the button is never dead.</summary>
    public BoundEvent NoConsentView = new();

    public void HandleManageConsents() => ManageConsents().Forget();

    public void OpenPrivacyPolicyPage()
    {
        UiClickFeedback.Click();
        Opener.Open(privacyPolicyPageUrl);
    }

    /// <summary>Policy and terms share one page.</summary>
    public void TermsofUse() => OpenPrivacyPolicyPage();

    private async Task ManageConsents()
    {
        UiClickFeedback.Click();
        if (!await ShowConsentsAsync())
        {
            NoConsentView.Invoke();
        }
    }

    private static async Task<bool> ShowConsentsAsync()
    {
        try
        {
            return Kestrum.Core.GetService<ConsentService>() is { } consents
                && string.IsNullOrEmpty((await consents.OpenConsentManagementAsync()).Error);
        }
        catch (PluginException failure)
        {
            EngineLog.Warning("The consents can't be opened: " + failure.Message);
            return false;
        }
    }
}
