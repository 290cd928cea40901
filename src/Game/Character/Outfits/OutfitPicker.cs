using Game.Base.Panels;
using Game.DayPlay.Runner;

namespace Game.Character.Outfits;

// Stand-in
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
