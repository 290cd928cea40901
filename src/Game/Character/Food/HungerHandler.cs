using Game.Base.Panels;
using Game.Shell;
using Game.Shell.Home;

namespace Game.Character.Food;

// Stand-in
/// <summary>The lesson of day 2 is only announced, and nothing is eaten.</summary>
public sealed class HungerHandler : Component
{
    private const int LessonDay = 2;

    public required DayNotice notice;

    [ContentHook]
    public void ShowFtue() => notice.Open();

    /// <summary>Bound to the home screen's build.</summary>
    public void OfferFrom(int day)
    {
        if (day > LessonDay)
        {
            ScriptRegistry.Current.homeScreenManager.GetButton(HomeButtonId.Food)?.EnableButton();
        }
    }
}
