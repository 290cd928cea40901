using Engine.Languages;
using Engine.Text;
using Simulation.Plugins;

namespace Simulation.Accounts;

/// <summary>The window of every simulated sign-in. It says what it is, and asks for nothing but a yes.</summary>
internal static class SignInWindow
{
    /// <summary>The one member whom all services know.</summary>
    public const string MemberName = "Player One";

    public const string PictureAddress = "https://accounts.marvane.invalid/members/s96-c/one.png";

    public static void Show(LocalisedText title, Action<bool> decided)
    {
        SdkDialog? dialog = null;
        dialog = new SdkDialog("ui/accounts/sign-in", pausesGame: true, back: () => Close(false));
        dialog["Title"].Require<Label>().Text = title.Get();
        dialog["Member"].Require<Label>().Text = MemberName;
        dialog.OnClick("Agree", () => Close(true));
        dialog.OnClick("Cancel", () => Close(false));

        void Close(bool agrees)
        {
            dialog?.Close();
            decided(agrees);
        }
    }
}
