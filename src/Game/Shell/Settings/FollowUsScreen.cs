using Game.Base.Back;
using Game.Base.Panels;
using Game.Base.Sound;

namespace Game.Shell.Settings;

/// <summary>The dialog with the game's places on the web.</summary>
public sealed class FollowUsScreen : Component
{
    public required UIDialogueElement followUsScreen;
    public required SceneObject followUsBtnHomeScreen;

    public string photosUrl = "";
    public string chatUrl = "";
    public string videosUrl = "";

    public void OpenScreen()
    {
        UiClickFeedback.Click();
        followUsScreen.Show();
        BackButtonManager.Instance?.UnRegister(HideScreen);
        BackButtonManager.Instance?.Register(HideScreen);
    }

    /// <summary>Takes off its own entry only: its button can be pressed again while the panel fades.</summary>
    public void HideScreen()
    {
        UiClickFeedback.Click();
        followUsScreen.Hide();
        BackButtonManager.Instance?.UnRegister(HideScreen);
    }

    public void GotoInstagram() => Visit(photosUrl);

    public void GotoDiscord() => Visit(chatUrl);

    public void GotoYoutube() => Visit(videosUrl);

    private static void Visit(string address)
    {
        UiClickFeedback.Click();
        Opener.Open(address);
    }
}
