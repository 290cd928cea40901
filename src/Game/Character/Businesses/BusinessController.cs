using Game.Base.Panels;
using Game.Base.Saves;
using Game.Shell;
using Game.Shell.Home;

namespace Game.Character.Businesses;

// Stand-in
/// <summary>The lesson of day 6 is only announced. It is not marked as done, so the real one will still be given.</summary>
public sealed class BusinessController : Component
{
    private const int LessonDay = 6;

    public required DayNotice notice;

    [ContentHook]
    public void BusinessBTN_FTUE() => notice.Open();

    public void HandBack()
    {
        RuravPlayerPrefs.SetInt(HomeKeys.BusinessUnlocked, 1);
        (ScriptRegistry.Current.cutSceneManager.GetCutsceneHandler(LessonDay) as Cutscenes.Days.Day05CutSceneEventHandler).Alive()?.Close();
    }
}
