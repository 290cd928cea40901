using Game.Base.Sound;
using Game.Economy.DailyRewards;

namespace Game.Testers;

/// <summary>Opens the board of daily rewards, whether or not there is something to claim.</summary>
public sealed class DailyRewardsTestButton : Component
{
    /// <summary>None: this object's own.</summary>
    public Button? button;

    public void OnPressed()
    {
        SoundManager.Instance?.PlaySFX(SoundManager.ClickEffect);
        if ((DailyRewardsUI.Instance ?? Finder.First<DailyRewardsUI>(inactive: true)) is { } board)
        {
            board.TestOpenBoard();
        }
        else
        {
            EngineLog.Warning("[DailyReward][TEST] DailyRewardsUI not found in the scene.");
        }
    }

    protected override void OnWake()
    {
        button = button.Alive() ?? Owner.Get<Button>();
        button.Alive()?.Click.Add(OnPressed);
    }
}
