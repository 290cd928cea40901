/*
 * Brings the slot machine's cabinet in and out, and keeps its buttons and spin counter up to date.
 * BringBoard resets the turn, the panel and the reels while the entrance starts; CloseBoard hides
 * the canvas again, but only between turns.
 */
namespace Game.Economy.Arcade;

// The cabinet: how it comes and goes, its buttons and its counter.
public sealed partial class ArcadeWheelManager
{
    private const float WaitingY = 3000f;

    public required Button SpinButton;
    public required Button StopButton;
    public required SceneObject WheelCanvas;
    public required UiRect Board;
    public required Placement WheelStructure;

    /// <summary>Its children: the tickets, which stay hidden, the spin counter, the buttons.</summary>
    public required Placement ButtonHolder;

    public required Label SpinsLeftText;
    public required Picture SpinsLeftBar;

    public bool BoardOpened { get; private set; }

    public void BringBoard()
    {
        // A repeated call must not clear TurnOnGoing during a turn or restart the entrance.
        if (BoardOpened)
        {
            return;
        }

        BoardOpened = true;
        TurnOnGoing = false;
        CloseRewardBoard();
        Board.AnchoredPosition = Board.AnchoredPosition with { Y = WaitingY };
        // Flat at first: the board moves for one second, then the wheels and the buttons unfold
        // for half a second each.
        WheelStructure.LocalScale = ButtonHolder.LocalScale = new Vector3(1f, 0f, 1f);
        ActivateUIforMiniGame(true);
        // Ends an entrance left from an earlier opening, found by the id set below, before it can
        // pull at the same parts.
        Tweens.Kill(this);
        Tweens.Chain()
            .Then(Board.TweenAnchoredY(0f, 1f))
            .Then(WheelStructure.TweenScale(1f, 0.5f))
            .Then(ButtonHolder.TweenScale(1f, 0.5f))
            .Ease(Ease.OutBack)
            .Id(this);
        WheelData.ForEach(static reel => reel.Rest(0));
        UpdateButtonsUI();
    }

    /// <summary>Not during a turn.</summary>
    public void CloseBoard()
    {
        // Happens even when a turn keeps the board open.
        StopAutoSpin();
        if (BoardOpened && !TurnOnGoing)
        {
            BoardOpened = false;
            ActivateUIforMiniGame(false);
        }
    }

    public void ActivateUIforMiniGame(bool shown) => WheelCanvas.SetActive(shown);

    public void UpdateSpinTicket(int tickets) => UpdateButtonsUI();

    private void UpdateButtonsUI()
    {
        foreach (var (index, part) in ButtonHolder.Children.Index())
        {
            // Goes by position, so the tickets must remain the first child.
            part.Owner.SetActive(index > 0);
        }
    }

    private void SetAutoSpin(bool on)
    {
        HoldFreAutoSpin = on;
        SpinButton.Owner.SetActive(!on);
        StopButton.Owner.SetActive(on);
    }

    private void ShowSpinsLeft()
    {
        SpinsLeftText.Text = Invariant($"{SpinsAvailable}/{StartingSpins}");
        // The cast comes before the division: 10 of 25 gives 0.4, where whole numbers would give
        // 0.
        SpinsLeftBar.FillAmount = (float)SpinsAvailable / StartingSpins;
    }
}
