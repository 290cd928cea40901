using Game.Base.Saves;
using Game.Shell.Home;

namespace Game.Economy.Bills;

// Stand-in
/// <summary>There is no bill to pay, so having looked counts: else the home screen would present the button on every visit.</summary>
public sealed class DuesManager : Component
{
    public void OpenDuesScreen() => RuravPlayerPrefs.SetInt(HomeKeys.DuesUnlocked, 1);
}
