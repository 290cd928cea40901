using System.Collections;
using Game.Base.Sound;

namespace Game.Economy.Arcade;

/// <summary>
/// A slot machine of three reels that a story can put before the player. It saves nothing and pays nothing. Some spins after each
/// match, the next one is forced. It runs on game time.
/// </summary>
public sealed partial class ArcadeWheelManager : Component
{
    private const int StartingSpins = 25;
    private const float PauseSeconds = 1f;

    /// <summary>About how many symbols pass in a spin. A multiple of their number, or the last step shows the wrong one.</summary>
    public int SpinRevolutions;

    public float DistanceBWItems;

    /// <summary>Seconds of a spin's first step, and of its last.</summary>
    public float SuffleRevolutionTime;

    /// <summary>Seconds between the starts of two reels.</summary>
    public float NextWheelRotationInterval;

    /// <summary>Not read.</summary>
    public int RewardIncrementInterval;

    /// <summary>The spins until a match is forced: at least the first number, fewer than the second.</summary>
    public Vector2 SpinMatchRange;

    /// <summary>Every reel stops on <see cref="TestRewardtype"/>.</summary>
    public bool Testing;

    public ArcadeWheelRewardType TestRewardtype;

    /// <summary>By symbol.</summary>
    public List<Sprite> ItemIcons = [];

    public List<ArcadeSpinRewardData> Rewards = [];
    public List<EachWheelData> WheelData = [];

    /// <summary>Lets only the first reel that stops ask for the next automatic spin.</summary>
    private bool SpinOnce = true;

    /// <summary>The turn ends with the first reel, but the machine is not free before the last.</summary>
    private int _turningReels;

    /// <summary>What the player last asked for, until it happens.</summary>
    private Action? _wish;

    /// <summary>Where a reel's slots rest, from the top.</summary>
    public float[] TraderYPosition => field ??= [DistanceBWItems, 0f, -DistanceBWItems, -2f * DistanceBWItems];

    public int SpinsAvailable { get; private set; } = StartingSpins;

    public int SpinsAfterMatch { get; private set; }

    public int NextConfirmedMatch { get; private set; }

    public bool TurnOnGoing { get; private set; }

    public bool HoldFreAutoSpin { get; private set; }

    public bool SpinMatched => WheelData.TrueForAll(reel => reel.Result == WheelData[0].Result);

    /// <summary>Spins need no tickets.</summary>
    [NotAuthored]
    public int SpinTicket
    {
        get => 0;
        set { }
    }

    private bool IsBusy => TurnOnGoing || _turningReels > 0 || _pendingRewards > 0;

    /// <summary>Refused during a turn and without spins; the latter also ends automatic spinning.</summary>
    public void StartSpin(int bet)
    {
        if (SpinsAvailable <= 0)
        {
            StopAutoSpin();
        }

        if (IsBusy || SpinsAvailable <= 0)
        {
            return;
        }

        TurnOnGoing = SpinOnce = true;
        SpinsAfterMatch++;
        SpinsAvailable--;
        SpinButton.Interactable = false;
        DrawResults();
        _turningReels = WheelData.Count;
        foreach (var (index, reel) in WheelData.Index())
        {
            this.wait(() => reel.Spin(OnReelStopped), index * NextWheelRotationInterval);
        }

        SoundManager.Instance?.PlaySFX("reelSpin");
        ShowSpinsLeft();
    }

    public void ActivateHoldFreAutoSpin()
    {
        SetAutoSpin(true);
        SpinButton.Rect.AnchoredPosition = SpinButton.Rect.AnchoredPosition with { Y = Spin_TapAndHold.RestY };
        SpinWhenFree();
    }

    public void StopAutoSpin() => SetAutoSpin(false);

    /// <summary>The spins do not come back with a new day.</summary>
    public void NewDay()
    {
    }

    /// <summary>The tray button. During a turn it waits for the reels and for what they say.</summary>
    public void AskForTray() => FulfilOnceFree(GiveReward, () => IsBusy || (RewardPanel.ActiveSelf && !Chest.ActiveSelf));

    /// <summary>The close button and the back key, which wait for the turn to end.</summary>
    public void AskToLeave() => FulfilOnceFree(CloseBoard, () => TurnOnGoing);

    protected override void OnWake() => PlanNextMatch();

    protected override void OnEnabled()
    {
        ShowSpinsLeft();
        StopAutoSpin();
    }

    private void FulfilOnceFree(Action wish, Func<bool> mustWait)
    {
        StopAutoSpin();
        _wish = wish;
        StartRoutine(Steps());

        IEnumerator Steps()
        {
            while (mustWait())
            {
                yield return null;
            }

            if (_wish == wish)
            {
                _wish = null;
                wish();
            }
        }
    }

    private void PlanNextMatch()
    {
        SpinsAfterMatch = 0;
        NextConfirmedMatch = Chance.Range((int)SpinMatchRange.X, (int)SpinMatchRange.Y);
    }

    private void DrawResults()
    {
        WheelData.ForEach(reel => reel.Result = (ArcadeWheelRewardType)Chance.Range(0, ItemIcons.Count));
        if (Testing || SpinsAfterMatch >= NextConfirmedMatch)
        {
            var symbol = Testing ? TestRewardtype : ArcadeSpinRewardData.MatchReward(Rewards, Chance.Range(0, 101)) ?? WheelData[1].Result;
            WheelData.ForEach(reel => reel.Result = symbol);
        }
    }

    private void OnReelStopped()
    {
        _turningReels--;
        SoundManager.Instance?.PlaySFX("reelStop");
        if (SpinMatched)
        {
            _pendingRewards++;
            this.wait(PermitReward, PauseSeconds);
        }
        else
        {
            TurnOnGoing = false;
            SpinButton.Interactable = true;
        }

        if (HoldFreAutoSpin && SpinOnce)
        {
            SpinOnce = false;
            this.wait(SpinWhenFree, PauseSeconds);
        }
    }

    /// <summary>A refused request would be the end of automatic spinning, so it waits for the reels and for the reward panel.</summary>
    private void SpinWhenFree()
    {
        StartRoutine(Steps());

        IEnumerator Steps()
        {
            while (IsBusy || RewardPanel.ActiveSelf)
            {
                yield return null;
            }

            if (HoldFreAutoSpin)
            {
                StartSpin(1);
            }
        }
    }
}
