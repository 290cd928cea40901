/*
 * Locks a button while its label counts down in real time, then unlocks it with the ready text.
 * StartCountdown runs a tween that feeds each value to Show.
 */
namespace Game.Minigames.Missions.Home;

/// <summary>The home screen's Delivery button, which rests for a while after each job.</summary>
public sealed class DeliveriesButton : Component
{
    private static readonly LocalisedText Ready = new("Missions", "button");
    private static readonly LocalisedText Resting = new("Missions", "button.resting");

    public required Button button;
    public required LocalisedLabel timerText;

    /// <summary>Seconds left.</summary>
    [NotAuthored]
    public int currentTime;

    public void StartCountdown(int seconds)
    {
        // Stops a countdown still running, so that two do not write to the label in turn.
        Tweens.Kill(this);
        // No countdown value equals -1, so the first Show writes the label even if the old time
        // was the same.
        currentTime = -1;
        Show(seconds);
        Tweens.Count(() => seconds, Show, 0, seconds, this).Ease(Ease.Linear).Clock(ClockKind.Real).OnComplete(() =>
        {
            button.Interactable = true;
            timerText.Text = Ready;
        });
    }

    protected override void OnWake() => timerText.Text = Ready;

    private void Show(int seconds)
    {
        button.Interactable = false;
        if (seconds != currentTime)
        {
            currentTime = seconds;
            // Two digits at least: 7 is shown as 07.
            timerText.Arguments = [Invariant($"{seconds:00}")];
            timerText.Text = Resting;
        }
    }
}
