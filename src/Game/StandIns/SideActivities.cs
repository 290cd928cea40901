namespace Game.StandIns;

public sealed class ClothingItem_SO : DataAsset;

/// <summary>The hero keeps what he wears.</summary>
public sealed class OutfitPicker : Component
{
    public required DayNotice notice;

    public void ShowOutfitPickupScreen() => notice.Open();

    /// <summary>Lets the scene that waited for the outfit play on.</summary>
    public void HandBack()
    {
        LevelManager.Current.Today.Unpause();
        LevelManager.Current.Today.HideButtonElipsis();
    }
}

public sealed class BusinessHandler : Component
{
    /// <summary>A kind of business, of which the chat shows the icon.</summary>
    public sealed class BusinessType
    {
        public Sprite? businessIcon;
    }
}

/// <summary>The lesson of day 6 is only announced. It is not marked as done, so the real one will still be given.</summary>
public sealed class BusinessController : Component
{
    private const int LessonDay = 6;

    public required DayNotice notice;

    [ContentHook]
    public void BusinessBTN_FTUE() => notice.Open();

    public void HandBack()
    {
        RuravPlayerPrefs.SetInt(SaveKey.BusinessUnlocked, 1);
        (ScriptRegistry.Current.cutSceneManager.GetCutsceneHandler(LessonDay) as Cutscenes.Days.Day05CutSceneEventHandler).Alive()?.Close();
    }
}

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

/// <summary>There is no bill to pay, so having looked counts: else the home screen would present the button on every visit.</summary>
public sealed class DuesManager : Component
{
    public void OpenDuesScreen() => RuravPlayerPrefs.SetInt(SaveKey.DuesUnlocked, 1);
}
